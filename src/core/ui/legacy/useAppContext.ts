import { useMemo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import { themeImages } from '../images/themeImages';
import type { Theme } from '../palettes';
import { useTheme } from '../theme';
import type { AppContextValue } from './AppContext';

/** A picture's module loads when the picture is first read: most screens draw none of them. */
const getImages = (contentType: Theme['contentType']): AppContextValue['theme']['images'] =>
  Object.defineProperties(
    {},
    Object.fromEntries(Object.entries(themeImages).map(([name, getImage]) => [name, { get: () => getImage()[contentType] }])),
  );

/** Theme, its pictures by name, and texts in one. Needs no provider. */
export function useAppContext(): AppContextValue {
  const theme = useTheme();
  const translate = useTranslate();
  const translationLanguageCode = useTranslationLanguageCode();
  return useMemo(
    () => ({ theme: { ...theme, images: getImages(theme.contentType) }, translate, translationLanguageCode }),
    [theme, translate, translationLanguageCode],
  );
}
