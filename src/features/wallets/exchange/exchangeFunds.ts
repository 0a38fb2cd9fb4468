import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import type { PotType, WalletsByCurrency } from '@/core/schemas/wallets';
import { round } from '@/core/util/rounding';
import { Time } from '@/core/util/time';
import { findBookings } from '@/store/account/bookings';
import { createIntent } from '@/store/intents/createIntent';
import { type ExchangeSide, useExchangeFunds } from '../exchangeEndpoints';
import { getWalletBalance } from '../wallets';
import { useGetWalletsEndpoint } from '../walletsEndpoint';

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
type Booked = Pick<Exchange, 'fromAmount' | 'toAmount'>;

/** How far the rate may have moved meanwhile. */
const TOLERANCE = 0.1;
const isNear = (amount: number, expected: number) => Math.abs(amount - expected) <= Math.max(0.01, expected * TOLERANCE);

export const exchanges = createIntent({
  name: 'exchange',
  describe: ({ fromAmount, fromCurrency, toCurrency }: Exchange) =>
    translate('payments.exchange-funds.what', { amount: formatMoney(fromAmount, fromCurrency), currency: toCurrency }),
  async findTraces({ fromCurrency, toCurrency, fromAmount, side }, { since }) {
    const bookings = (await findBookings('transactions', since))?.filter(({ kind }) => kind === 'history.record.exchange');
    const isIt = (sold: number) => (side === 'from' ? sold === fromAmount : isNear(sold, fromAmount));
    const findBought = (at: number) => bookings?.find((booking) => (booking.amount ?? 0) > 0 && Math.abs(booking.at - at) < Time.SECOND);
    return (
      bookings
        ?.filter(({ currency, amount = 0 }) => currency === fromCurrency && isIt(-amount))
        .filter(({ at }) => (findBought(at)?.currency ?? toCurrency) === toCurrency)
        // Where the rate has moved, it may be another exchange.
        .map(({ id, at, amount = 0, says }) => ({
          id,
          at,
          says: -amount === fromAmount && says === 'done' ? 'done' : 'perhaps',
          found: true,
        }))
    );
  },
});

const readWallets = ({ fromCurrency, toCurrency }: Exchange) =>
  useGetWalletsEndpoint.execute({ query: { currencyCodes: [fromCurrency, toCurrency] } }, { staleAfterMs: 0 });

/** What became of it, by the balances, unless these have changed for other reasons too. */
async function readBooked(exchange: Exchange, before: WalletsByCurrency): Promise<Booked | undefined> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount, side } = exchange;
  const now = await readWallets(exchange);
  if (!now.ok) return undefined;
  const getBalance = (wallets: WalletsByCurrency, code: string) => {
    const wallet = wallets[code];
    return wallet ? getWalletBalance(wallet, potType) : 0;
  };
  const getGain = (code: string) => round(getBalance(now.data, code) - getBalance(before, code), 2);
  const booked = { fromAmount: -getGain(fromCurrency), toAmount: getGain(toCurrency) };
  const isIt =
    side === 'from'
      ? booked.fromAmount === fromAmount && isNear(booked.toAmount, toAmount)
      : booked.toAmount === toAmount && isNear(booked.fromAmount, fromAmount);
  return isIt ? booked : undefined;
}

/** Gives nothing when there is nothing to show; the customer knows why. */
export async function exchangeFunds(exchange: Exchange, isHere: () => boolean): Promise<{ booked?: Booked } | undefined> {
  const { potType, fromCurrency, toCurrency, fromAmount, toAmount, side } = exchange;
  const amount = side === 'from' ? { fromAmount } : { toAmount };
  return exchanges.attempt(exchange, isHere, async ({ send }) => {
    // For the receipt: the wallets on display may be older than the last exchange.
    const before = await readWallets(exchange);
    const result = await send(() => useExchangeFunds.execute({ path: { potType }, body: { fromCurrency, toCurrency, ...amount } }));
    if (!result?.ok) return void result?.error.handle();
    return { booked: before.ok ? await readBooked(exchange, before.data) : undefined };
  });
}
