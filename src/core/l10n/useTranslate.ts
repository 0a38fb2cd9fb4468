import { localisationStore } from './localisationStore';
import type { Texts } from './shippedTexts';
import { type Translate, translate } from './translate';

const english: Texts = {};
const functions = new WeakMap<Texts, Translate>();

/** One function for all components, and a new one when the language or its texts change. */
export function useTranslate(): Translate {
  const texts = localisationStore((state) => state.textsByLanguageCode[state.currentTranslationLanguageCode]) ?? english;
  let t = functions.get(texts);
  if (!t) {
    t = ((...args) => translate(...args)) as Translate;
    functions.set(texts, t);
  }
  return t;
}
