import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useCashTotal } from '@/store/account/cash';

/** Of the current account. Nothing while it isn't known. */
export function useAccountTotalValue(): { value: number; formattedValue: string } | undefined {
  const value = useCashTotal();
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  return value === undefined ? undefined : { value, formattedValue: format(value) };
}
