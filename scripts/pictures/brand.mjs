/** The brand's mark in a square of 256 units. */
export const brandMark = 'M48,64H208L112,192H208';
