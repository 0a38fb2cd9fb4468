import { createContext } from 'react';
import type { Translate } from '@/core/l10n/translate';
import type { Theme } from '../palettes';
import type { PictureSource } from '../prefetch';

export type AppContextValue = {
  theme: Theme & { images: Readonly<Record<string, PictureSource>> };
  translate: Translate;
  translationLanguageCode: string;
};

/** What class components know of theme and language. */
export const AppContext = createContext({} as AppContextValue);
