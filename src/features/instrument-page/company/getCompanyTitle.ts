import type { Translate } from '@/core/l10n/translate';

/** The service names statements, and what money flows through, by the key of a text or in words. */
export const getCompanyTitle = (translate: Translate, title: string): string | undefined =>
  translate(title) ?? (/^\S+\.\S+$/.test(title) ? undefined : title);
