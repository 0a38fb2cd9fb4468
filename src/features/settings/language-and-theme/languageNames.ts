import type { Translate } from '@/core/l10n/translate';

/** In the language itself, so that whoever looks for theirs can read it. */
export const getLanguageName = (code: string, translate: Translate): string => translate(`Language.${code}`) ?? code.toUpperCase();
