import { createAppStore } from '@/core/util/stores';
import type { Texts } from './shippedTexts';

export type Language = {
  code: string;
  /** Still served, but offered only to those who use it already. */
  deprecated: boolean;
};

type LocalisationState = {
  /** Lower case; "" before the first texts are applied. */
  currentTranslationLanguageCode: string;
  /** A language's texts are a new object exactly when they changed. */
  textsByLanguageCode: Readonly<Record<string, Texts>>;
  allLanguages: readonly Language[];
  /** In which dates are shown; the device's when absent. */
  timeZone?: string;
};

export const localisationStore = createAppStore<LocalisationState>('The language is chosen for the device, not for an account', () => ({
  currentTranslationLanguageCode: '',
  textsByLanguageCode: {},
  allLanguages: [],
}));

export function setCurrentLanguageCode(code: string): void {
  localisationStore.setState({ currentTranslationLanguageCode: code.toLowerCase() });
}

export function addTextsForLanguageCode(languageCode: string, texts: Texts): void {
  const code = languageCode.toLowerCase();
  localisationStore.setState(({ textsByLanguageCode }) => ({
    textsByLanguageCode: { ...textsByLanguageCode, [code]: { ...textsByLanguageCode[code], ...texts } },
  }));
}

export function setAllLanguages(languages: readonly Language[]): void {
  localisationStore.setState({ allLanguages: languages.map(({ code, deprecated }) => ({ code: code.toLowerCase(), deprecated })) });
}

export const getCurrentTranslationLanguageCode = (): string => localisationStore.getState().currentTranslationLanguageCode;

export function onTranslationLanguageCodeDidChange(listener: (code: string, previousCode: string) => void): () => void {
  return localisationStore.subscribe(({ currentTranslationLanguageCode: code }, { currentTranslationLanguageCode: previousCode }) => {
    if (code !== previousCode) listener(code, previousCode);
  });
}
