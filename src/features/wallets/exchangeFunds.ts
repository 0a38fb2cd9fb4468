import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { getReduxState } from '@/core/centralStore/centralStore';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import { round } from '@/core/util/rounding';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { type ExchangeSide, useExchangeFunds } from './exchangeEndpoints';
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

type Booked = Pick<Exchange, 'fromAmount' | 'toAmount'>;
/** "unknown" is what the balances don't tell either. What was booked is missing where they don't. */
export type ExchangeOutcome = { state: 'done'; booked?: Booked } | { state: 'refused' | 'unknown' };

/** By the balances, unless these have changed for other reasons too. */
async function readBooked(
  { potType, fromCurrency, toCurrency, fromAmount, toAmount }: Exchange,
  before: WalletsByCurrency,
): Promise<Booked | undefined> {
  const now = await useGetWalletsEndpoint.execute({ query: { currencyCodes: [fromCurrency, toCurrency] } }, { staleAfterMs: 0 });
  if (!now.ok) return undefined;
  const getBalance = (wallets: WalletsByCurrency, code: string) => {
    const wallet = wallets[code];
    return wallet ? getWalletBalance(wallet, potType) : 0;
  };
  const getGain = (code: string) => round(getBalance(now.data, code) - getBalance(before, code), 2);
  const booked = { fromAmount: -getGain(fromCurrency), toAmount: getGain(toCurrency) };
  return isNear(booked.fromAmount, fromAmount) && isNear(booked.toAmount, toAmount) ? booked : undefined;
}

/** Sends it once. Without an answer the balances tell what became of it. */
export async function exchangeFunds(exchange: Exchange): Promise<ExchangeOutcome> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount, side } = exchange;
  const before = getReduxState(getWalletsByCurrency);
  const session = getSessionStamp();
  const amount = side === 'from' ? { fromAmount } : { toAmount };
  const result = await useExchangeFunds.execute({ path: { potType }, body: { fromCurrency, toCurrency, ...amount } });
  const isUnknown = !result.ok && isOutcomeUnknown(result.error);
  const booked = (result.ok || isUnknown) && isCurrentSession(session) ? await readBooked(exchange, before) : undefined;
  if (result.ok) return { state: 'done', booked };
  if (booked) {
    noteMovedMoney({ currencies: [fromCurrency, toCurrency] });
    return { state: 'done', booked };
  }
  if (isCurrentCustomer(session)) result.error.handle();
  return { state: isUnknown ? 'unknown' : 'refused' };
}
