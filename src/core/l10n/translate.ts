import { getPrecision } from './getPrecision';
import { localisationStore } from './localisationStore';
import { getShippedText } from './shippedTexts';
import type { TextKey } from './textKey';

/**
 * Never nothing, or the text has a hole. `markup` is for markup of the app's own around a value:
 * `{ markup: `<ac>${toPlainText(email)}</ac>` }`.
 */
export type TextValue = string | number | boolean | { markup: string };
export type TextValues = Readonly<Record<string, TextValue>>;

/** Of several, the last one decides. */
type TextOf<Key> = Key extends TextKey | readonly [...unknown[], TextKey] ? string : string | undefined;

/** A key made of literals has an English text. `[key]` asks for one that may be missing, as does whatever comes from elsewhere. */
type Checked<Key> = Key extends string ? (Record<never, never> extends Record<Key, true> ? Key : TextKey) : Key;

export type Translate = <const Key extends string | readonly string[]>(
  key: Key & Checked<Key>,
  ...values: (TextValues | undefined)[]
) => TextOf<Key>;

/** What texts count with. */
const COUNTS = ['count', 'days', 'quantity', 'n'];

/**
 * The text of the first key that has one, with its placeholders filled; nothing when none has. For one of something it is the key with
 * `.one` behind it, where there is such a text: "videos.count.one". In components use `useTranslate`, which follows the language.
 */
export const translate: Translate = <Key>(key: string | readonly string[], ...values: (TextValues | undefined)[]) => {
  const isOne = values.length > 0 && COUNTS.some((name) => String(findValue(name, values)) === '1');
  const keys = isOne ? [key].flat().flatMap((each) => [`${each}.one`, each]) : key;
  const text = typeof keys === 'string' ? (getText(keys) ?? getShippedText(keys)) : findText(keys);
  return (text === undefined ? undefined : runTranslationPostProcessing(text, ...values)) as TextOf<Key>;
};

function getText(key: string): string | undefined {
  const { textsByLanguageCode, currentTranslationLanguageCode } = localisationStore.getState();
  const texts = textsByLanguageCode[currentTranslationLanguageCode];
  return texts && Object.hasOwn(texts, key) ? texts[key] : undefined;
}

/** A general text in the customer's language comes before a special one in English. */
function findText(keys: readonly string[], isWanted = (_text: string) => true): string | undefined {
  for (const find of [getText, getShippedText]) {
    for (const key of keys) {
      const text = find(key);
      if (text !== undefined && isWanted(text)) return text;
    }
  }
  return undefined;
}

/** For keys and values that the service names: a text is passed over where a value is missing, or it would have a hole. */
export function translateIfComplete(keys: readonly string[], values: TextValues): string | undefined {
  const isComplete = (text: string) => [...text.matchAll(PLACEHOLDER)].every(([, name]) => findValue(name!, [values]) !== undefined);
  const text = findText(keys, isComplete);
  return text && runTranslationPostProcessing(text, values);
}

/** In a numbered list. The English texts that came with the app stand only where the service lacks the whole list: `firstKey`, too. */
export const isTakenOut = (key: string, firstKey: string): boolean => getText(key) === undefined && getText(firstKey) !== undefined;

const PLACEHOLDER = /\{([\w-]+)(?::[a-z\d]+)?\}/gi;

/** Fills {name} and {name:format}, whose format has no effect. Of several records the last that has a value wins. */
export function runTranslationPostProcessing(text: string, ...values: (TextValues | undefined)[]): string {
  const filled = text.includes('{') ? text.replace(PLACEHOLDER, (_, name: string) => writeValue(findValue(name, values))) : text;
  return filled.includes('&nbsp;') ? filled.replaceAll('&nbsp;', '\u00A0') : filled;
}

function findValue(name: string, values: readonly (TextValues | undefined)[]): TextValue | undefined {
  return values.findLast((record) => record && Object.hasOwn(record, name) && record[name] != null)?.[name];
}

function writeValue(value: TextValue | undefined): string {
  if (value == null) return '';
  if (typeof value === 'object') return value.markup;
  if (typeof value !== 'number') return toPlainText(String(value));
  const text = String(value);
  return text.includes('e-') ? value.toFixed(Math.min(100, getPrecision(value))) : text;
}

/** For other people's words where markup is read: an invisible joiner keeps their "<b>" from being a tag. */
export function toPlainText(text: string): string {
  return text.replace(/<(?=[a-z/])/gi, '<\u2060');
}
