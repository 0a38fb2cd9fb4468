import { SpecialToLatinCharacters } from './symbols';

/** A hyphen, not the typographic minus: a field whose first character it is shows in the negative colour. */
export const MinusSign = '-';

export const capitalise = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

export const uncapitalise = (text: string): string => text.charAt(0).toLowerCase() + text.slice(1);

/** For searches: small letters without accents, since keyboards of other countries have none. */
export const fold = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[łø]/g, (letter) => SpecialToLatinCharacters[letter]!);

/** For a code that there is no text for: "SELF_EMPLOYED" and "selfEmployed" read "Self employed". */
export const writeOutCode = (code: string): string =>
  capitalise(
    code
      .replace(/([a-z\d])([A-Z])/g, '$1 $2')
      .replace(/[-_.\s]+/g, ' ')
      .trim()
      .toLowerCase(),
  );

/** @public */
export const toLowerCase = <T extends string>(text: T): Lowercase<T> => text.toLowerCase() as Lowercase<T>;

export const maybeAddPrefixAndSuffix = (text: string, prefix: string, suffix: string): string => (text ? prefix + text + suffix : '');

/** Moves letters along the alphabet, each within its own case; everything else stays. */
export function caesar(text: string, shift: number): string {
  return text.replace(/[a-z]/gi, (letter) => {
    const first = letter <= 'Z' ? 65 : 97;
    return String.fromCharCode(first + ((((letter.charCodeAt(0) - first + shift) % 26) + 26) % 26));
  });
}

/** The data-URI header before an inline base64 payload. */
export const Base64RegExp = /^data:[^,]*;base64,/;

/** What people type between the digits of an account number, and the invisible marks that come along when it is copied. */
export const ACCOUNT_NUMBER_DELIMITERS_REGEXP = /[\s\p{Cf}\-–—./_]/gu;

/** Arabic and Persian keyboards have digits of their own. */
export const toLatinDigits = (text: string): string => text.replace(/[٠-٩۰-۹]/g, (digit) => String(digit.charCodeAt(0) & 15));

/** Takes the first occurrence of each part out of the text. @public */
export const filterOutStringParts = (parts: readonly string[], text: string): string =>
  parts.reduce((rest, part) => rest.replace(part, () => ''), text);

/** Digits and nothing else; also no digits at all. */
export const isPositiveRealNumber = (text: string): boolean => /^\d*$/.test(text);

/** @public */
export function mapString(text: string, map: (character: string) => string): string;
export function mapString(text: string | null | undefined, map: (character: string) => string): string | undefined;
export function mapString(text: string | null | undefined, map: (character: string) => string): string | undefined {
  return text == null ? undefined : Array.from(text, (character) => map(character)).join('');
}

/** Markup that gives the text a palette colour. */
export const withColorTagForPostProcessing = (text: string, colorName: string): string => `<color name="${colorName}">${text}</color>`;
