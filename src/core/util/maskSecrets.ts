const MASK = '****';

const secretNames =
  /pass[-_ ]?(?:word|code|phrase)|secret|token|jwt|cookie|signature|credential|captcha|turnstile|(?:api|private)[-_ ]?key|authori[sz]ation$|(?:account|customer)[-_ ]?session$|zelvio_session|(?:card|account|document|passport|licen[cs]e|insurance|routing)[-_ ]?(?:number|no)$|iban|sort[-_ ]?code|tax[-_ ]?id|national[-_ ]?id$|(?:authentication|authorization|backup|validation|verification|confirmation|security|activation|recovery|reset|sms)[-_ ]?code/i;
/** Too short to look for within a word: "cardPin", but not "spin". */
const secretWords = /(?:^|[-_.])(?:pin|pan|cvv2?|cvc2?|otp|tin|ssn|nino)$|[a-z\d](?:Pin|Pan|Cvv2?|Cvc2?|Otp|Tin|Ssn|Nino)$/;

/** "code" holds the name of an error as often as something that a customer got by message: only the latter has digits. */
const isSecret = (name: string, value: unknown): boolean =>
  secretNames.test(name) || secretWords.test(name) || (/^code$/i.test(name) && /\d/.test(String(value)));

/** A copy for logs, reports and events, in which passwords, tokens, codes, card numbers and the like are "****" at any depth. */
export function maskSecrets<T>(value: T): T {
  return mask(value, new Map()) as T;
}

function mask(value: unknown, copies: Map<object, unknown>): unknown {
  if (typeof value === 'string') return maskText(value);
  if (typeof value !== 'object' || value === null || ArrayBuffer.isView(value)) return value;
  const known = copies.get(value);
  if (known) return known;

  if (Array.isArray(value)) {
    const copy: unknown[] = [];
    copies.set(value, copy);
    for (const entry of value) copy.push(mask(entry, copies));
    return copy;
  }
  if (value instanceof Set) {
    const copy = new Set<unknown>();
    copies.set(value, copy);
    for (const entry of value) copy.add(mask(entry, copies));
    return copy;
  }
  if (value instanceof Map) {
    const copy = new Map<unknown, unknown>();
    copies.set(value, copy);
    for (const [key, field] of value) copy.set(key, maskField(String(key), field, copies));
    return copy;
  }
  // Both of an error's own texts are hidden from Object.keys.
  const keys = value instanceof Error ? ['message', 'stack', ...Object.keys(value)] : Object.keys(value);
  // Dates, blobs and addresses have no fields of their own to show.
  if (keys.length === 0) return value;
  const copy = (value instanceof Error ? Object.create(Object.getPrototypeOf(value)) : {}) as Record<string, unknown>;
  copies.set(value, copy);
  for (const key of keys) copy[key] = maskField(key, (value as Record<string, unknown>)[key], copies);
  return copy;
}

/** What is empty or a mere yes or no tells nothing. */
const maskField = (name: string, value: unknown, copies: Map<object, unknown>): unknown =>
  value && value !== true && isSecret(name, value) ? MASK : mask(value, copies);

function maskText(text: string): string {
  // A picture, perhaps of a passport.
  if (text.startsWith('data:')) return text.replace(/,.*/s, `,${MASK}`);
  if (text.startsWith('{') || text.startsWith('[')) {
    try {
      return JSON.stringify(mask(JSON.parse(text), new Map()));
    } catch {
      // Only looks like JSON.
    }
  }
  if (!text.includes('=')) return text;
  return text.replace(/(^|[?&#;\s])([\w.%-]+)=([^&#;\s]+)/g, (all, before: string, name: string, value: string) =>
    isSecret(name, value) ? `${before}${name}=${MASK}` : all,
  );
}
