import { useEffect } from 'react';
import { useEventCallback } from '@/core/util/hooks';
import { localisationStore, onTranslationLanguageCodeDidChange } from './localisationStore';

/** In lower case. */
export const useTranslationLanguageCode = (): string => localisationStore((state) => state.currentTranslationLanguageCode);

/** For what was loaded in the language before. */
export function useTranslationLanguageCodeDidChange(callback: (code: string, previousCode: string) => void): void {
  const call = useEventCallback(callback);
  useEffect(() => onTranslationLanguageCodeDidChange(call), [call]);
}
