import { useReduxState } from '@/core/centralStore/centralStore';
import { useGetCashIsaSummary } from '@/features/wallets/cashIsaEndpoints';
import { getWallet } from '@/features/wallets/walletsSlice';
import { useFreeFunds } from '@/store/account/cash';
import { isTradingTypeCfd, useAccountCurrencyCode, useAccountTradingType } from '@/store/customer/customer';

/** What the account has free in it. */
export function useCashInCurrency(currency: string): number | undefined {
  const wallet = useReduxState((state) => getWallet(state as never, currency));
  const freeFunds = useFreeFunds(isTradingTypeCfd(useAccountTradingType()));
  const isOwn = useAccountCurrencyCode() === currency;
  // An account that only saves has no summary of its trading.
  const isSaving = useAccountTradingType() === 'CASH_ISA';
  const { data: saved } = useGetCashIsaSummary(isSaving ? {} : null);
  return wallet?.investPot ?? (isOwn ? (freeFunds ?? saved?.cash ?? saved?.total) : undefined);
}
