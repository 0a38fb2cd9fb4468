const MASK = '****';

const secretNames =
  /pass[-_ ]?(?:word|code|phrase)|secret|token|jwt|cookie|signature|credential|captcha|turnstile|(?:api|private|client)[-_ ]?key|payment[-_ ]?data|authori[sz]ation$|(?:account|customer)[-_ ]?session$|session[-_ ]?id$|zelvio_session|(?:card|account|document|passport|licen[cs]e|insurance|routing)[-_ ]?(?:number|no)$|iban|sort[-_ ]?code|tax[-_ ]?id|national[-_ ]?id$|spouse[-_ ]?details|broker[-_ ]?client[-_ ]?id$|(?:authentication|authorization|backup|validation|verification|confirmation|security|activation|recovery|reset|sms|mfa|2fa|otp|pin|auth|access|factor|time|log[-_ ]?in)[-_ ]?code/i;
/** Too short to look for within a word: "cardPin", but not "spin". */
const secretWords = /(?:^|[-_. ])(?:pin|pan|cvv2?|cvc2?|otp|tin|ssn|nino)$|[a-z\d](?:Pin|Pan|Cvv2?|Cvc2?|Otp|Tin|Ssn|Nino)$/;

/** What a card or its bank gave. As a text they only name something. */
const paymentRecords = /^(?:payment[-_ ]?method|details)$/i;

/** "code" holds the name of an error as often as something that a customer got by message: only the latter has digits. */
const isSecret = (name: string, value: unknown): boolean =>
  secretNames.test(name) ||
  (paymentRecords.test(name) && typeof value === 'object') ||
  secretWords.test(name) ||
  (/^code$/i.test(name) && /\d/.test(String(value)));

/** Fields may come as a list, each with its name beside its value. */
const labelNames = /^(?:key|name|field|label|header|id)$/i;
const isLabelledValue = (name: string): boolean => /^value$/i.test(name);

/** A copy for logs, reports and events, in which passwords, tokens, codes, card numbers and the like are "****" at any depth. Never throws. */
export function maskSecrets<T>(value: T): T {
  return orMask(() => mask(value, new Map())) as T;
}

/** What can't be read isn't shown either. */
function orMask(read: () => unknown): unknown {
  try {
    return read();
  } catch {
    return MASK;
  }
}

function mask(value: unknown, copies: Map<object, unknown>): unknown {
  if (typeof value === 'string') return maskText(value);
  if (typeof value === 'number') return value > 1e13 && maskCards(String(value)) === MASK ? MASK : value;
  if (typeof value !== 'object' || value === null || ArrayBuffer.isView(value)) return value;
  const known = copies.get(value);
  if (known) return known;

  if (Array.isArray(value)) {
    const copy: unknown[] = [];
    copies.set(value, copy);
    for (const entry of value) copy.push(orMask(() => mask(entry, copies)));
    return copy;
  }
  if (value instanceof Set) {
    const copy = new Set<unknown>();
    copies.set(value, copy);
    for (const entry of value) copy.add(orMask(() => mask(entry, copies)));
    return copy;
  }
  if (value instanceof Map) {
    const copy = new Map<unknown, unknown>();
    copies.set(value, copy);
    for (const [key, field] of value)
      copy.set(
        key,
        maskField(String(key), () => field, copies),
      );
    return copy;
  }
  return value instanceof Error ? maskError(value, copies) : maskRecord(value as Record<string, unknown>, copies);
}

function maskRecord(record: Record<string, unknown>, copies: Map<object, unknown>): unknown {
  const keys = Object.keys(record);
  if (keys.length === 0) {
    // Addresses have no fields of their own to show, but a text.
    const text = String(record);
    const masked = maskText(text);
    return masked === text ? record : masked;
  }
  const copy = {};
  copies.set(record, copy);
  const labels = keys.some(isLabelledValue) ? keys.filter((key) => labelNames.test(key)) : [];
  const label = labels.map((key) => orMask(() => record[key])).find((text) => typeof text === 'string' && isSecret(text, ''));
  for (const key of keys)
    define(
      copy,
      key,
      maskField(label && isLabelledValue(key) ? String(label) : key, () => record[key], copies),
    );
  return copy;
}

function maskError(error: Error, copies: Map<object, unknown>): Error {
  const prototype: object = Object.getPrototypeOf(error);
  // The engine's own exceptions have getters that a copy can't use.
  const isPlain = !Object.getOwnPropertyDescriptor(prototype, 'message')?.get;
  const copy: Error = Object.create(isPlain ? prototype : Error.prototype);
  copies.set(error, copy);
  // An error's own texts are hidden from Object.keys.
  for (const key of new Set(['name', 'message', 'stack', 'cause', ...Object.keys(error)])) {
    if (key in error)
      define(
        copy,
        key,
        maskField(key, () => error[key as keyof Error], copies),
      );
  }
  return copy;
}

const define = (copy: object, key: string, value: unknown) =>
  Object.defineProperty(copy, key, { value, enumerable: true, writable: true, configurable: true });

/** What is empty or a mere yes or no tells nothing. */
const maskField = (name: string, read: () => unknown, copies: Map<object, unknown>): unknown =>
  orMask(() => {
    const value = read();
    return value && value !== true && isSecret(name, value) ? MASK : mask(value, copies);
  });

function maskText(text: string): string {
  // A picture, perhaps of a passport.
  if (text.startsWith('data:')) return text.replace(/,.*/s, `,${MASK}`);
  if (text.startsWith('{') || text.startsWith('[')) {
    try {
      return JSON.stringify(mask(JSON.parse(text), new Map()));
    } catch {
      // Only looks like JSON, or broke off.
    }
  }
  return maskCards(maskFields(text).replace(/\b(bearer) +[\w.~+/=-]+/gi, `$1 ${MASK}`)).replace(IBAN, MASK);
}

/** Banks call saved accounts by it. */
const IBAN = /\b[A-Z]{2}\d{2}(?:[A-Z\d]{11,30}|(?: [A-Z\d]{4}){3,7}(?: [A-Z\d]{1,3})?)\b/g;

/** One or two words before a colon or an equals sign: `"pin":`, `sort code: `, `?token=`. Not the end of a path, as in "POST /token: 500". */
const FIELD = /(?<![\w%/-])((?:[\w%-]+ )?[\w%-]+)(\\*["'])?[ \t]*([:=])[ \t]*/g;

/** Masks the fields that a text shows in whatever form, JSON that broke off included. When in doubt, more is masked. */
function maskFields(text: string): string {
  let masked = '';
  let position = 0;
  let label = '';
  for (const { 0: whole, 1: name = '', 2: quote, 3: separator, index } of text.matchAll(FIELD)) {
    if (index < position) continue;
    const isLabel = labelNames.test(name);
    const isLabelled = isLabelledValue(name) && isSecret(label, '');
    const isRecord = text.charAt(index + whole.length) === '{';
    if (!isLabel && !isLabelled && !/^code$/i.test(name) && !isSecret(name, isRecord ? {} : '')) continue;

    const isOneWord = quote || isLabel || /^code$/i.test(name);
    const [from, to] = findValue(text, index + whole.length, separator === '=' ? 'address' : isOneWord ? 'word' : 'sentence');
    const value = text.slice(from, to);
    if (isLabel) label = value;
    if (/^(?:true|false|null|undefined|)$/.test(value) || !(isLabelled || isSecret(name, isRecord ? {} : value))) continue;
    masked += text.slice(position, from) + MASK;
    position = to;
  }
  return masked + text.slice(position);
}

const valueEnds = { address: /[&#;\s"\\]|$/g, word: /[,}\]\s]|$/g, sentence: /[\r\n]|$/g };

/** Where the value at `start` begins and ends, without its quotes. */
function findValue(text: string, start: number, form: keyof typeof valueEnds): [from: number, to: number] {
  // Where a record or a list ends isn't worth finding out.
  if (/[{[]/.test(text.charAt(start))) return [start, text.length];
  const [quote] = /^\\*["']/.exec(text.slice(start, start + 16)) ?? [];
  if (!quote) {
    const end = valueEnds[form];
    end.lastIndex = start;
    return [start, end.exec(text)!.index];
  }
  const from = start + quote.length;
  const escapes = quote.length - 1;
  for (let end = text.indexOf(quote.at(-1)!, from); end >= 0; end = text.indexOf(quote.at(-1)!, end + 1)) {
    let backslashes = 0;
    while (text[end - 1 - backslashes] === '\\' && end - backslashes > from) backslashes++;
    // In JSON within JSON, each depth doubles the backslashes before a quote and adds one.
    const more = backslashes - escapes;
    if (more < 0 || more % (2 * escapes + 2) === 0) return [from, end - Math.min(backslashes, escapes)];
  }
  return [from, text.length];
}

/** A card's number has 14 to 19 digits, perhaps in groups; the last one checks the others. What follows a time is an install's id. */
const maskCards = (text: string): string =>
  text.replace(/(?<!\d[.,]?|\b\d{13}-)(?:[2-6]\d{3}([\s-]?)\d{4}\1\d{4}\1\d{2,7}|3\d{3}([\s-]?)\d{6}\2\d{4,5})(?!\d)/g, (number) =>
    isCardNumber(number.replace(/\D/g, '')) ? MASK : number,
  );

function isCardNumber(digits: string): boolean {
  let sum = 0;
  for (let index = 0; index < digits.length; index++) {
    const digit = Number(digits.at(-1 - index));
    sum += index % 2 === 0 ? digit : digit > 4 ? digit * 2 - 9 : digit * 2;
  }
  return sum % 10 === 0;
}
