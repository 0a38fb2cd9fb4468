/** Of a list's row. Phones read by where a row stands. */
export const useReadingOrder = (_index: number): string | undefined => undefined;
