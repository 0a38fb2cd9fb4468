import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { findOutcome } from '@/core/api/findOutcome';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import { round } from '@/core/util/rounding';
import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { type ExchangeSide, useExchangeFunds } from './exchangeEndpoints';
import { getWalletBalance } from './wallets';
import { useGetWalletsEndpoint } from './walletsEndpoint';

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
export type ExchangeOutcome = { state: 'done'; booked?: Booked } | { state: 'refused' | 'not-done' | 'unknown' };

const readWallets = ({ fromCurrency, toCurrency }: Exchange) =>
  useGetWalletsEndpoint.execute({ query: { currencyCodes: [fromCurrency, toCurrency] } }, { staleAfterMs: 0 });

/** By the balances, unless these have changed for other reasons too. False where they are as they were. */
async function readBooked(exchange: Exchange, before: WalletsByCurrency): Promise<Booked | false | undefined> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount } = exchange;
  const now = await readWallets(exchange);
  if (!now.ok) return undefined;
  const getBalance = (wallets: WalletsByCurrency, code: string) => {
    const wallet = wallets[code];
    return wallet ? getWalletBalance(wallet, potType) : 0;
  };
  const getGain = (code: string) => round(getBalance(now.data, code) - getBalance(before, code), 2);
  const booked = { fromAmount: -getGain(fromCurrency), toAmount: getGain(toCurrency) };
  if (booked.fromAmount === 0 && booked.toAmount === 0) return false;
  return isNear(booked.fromAmount, fromAmount) && isNear(booked.toAmount, toAmount) ? booked : undefined;
}

const useStore = createAppStore('Money that was sent goes on, whoever is logged in', () => ({ isUnderWay: false }));
/** From the press until it is known what became of it. */
export const useIsExchangeUnderWay = (): boolean => useStore(({ isUnderWay }) => isUnderWay);

/** Sends it once; another exchange meanwhile isn't made, and gives nothing. Without an answer the balances tell what became of it. */
export async function exchangeFunds(exchange: Exchange): Promise<ExchangeOutcome | undefined> {
  if (useStore.getState().isUnderWay) return undefined;
  useStore.setState({ isUnderWay: true });
  try {
    return await send(exchange);
  } finally {
    useStore.setState({ isUnderWay: false });
  }
}

async function send(exchange: Exchange): Promise<ExchangeOutcome> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount, side } = exchange;
  const session = getSessionStamp();
  // What it is told from when no answer comes: those on display may be older than the last exchange.
  const wallets = await readWallets(exchange);
  if (!wallets.ok || !isCurrentSession(session)) return { state: 'not-done' };
  const before = wallets.data;
  const amount = side === 'from' ? { fromAmount } : { toAmount };
  const result = await useExchangeFunds.execute({ path: { potType }, body: { fromCurrency, toCurrency, ...amount } });
  if (result.ok) return { state: 'done', booked: (isCurrentSession(session) && (await readBooked(exchange, before))) || undefined };
  if (!isOutcomeUnknown(result.error)) {
    if (isCurrentCustomer(session)) result.error.handle();
    return { state: 'refused' };
  }
  let booked: Booked | false | undefined;
  const readOutcome = async () => {
    booked = await readBooked(exchange, before);
    return booked && true;
  };
  const state = await findOutcome(readOutcome, { session });
  if (isCurrentSession(session)) noteMovedMoney({ currencies: [fromCurrency, toCurrency] });
  if (state === 'done') return { state, booked: booked || undefined };
  if (state === 'unknown' && isCurrentCustomer(session)) result.error.handle();
  return { state };
}
