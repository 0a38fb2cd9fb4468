import { formatNumberWithCloseToZeroRounding } from '@/core/l10n/formatNumberWithCloseToZeroRounding';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';

/** A share in percent, with two decimals; the smallest holding still has one. */
export function useFormatShare(): (percent: number) => string {
  const format = usePercentFormatter('const-precision', 2, 'never');
  return (percent) => formatNumberWithCloseToZeroRounding(percent / 100, format, true, 4);
}
