/** A browser has none. */
export const openDatePicker = undefined;

export const closeDatePicker = (): void => {};
