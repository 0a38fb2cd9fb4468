import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useAccountType } from '@/store/customer/customer';
import { useGetInterestConfig } from '../interestEndpoints';
import { useGetInterestRates } from '../interestRates';
import { useIsInterestOffered } from '../interestRules';

/** What cash in a currency earns, or would earn if interest were on. Nothing until both are known, nor of a debt. */
export function useDescribeInterest({ disabled = false } = {}): (currencyCode: string, balance?: number) => string | undefined {
  const t = useTranslate();
  const formatRate = usePercentFormatter('const-precision', 2);
  const isPractice = useAccountType() === 'DEMO';
  const request = useIsInterestOffered() && !isPractice && !disabled ? {} : null;
  const { data: rates } = useGetInterestRates(request);
  const { data: config } = useGetInterestConfig(request);
  return (currencyCode, balance = 0) => {
    const rate = rates?.[currencyCode];
    if (!rate || !config || balance < 0) return undefined;
    return t(config.enabled ? 'interest-on-cash.wallet-rate' : 'interest-on-cash.wallet-off', { rate: formatRate(rate) });
  };
}
