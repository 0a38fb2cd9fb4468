import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getReduxState } from '@/core/centralStore/centralStore';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { type ExchangeSide, useExchangeFunds } from './exchangeEndpoints';
import { refreshInterestOn } from './followMovedMoney';
import { getWalletBalance } from './wallets';
import { useGetWalletsEndpoint } from './walletsEndpoint';
import { getWalletsByCurrency } from './walletsSlice';

export type Exchange = {
  potType: PotType;
  fromCurrency: string;
  toCurrency: string;
  /** As they were shown. */
  fromAmount: number;
  toAmount: number;
  /** Which of them the customer chose; the other may move with the rate. */
  side: ExchangeSide;
};

/** How far the rate may have moved meanwhile. */
const TOLERANCE = 0.01;
const isNear = (amount: number, expected: number) => Math.abs(amount - expected) <= Math.max(0.01, expected * TOLERANCE);

async function hasMoved(
  { potType, fromCurrency, toCurrency, fromAmount, toAmount }: Exchange,
  before: WalletsByCurrency,
): Promise<boolean> {
  const now = await useGetWalletsEndpoint.execute({ query: { currencyCodes: [fromCurrency, toCurrency] } }, { staleAfterMs: 0 });
  if (!now.ok) return false;
  const getBalance = (wallets: WalletsByCurrency, code: string) => {
    const wallet = wallets[code];
    return wallet ? getWalletBalance(wallet, potType) : 0;
  };
  const getGain = (code: string) => getBalance(now.data, code) - getBalance(before, code);
  return isNear(-getGain(fromCurrency), fromAmount) && isNear(getGain(toCurrency), toAmount);
}

/** Sends it once. Without an answer the balances tell what became of it; "unknown" is what they don't tell either. */
export async function exchangeFunds(exchange: Exchange): Promise<'done' | 'refused' | 'unknown'> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount, side } = exchange;
  const before = getReduxState(getWalletsByCurrency);
  const session = getSessionStamp();
  const amount = side === 'from' ? { fromAmount } : { toAmount };
  const result = await useExchangeFunds.execute({ path: { potType }, body: { fromCurrency, toCurrency, ...amount } });
  if (result.ok) return 'done';
  const isUnknown = isOutcomeUnknown(result.error);
  if (isUnknown && isCurrentSession(session) && (await hasMoved(exchange, before))) {
    refreshInterestOn(fromCurrency, toCurrency);
    return 'done';
  }
  result.error.handle();
  return isUnknown ? 'unknown' : 'refused';
}
