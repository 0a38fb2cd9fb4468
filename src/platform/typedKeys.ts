/** Digits, and "delete", from a keyboard with keys. Phones have none: a field isn't there to receive them. */
export const listenToTypedDigits =
  (_listener: (key: number | 'delete') => void): (() => void) =>
  () => {};

/** Also decimal signs, and what is pasted. */
export const listenToTypedAmount =
  (_listener: (text: string) => void): (() => void) =>
  () => {};
