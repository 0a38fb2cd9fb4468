import { useEffect, useMemo, useRef, useState } from 'react';
import { useIsMounted } from '@/core/util/hooks';
import { refreshLanguages, setCurrentTranslationLanguageCode } from './localisation';
import { getCurrentTranslationLanguageCode, localisationStore } from './localisationStore';
import { useTranslationLanguageCode } from './useTranslationLanguageCode';

export type LanguagePickerData = {
  languages: readonly { code: string; selected: boolean }[];
  setTranslationLanguageCode: (code: string) => Promise<void>;
  isSetLoading: boolean;
};

/** The list stays as it was when the picker opened; a fresher one shows the next time, unless there was no choice yet. */
export function useLanguagePickerData(): LanguagePickerData {
  const current = useTranslationLanguageCode();
  const [isSetLoading, setIsSetLoading] = useState(false);
  const isMounted = useIsMounted();
  const pendingSwitches = useRef(0);
  const latest = localisationStore(({ allLanguages }) => allLanguages)
    .filter(({ code, deprecated }) => !deprecated || code === current)
    .map(({ code }) => code);
  const [codes, setCodes] = useState(latest);
  // Before the service has been reached there is nothing to choose from.
  if (codes.length < 2 && latest.length > codes.length) setCodes(latest);

  useEffect(() => {
    void refreshLanguages();
  }, []);

  return useMemo(
    () => ({
      languages: codes.map((code) => ({ code, selected: code === current })),
      async setTranslationLanguageCode(code) {
        if (!isMounted() || code === getCurrentTranslationLanguageCode()) return;
        pendingSwitches.current++;
        setIsSetLoading(true);
        // Without the new texts the language stays as it is, and so does its mark in the list.
        await setCurrentTranslationLanguageCode(code).catch(() => {});
        pendingSwitches.current--;
        if (isMounted()) setIsSetLoading(pendingSwitches.current > 0);
      },
      isSetLoading,
    }),
    [codes, current, isMounted, isSetLoading],
  );
}
