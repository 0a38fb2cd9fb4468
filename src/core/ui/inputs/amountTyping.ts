import { getPrecision } from '@/core/l10n/getPrecision';
import { NumberFormatters, getNumberDecimalSeparator, getNumberFormatter, getNumberGroupSeparator } from '@/core/l10n/numberFormatters';
import { remember } from '@/core/l10n/remember';
import { MinusSign, toLatinDigits } from '@/core/util/text';

/*
 * The one place where typed text becomes a number. Edits work on a plain form, "-1234.5" in every language;
 * separators of thousands come from the language's formatter alone.
 */

export type AmountRules = {
  languageCode: string;
  minimumFractionDigits?: number;
  maximumFractionDigits?: number;
  maximumIntegerDigits?: number;
  /** Written with both decimals, or none: "128.80", and never "128.8". */
  isMoney?: boolean;
  /** Whether a leading minus may be typed. */
  canBeNegative?: boolean;
  /** What may stand around a pasted number: the field's own currency. An amount of another one is refused. */
  symbols?: readonly string[];
};

export type TypedText = {
  text: string;
  caret: number;
  /** False while it is a formatted amount that nobody has edited. */
  isTyped: boolean;
  /** What was typed behind the other sign than the language's, which stands for a decimal one until a third digit comes. */
  guessed?: string;
  /** What a phone's field held when it last reported; it may go on from there before our text reaches it. */
  reported?: { text: string; caret: number };
  /** What the next key or paste replaces. A phone may have left it just before, or its customer has. */
  selected?: { start: number; end: number; isLeft?: boolean };
  /** What was just pasted could be another amount, or none: nothing has changed. */
  isPasteRefused?: boolean;
};

/** Puts `inserted` in the place of what stands from `start` to `end`. */
export type TextEdit = { start: number; end: number; inserted: string };

/** As many digits as a number surely keeps. With more, it wouldn't be the amount that was typed. */
const MOST_DIGITS = 15;

function toPlain(text: string, languageCode: string): string {
  const decimal = getNumberDecimalSeparator(languageCode);
  return text.replace(/[^\d-]/g, (character) => (character === decimal ? '.' : character === '\u2212' ? MinusSign : ''));
}

/** Where the separators stand in a whole number of so many digits. */
const getPattern = remember((languageCode: string, length: number) =>
  getNumberFormatter(languageCode, { maximumFractionDigits: 0 }).format(Number('1'.repeat(length))),
);

function fromPlain(plain: string, caret: number, languageCode: string): { text: string; caret: number } {
  const integer = /\d*/.exec(plain.replace(MinusSign, ''))![0];
  const pattern = integer && getPattern(languageCode, integer.length);
  const group = getNumberGroupSeparator(languageCode);
  let text = '';
  let position = 0;
  let next = plain.startsWith(MinusSign) ? -1 : 0;
  for (const [index, character] of [...plain].entries()) {
    if (pattern[next] === group) {
      text += group;
      next++;
    }
    text += character === '.' ? getNumberDecimalSeparator(languageCode) : character;
    next++;
    if (index + 1 === caret) position = text.length;
  }
  return { text, caret: position };
}

/** Nothing while there is no digit. */
export function getNumberValueFromText(text: string, languageCode: string): number | undefined {
  const plain = toPlain(text, languageCode);
  // Adding 0 turns a negative zero into 0.
  return /\d/.test(plain) ? Number(plain) + 0 : undefined;
}

export function formatAmount(
  value: number | null | undefined,
  { languageCode, minimumFractionDigits: least, maximumFractionDigits: most, isMoney }: AmountRules,
): TypedText {
  if (value == null || !Number.isFinite(value)) return { text: '', caret: 0, isTyped: false };
  const maximum = most ?? Math.max(least ?? 0, getPrecision(value));
  const usual = isMoney && !Number.isInteger(value) ? 2 : 0;
  const format = NumberFormatters.localised.number['range-precision']('en', Math.min(Math.max(least ?? maximum, usual), maximum), maximum);
  const { text } = fromPlain(toPlain(format(value), 'en'), 0, languageCode);
  return { text, caret: text.length, isTyped: false };
}

/** What was typed stands as long as it reads as the caller's amount: "1." and "0.0" are on their way. */
export function followCaller(typed: TypedText, value: number | null | undefined, rules: AmountRules): TypedText {
  const formatted = formatAmount(value, rules);
  const read = ({ text }: TypedText) => getNumberValueFromText(text, rules.languageCode) ?? 0;
  const decimals = toPlain(typed.text, rules.languageCode).split('.')[1] ?? '';
  const fits = decimals.length <= (rules.maximumFractionDigits ?? MOST_DIGITS);
  return typed.isTyped && fits && read(typed) === read(formatted) ? typed : formatted;
}

/**
 * Nothing when the edit is refused: what breaks a limit isn't cut, since that would be another amount. The language's decimal sign
 * always is one. The other is one until a third digit follows it: then it stood between thousands, as in "10,000", unless the
 * amount begins with a zero.
 */
export function editAmount(typed: TypedText, { inserted, ...range }: TextEdit, rules: AmountRules): TypedText | undefined {
  const { guessed, text } = typed;
  const decimal = getNumberDecimalSeparator(rules.languageCode);
  // What is copied brings invisible marks along.
  const edit = {
    ...range,
    inserted: toLatinDigits(inserted)
      .replaceAll('٫', decimal)
      .replace(/[\p{Cf}٬]/gu, ''),
  };
  if (guessed !== undefined && edit.start === text.length && /^\d$/.test(edit.inserted)) {
    const digits = guessed + edit.inserted;
    const start = text.indexOf(decimal);
    const isDecided = digits.length > 2;
    if (isDecided && /[1-9]/.test(text.slice(0, start))) return replace(typed, { start, end: text.length, inserted: digits }, rules);
    return { ...(replace(typed, edit, rules) ?? { ...typed, caret: edit.end }), guessed: isDecided ? undefined : digits };
  }
  const isOwnSign = edit.inserted.includes(decimal);
  const next = replace(typed, edit, rules) ?? (isOwnSign && guessed !== undefined ? { ...typed, caret: edit.end } : undefined);
  if (!next) return undefined;
  const decimals = next.text.split(decimal)[1];
  const isGuess = !isOwnSign && (guessed !== undefined || /[.,]/.test(edit.inserted));
  return { ...next, guessed: isGuess && decimals !== undefined && decimals.length < 3 ? decimals : undefined };
}

function replace(typed: TypedText, { start, end, inserted }: TextEdit, rules: AmountRules): TypedText | undefined {
  const { languageCode, maximumFractionDigits = MOST_DIGITS, maximumIntegerDigits = MOST_DIGITS } = rules;
  const before = toPlain(typed.text, languageCode);
  let head = toPlain(typed.text.slice(0, start), languageCode);
  let tail = toPlain(typed.text.slice(end), languageCode);
  const added = readInserted(inserted, rules);
  if (added === undefined) return undefined;

  if (!added) {
    const removed = toPlain(typed.text.slice(start, end), languageCode);
    // The caret steps over separators: without its own, £12.50 would be £1,250.
    if (!removed || (removed === '.' && tail)) return { ...typed, caret: typed.caret === start ? end : start };
  } else if (!typed.isTyped && !/[1-9]/.test(before)) {
    // An untouched zero gives way, wherever the caret stands in it.
    head = tail = '';
  }

  let caret = head.length + added.length;
  const [, sign = '', digits = '', point = '', decimals = ''] = /^(-?)(\d*)(\.?)(\d*)$/.exec(head + added + tail) ?? [undefined];
  if (head + added + tail !== sign + digits + point + decimals) return undefined;

  let integer = digits;
  if (added) {
    integer = digits.replace(/^0+(?=\d)/, '') || (point && '0');
    if (caret > sign.length) caret = Math.max(sign.length, caret + integer.length - digits.length);
  }
  let fraction = decimals;
  while (fraction.length > maximumFractionDigits && fraction.endsWith('0')) fraction = fraction.slice(0, -1);
  // Digits behind it count for nothing in a field of whole numbers: without it, 12.50 would be 1,250.
  const hasPoint = point && (maximumFractionDigits > 0 || added.length === 1);

  const plain = sign + integer + (hasPoint ? point + fraction : '');
  const isTooLong = added
    ? fraction.length > maximumFractionDigits ||
      integer.length > maximumIntegerDigits ||
      (integer + fraction).replace(/^0+/, '').length > MOST_DIGITS
    : // The caller's amount may be larger, and gets shorter digit by digit.
      integer.length > Math.max(maximumIntegerDigits, /\d*/.exec(before.replace(MinusSign, ''))![0].length);
  if (isTooLong) return undefined;
  return { ...fromPlain(plain, Math.min(caret, plain.length), languageCode), isTyped: true };
}

function readInserted(inserted: string, rules: AmountRules): string | undefined {
  if (/^\d*$/.test(inserted)) return inserted;
  // Keyboards offer the separator of the device, not of the language.
  if (inserted === '.' || inserted === ',' || inserted === getNumberDecimalSeparator(rules.languageCode)) return '.';
  if (/^[-\u2212]$/.test(inserted)) return rules.canBeNegative ? MinusSign : undefined;
  return readPasted(inserted, rules);
}

/**
 * Decimals that the field doesn't take are left out, as when they are typed: four or more, which come from a calculation, and all of them
 * where it takes none. Three alone may be thousands of another language.
 */
function readPasted(text: string, rules: AmountRules): string | undefined {
  const { maximumFractionDigits: most = MOST_DIGITS } = rules;
  const number = readWhole(text, rules);
  if (most === 0) return number?.replace(/(?<!^\D?[1-9]\d{0,2}(?=\.\d{3}$))\.\d*$/, '');
  return number?.replace(/\.\d{4,}$/, (decimals) => decimals.slice(0, most + 1));
}

/** Reads a number as if it had been typed, but takes it whole or not at all. */
function readWhole(text: string, { languageCode, canBeNegative, symbols = [] }: AmountRules): string | undefined {
  const bare = symbols.reduce((rest, symbol) => rest.replace(symbol, ' '), text);
  const [, minus = '', number = ''] = /^([-\u2212]?) ?(.*)$/.exec(bare.replace(/\s+/g, ' ').replaceAll('’', "'").trim()) ?? [];
  if (minus && !canBeNegative) return undefined;
  // Two kinds of separators, or one that comes twice, read the same in every language.
  const [, clear = '', , clearDecimals = ''] = /^([1-9]\d{0,2}([.,])\d{3}(?:\2\d{3})*)((?!\2)[.,]\d*)?$/.exec(number) ?? [];
  if (clearDecimals || /[.,].*[.,]/.test(clear)) return (minus && MinusSign) + clear.replace(/\D/g, '') + clearDecimals.replace(',', '.');
  const decimal = getNumberDecimalSeparator(languageCode);
  const plain = number
    .replace(/[^\d ']/g, (sign) => (sign === decimal ? '.' : sign === '.' ? ',' : sign))
    .replace(/^[1-9]\d{0,2}([ ,'])\d{3}(?:\1\d{3})*(?=[.,]|$)/, (thousands) => thousands.replace(/\D/g, ''))
    .replace(/^(0*|\d*(?=,\d{0,2}$)),/, '$1.');
  return /^(?:\d+\.?\d*|\.\d+)$/.test(plain) ? (minus && MinusSign) + plain : undefined;
}

/** The edit that turned one text into the other, and left the caret there. */
export function findEdit(before: string, after: string, caret = after.length): TextEdit {
  let kept = after.length - caret;
  // Some keyboards report the caret late.
  if (kept > before.length || !before.endsWith(after.slice(caret))) kept = 0;
  const end = before.length - kept;
  const insertedEnd = after.length - kept;
  let start = 0;
  while (start < end && start < insertedEnd && before[start] === after[start]) start++;
  return { start, end, inserted: after.slice(start, insertedEnd) };
}

/** Keys that are typed fast may come together: they are digits and decimal signs. "€20" and "-5" were pasted. */
export const isPaste = (inserted: string): boolean => /\d/.test(inserted) && (inserted.length > 3 || /[^\d.,]/.test(inserted));

const getSize = ({ start, end, inserted }: TextEdit): number => end - start + inserted.length;

/** Takes what a field reports after an edit: its whole text, and the caret. What isn't taken leaves selected what it would have replaced. */
export function followField({ selected, ...before }: TypedText, text: string, caret: number | undefined, rules: AmountRules): TypedText {
  const typed: TypedText = { ...before, isPasteRefused: undefined };
  const { reported } = typed;
  if (reported && reported.text === text && reported.caret === caret) return typed;
  let edit = findEdit(typed.text, text, caret);
  let insertedEnd = edit.start + edit.inserted.length;
  const isSelected = selected && selected.end === edit.end && selected.start <= edit.start && (!selected.isLeft || getSize(edit) > 1);
  if (isSelected) {
    edit = { ...edit, start: selected.start, inserted: text.slice(selected.start, insertedEnd) };
  } else if (reported && getSize(edit) > 1) {
    const continued = findEdit(reported.text, text, caret);
    const shift = typed.caret - reported.caret;
    if (getSize(continued) < getSize(edit)) {
      insertedEnd = continued.start + continued.inserted.length;
      edit = { ...continued, start: Math.max(0, continued.start + shift), end: Math.max(0, continued.end + shift) };
    }
  }
  const { start, end, inserted } = edit;
  // No key does either: it may be the end of a number that began like the one before, and its separators tell only with that beginning.
  const isReplaced = !isSelected && inserted !== '' && start < end;
  const isPasted = inserted.length > 1 && (/\D/.test(inserted) || typed.guessed !== undefined);
  const whole = isReplaced || isPasted ? editAmount(typed, { start: 0, end, inserted: text.slice(0, insertedEnd) }, rules) : undefined;
  return (
    whole ??
    (isReplaced ? undefined : editAmount(typed, edit, rules)) ?? {
      ...typed,
      caret: end,
      selected: isSelected ? selected : undefined,
      isPasteRefused: isPaste(inserted),
    }
  );
}
