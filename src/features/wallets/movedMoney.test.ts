/*
 * Checks that free cash is known anew after each kind of move: an exchange, a transfer to the
 * card, money into and out of a pie, and a recurring payment. Everything is read once up front,
 * then each case makes one move and compares both the wallet in the store and the total for
 * withdrawals. The cases share one session and build on one another. The last two tests look at
 * what the exchange and the recurring payment left behind, so they don't stand alone.
 */
import { waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { useAdyenSubmitRecurring } from '@/features/payments/adyenEndpoints';
import { useGetRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { useExecutePieInvest, useExecutePieWithdraw } from '@/features/pies/pieOrderEndpoints';
import { pies } from '@/features/pies/registerPies';
import { sendPieAction } from '@/features/pies/sendPieAction';
import { useGetWalletsCurrencyOptions } from '@/features/trading/walletsCurrencyOptions';
import { useGetWithdrawalTotalCash } from '@/features/withdrawals/withdrawalEndpoints';
import { setUpSession } from '@/store/testing';
import { useExchangeFunds } from './exchangeEndpoints';
import { wallets } from './registerWallets';
import { useCreateSpendingPotsTransfer } from './spendingPotsTransfers';
import { useGetWalletsEndpoint } from './walletsEndpoint';
import { getWallet } from './walletsSlice';

setUpSession({ features: [wallets, pies] });
const PIE = 1012;
const total = { query: { currency: 'GBP' } };
/**
 * Reads the store without asking the service, so the amount changes only if the move itself led to
 * a refresh. It is undefined while there is no GBP wallet.
 */
const getShown = () => getReduxState((state) => getWallet(state as never, 'GBP'))?.investPot;

// The answers have to be there before anything moves: a first read after the move would be fresh
// in any case and prove nothing.
beforeAll(async () => {
  await fetchAllPies(true);
  await useGetWalletsEndpoint.execute({ query: {} });
  await useGetWithdrawalTotalCash.execute(total);
  await useGetRecurringPayments.execute({});
  await useGetWalletsCurrencyOptions.execute({});
});

const isHere = () => true;
const query = { distributionType: 'BY_TARGETS' } as const;
/**
 * The day is today's, and the case that uses this expects the 40 to arrive straight away.
 */
const monthly = { amount: 40, periodicity: 'MONTH', executionDayOfMonth: new Date().getDate() } as const;

/** Nothing is on display that would follow by itself. The pie has £42.50 of its own. */
test.each<[string, number, () => Promise<unknown>]>([
  [
    'an exchange',
    -10,
    () => useExchangeFunds.execute({ path: { potType: 'invest' }, body: { fromCurrency: 'GBP', toCurrency: 'EUR', fromAmount: 10 } }),
  ],
  [
    'a transfer to the card',
    -5,
    () => useCreateSpendingPotsTransfer.execute({ body: { fromPot: 'INVEST', toPot: 'SPENDING', amount: 5, currencyCode: 'GBP' } }),
  ],
  [
    'money put into a pie',
    -20,
    () =>
      sendPieAction({ pieId: PIE, type: 'INVEST' }, isHere, () =>
        useExecutePieInvest.execute({ path: { pieId: PIE }, query, body: { amount: 62.5, orders: [] } }),
      ),
  ],
  [
    'money taken out of a pie',
    20,
    () =>
      sendPieAction({ pieId: PIE, type: 'WITHDRAW' }, isHere, () =>
        useExecutePieWithdraw.execute({ path: { pieId: PIE }, query, body: { all: false, amount: 20, orders: [] } }),
      ),
  ],
  [
    'what the service collects by itself',
    40,
    () =>
      useAdyenSubmitRecurring.endpoint.execute({
        body: { paymentDetails: monthly, paymentMethod: { type: 'scheme' }, selectedRecurringDetailReference: 'card-4242' },
      } as never),
  ],
])('after %s the free cash is known anew', async (_, change, move) => {
  // The table holds differences, since each case starts from what the one before it left: together
  // they come to −10 − 5 − 20 + 20 + 40 = 25. For the pie, 62.50 is put in, of which 42.50 is its
  // own, so 20 leaves the free cash.
  const before = getShown()!;
  await move();
  // The refresh may end after the move has resolved, hence the wait. Two digits let the difference
  // be off by less than 0.005, which absorbs floating-point remainders.
  await waitFor(() => expect(getShown()! - before).toBeCloseTo(change, 2));
  // An ordinary read that may be answered from the cache, so it agrees with the wallet only if the
  // move made the earlier total count as old. A failed read gives false and fails the comparison.
  const free = await useGetWithdrawalTotalCash.execute(total);
  expect(free.ok && free.data.amount).toBeCloseTo(getShown()!, 2);
});

// These options were also read before the exchange, so an answer kept from then would not reflect
// the euros that it brought.
test('who has just got euros pays what is listed in euros with them', async () => {
  expect(await useGetWalletsCurrencyOptions.execute({})).toMatchObject({ data: { buyInAssetCurrency: true } });
});

// The list was read before the payment was submitted, so finding its amount of 40 shows that the
// list was fetched again.
test('a payment that was just agreed on stands among the others', async () => {
  const payments = await useGetRecurringPayments.execute({});
  expect(payments.ok && payments.data.map(({ amount }) => amount)).toContain(monthly.amount);
});
