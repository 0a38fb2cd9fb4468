/** Where the language alone would give another country's habits. */
const locales: Readonly<Record<string, string>> = { '': 'en-GB', en: 'en-GB', pt: 'pt-PT', no: 'nb' };

/** The locale in which a translation language writes numbers and dates. */
export function getLocaleFromLanguageCode(languageCode: string): string {
  return locales[languageCode] ?? languageCode.replace('_', '-');
}
