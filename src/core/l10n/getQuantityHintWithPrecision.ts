import { leastNonzeroNumberWithPrecision } from '@/core/util/rounding';
import { getNumberFormatter } from './numberFormatters';

/** The least quantity that may be typed: it shows how many decimals there may be. */
export const getQuantityHintWithPrecision = (languageCode: string, precision: number): string =>
  getNumberFormatter(languageCode, { minimumFractionDigits: precision }).format(leastNonzeroNumberWithPrecision(precision));
