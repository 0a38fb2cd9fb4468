/*
 * Drives the wallets slice, its endpoint and its hooks against a session whose service can be told
 * what to answer, then checks the sorting on plain objects. The store and the session are shared,
 * so tests empty the wallets when they end, and the order of the tests matters: the account is
 * switched to an ISA along the way. Later tests that need an eligible account would have to come
 * before that switch.
 */
import { waitFor } from '@testing-library/react';
import { createElement } from 'react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { Wallet } from '@/core/schemas/wallets';
import { subscribeToPortfolioUpdates } from '@/core/socket/portfolioRooms';
import { Customer } from '@/store/customer/customerActions';
import { renderInApp, setUpSession } from '@/store/testing';
import { wallets } from './registerWallets';
import { joinWalletsRoom, useWallets } from './walletHooks';
import { sortCurrencies } from './wallets';
import { refetchWallets, useGetWalletsEndpoint } from './walletsEndpoint';
import { getPrimaryWallet, getWalletsByCurrency, waitForWalletsToHaveData, walletsSlice } from './walletsSlice';

const session = setUpSession({ features: [wallets], email: 'hana@example.com' });

/**
 * Reads the store anew on each call, so `waitFor` sees changes between its attempts.
 */
const getWallets = () => getReduxState(getWalletsByCurrency);

test('who never had any cash has an empty wallet in their own currency', async () => {
  const path = '/rest/trading/v1/account/wallets';
  // This answer holds for the path until `control` is called without a status, as below; left in
  // place, it would reach the next tests.
  await session.service.control('answer', { path, status: 200, body: {} });
  await useGetWalletsEndpoint.execute({ query: {} });
  expect(getWallets()).toMatchObject({ GBP: { primary: true, investPot: 0, spendingPot: 0 } });
  await session.service.control('answer', { path });
  dispatch(walletsSlice.actions.resetWallets());
});

test('who knows one wallet still asks for the others', async () => {
  // A request for given currencies doesn't mark the wallets as complete, and that is why seeding
  // afterwards still fetches.
  await useGetWalletsEndpoint.execute({ query: { currencyCodes: ['USD'] } });
  expect(Object.keys(getWallets())).toEqual(['USD']);
  dispatch(walletsSlice.actions.seedWallets({}));
  // Sorted because USD was stored first and keeps its place among the keys when the others are
  // merged in.
  await waitFor(() => expect(Object.keys(getWallets()).toSorted()).toEqual(['EUR', 'GBP', 'USD']));
  dispatch(walletsSlice.actions.resetWallets());
});

test('after money has moved its wallets are read until they come', async () => {
  dispatch(walletsSlice.actions.setWallets({ USD: wallet('USD', 1) }));
  const path = '/rest/trading/v1/account/wallets';
  // 500 counts as worth repeating, whereas a status below it would end the attempts at once.
  await session.service.control('answer', { path, status: 500, body: {} });
  // Resolves after the first failed attempt while the repeats go on in the background, so the old
  // balance of 1 is still there.
  await refetchWallets(['USD']);
  expect(getWallets().USD?.investPot).toBe(1);
  await session.service.control('answer', { path });
  await waitFor(() => expect(getWallets().USD?.investPot).toBe(2400));
  dispatch(walletsSlice.actions.resetWallets());
});

test('wallets come when somebody needs them, follow the portfolio, and go with their account', async () => {
  await waitForWalletsToHaveData();
  expect([getWallets().EUR?.investPot, getReduxState(getPrimaryWallet)?.currencyCode]).toEqual([-85.4, 'GBP']);

  // Emptied so that the balance awaited next isn't the one already loaded.
  dispatch(walletsSlice.actions.resetWallets());
  const leave = joinWalletsRoom();
  await waitFor(() => expect(getWallets().USD?.investPot).toBe(2400));
  leave();

  Customer.actions.switchAccount({ type: 'by-trading-type', tradingType: 'ISA', subSystem: 'LIVE', sourceUI: 'more' });
  await waitFor(() => expect(getWallets()).toEqual({}));
  // An ISA is neither EQUITY nor SIPP, so the endpoint's interceptor refuses the request.
  expect(await useGetWalletsEndpoint.execute({ query: {} })).toMatchObject({ error: { info: { code: 'NotEligibleForWallets' } } });
  // Records that an update with wallets has really arrived. Without waiting for it, the check for
  // an empty store could pass merely by being too early.
  const told = jest.fn();
  const stop = subscribeToPortfolioUpdates((update) => void (update.wallets && told()));
  const leaveIsa = joinWalletsRoom();
  await waitFor(() => expect(told).toHaveBeenCalled());
  leaveIsa();
  stop();
  // Nobody would tell them of a deposit.
  expect(getWallets()).toEqual({});
  dispatch(walletsSlice.actions.seedWallets({ forceFetchForIsa: true }));
  await waitFor(() => expect(getWallets()).toMatchObject({ GBP: { primary: true, investPot: 0 } }));

  dispatch(walletsSlice.actions.resetWallets());
  // Collects the result of each render, so that the first and the latest can be compared.
  const shown: unknown[] = [];
  renderInApp(createElement(() => void shown.push(useWallets())));
  await waitFor(() => expect(shown.at(-1)).toMatchObject({ data: null, error: { statusCode: 403 }, isLoadingWithNoData: false }));
  // With neither data nor an error the hook reports loading, even before its effect has asked for
  // anything.
  expect(shown[0]).toMatchObject({ data: null, isLoadingWithNoData: true });
});

/**
 * `rest` comes last and so overrides the defaults. This and `converted` must stand above the table
 * below, which is built while the module loads; the tests above use them only when they run.
 */
const wallet = (currencyCode: string, investPot: number, rest: Partial<Wallet> = {}): Wallet => ({
  currencyCode,
  investPot,
  spendingPot: 0,
  primary: false,
  ...rest,
});
/**
 * Makes 100 USD count as 80, which puts it behind 90 GBP in the last row.
 */
const converted = { currencyCode: 'GBP', investPot: 80, spendingPot: 0 };

// Equal balances fall back to the fixed currency order, where the unknown XYZ ranks 14th, after
// the 13 listed. With negatives first, -50 precedes -5 and both precede the primary wallet;
// without that option the primary leads, then 3 before -5.
test.each([
  [[wallet('EUR', 0), wallet('USD', 0), wallet('GBP', 0), wallet('XYZ', 0)], {}, 'USD EUR GBP XYZ'],
  [[wallet('EUR', 0), wallet('USD', 0), wallet('GBP', 0, { primary: true })], {}, 'GBP USD EUR'],
  [[wallet('EUR', -5), wallet('USD', -50), wallet('GBP', 100, { primary: true })], { prioritizeNegativeWallets: true }, 'USD EUR GBP'],
  [[wallet('EUR', -5), wallet('USD', 3), wallet('GBP', 100, { primary: true })], {}, 'GBP USD EUR'],
  [[wallet('USD', 100, { converted }), wallet('GBP', 90)], {}, 'GBP USD'],
])('wallets %# stand in their order', (list, options, expected) => {
  const byCurrency = Object.fromEntries(list.map((entry) => [entry.currencyCode, entry]));
  expect(sortCurrencies(Object.keys(byCurrency), byCurrency, options).join(' ')).toBe(expected);
});
