import { useAccountCurrencyFormatterWithBgnEurConversion } from '@/core/l10n/useBgnEurConversion';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { useCashTotal } from '@/store/account/cash';
import { useAccountTradingType } from '@/store/customer/customer';

/** Of the current account. Nothing while it isn't known. */
export function useAccountTotalValue(): { value: number; formattedValue: string } | undefined {
  const cashTotal = useCashTotal();
  const isCashIsa = useAccountTradingType() === 'CASH_ISA';
  const summary = useGetCashIsaSummary(isCashIsa ? {} : null).data;
  const value = isCashIsa ? summary?.total : cashTotal;
  const format = useAccountCurrencyFormatterWithBgnEurConversion('precision-2');
  return value === undefined ? undefined : { value, formattedValue: format(value) };
}
