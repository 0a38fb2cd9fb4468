const emojis = /\p{Extended_Pictographic}|\p{Regional_Indicator}/u;

/** Tests of one value, for the rules of fields. */
export const Predicates = {
  hasNoEmojis: (text: string): boolean => !emojis.test(text),
  containsNumbers: (text: string): boolean => /\d/.test(text),
  email: (text: string): boolean => /^[^\s@,;<>]+@[^\s@.,;<>]+(\.[^\s@.,;<>]+)+$/.test(text.trim()),
  isNotEmpty: (text: string | null | undefined): text is string => Boolean(text),
  isNotZero: (amount: number): boolean => amount !== 0,
  isNumeric: (text: string): boolean => /^\d+$/.test(text),
  maxValue:
    (limit: number) =>
    (amount: number): boolean =>
      amount <= limit,
  /** Of a person or an organisation, in any script. */
  name: (text: string): boolean => /^[\p{L}\p{M}\p{N}\p{Pd}\p{Cf}\s.,'’‘ʼ´`·&()/]*$/u.test(text) && /\p{L}/u.test(text),
};
