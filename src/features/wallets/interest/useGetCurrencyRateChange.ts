import { ServerTime } from '@/core/util/serverTime';
import { useGetCurrenciesRateChanges } from '../interestRates';

/** How a currency's rate is going to change, if it is. */
export function useGetCurrencyRateChange(currency: string | undefined) {
  const { data } = useGetCurrenciesRateChanges(currency === undefined ? null : {});
  const change = data?.[currency ?? ''];
  return change && change.startDate >= ServerTime.now() ? change : undefined;
}
