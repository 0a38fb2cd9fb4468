import { logException } from '@/core/analytics/crashReporter';
import { getLocaleFromLanguageCode } from './locales';
import { type FormatterOptions, type NumberFormatter, createPlatformNumberFormatter } from './platformNumberFormatter';

/** A formatter that can't be built as asked is reported and built with safer options. */
export function createFormatterSafe(languageCode: string, options: FormatterOptions): NumberFormatter {
  const { minimumFractionDigits: least, maximumFractionDigits: most } = options;
  if (least !== undefined && most !== undefined && most < least) {
    if (__DEV__) {
      console.warn(
        `[NumberFormatters.createFormatterSafe] maximumFractionDigits is lower than minimumFractionDigits: ${most} < ${least}. This is handled by setting the max to equal the min but you probably have a bug`,
      );
    }
    return createFormatterSafe(languageCode, { ...options, maximumFractionDigits: least });
  }
  try {
    return createPlatformNumberFormatter(getLocaleFromLanguageCode(languageCode), options);
  } catch (error) {
    const errorMessage = error instanceof Error ? error.message : '';
    const saferOptions = errorMessage && getSaferOptions(options, errorMessage);
    if (!saferOptions) throw error;
    logException('Error when creating formatter', { data: { languageCode, options: JSON.stringify(options), errorMessage } });
    return createFormatterSafe(languageCode, saferOptions);
  }
}

function getSaferOptions(options: FormatterOptions, errorMessage: string): FormatterOptions | undefined {
  if (errorMessage.includes('currencyDisplay') && options.currencyDisplay !== 'symbol') return { ...options, currencyDisplay: 'symbol' };
  if (/currency/i.test(errorMessage) && options.currency !== undefined) {
    const { currency: _, ...rest } = options;
    return { ...rest, style: 'decimal' };
  }
  return Object.keys(options).length > 0 ? {} : undefined;
}
