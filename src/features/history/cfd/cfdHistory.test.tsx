/*
 * Tests the CFD history against a service that the session sets up, from the endpoints to what is
 * drawn. The central check is one of bookkeeping: the records of the separate kinds must add up to
 * their stated totals and together to the account's cash. Others place, close or cancel something
 * and look for it in the history, or send unreadable figures and see what is left on the screen.
 * The tests share one session, so actions and modals of earlier ones may still be there.
 */
import { act, fireEvent, renderHook, screen, waitFor, within } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { round } from '@/core/util/rounding';
import { instruments } from '@/features/instruments/registerInstruments';
import {
  useCancelCfdPendingOrder,
  useCloseCfdPosition,
  useCreateCfdLimitStopQuantityOrder,
  useModifyCfdLimitStopQuantityOrder,
} from '@/features/trading/cfdOrderEndpoints';
import { useGetInterestOnCashOverview } from '@/features/wallets/interestEndpoints';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountCash } from '@/store/account/cash';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { getPositions } from '@/store/account/positions';
import { renderInApp, setUpSession } from '@/store/testing';
import { useGetCfdHistoryDealerMigration, useGetCfdHistoryOrders, useGetCfdHistoryPositions } from '../cfdHistoryEndpoints';
import { type CfdHistoryTransaction, CfdHistoryTransactionsResponseSchema } from '../cfdHistorySchemas';
import { history } from '../registerHistory';
import { CfdHistoryResultDetails } from './CfdHistoryResultDetails';
import { CfdHistoryScreenContent } from './CfdHistoryScreenContent';
import { cfdClosedPositionScreen } from './cfdHistoryScreens';
import { historyKinds } from './historyKinds';
import { TransactionDetails } from './recordDetails';
import { getCfdHistoryTransactionDescription, getTransferTypeKey } from './transactionTexts';

const session = setUpSession({ features: [instruments, history], email: 'bruno@example.com' });

/**
 * Reads a kind to its last page through the same hooks the list uses. Returns the sum of its rows
 * beside the sum of its stated totals, so that a test can compare them.
 */
async function readAll(historyType: keyof typeof historyKinds, migratedAccountId?: number) {
  const { useRecords, getPayload, toRow, useTotals } = historyKinds[historyType];
  const { result } = renderHook(() => {
    const list = useRecords(getPayload(migratedAccountId, ''));
    return { list, totals: useTotals?.(list.firstPage) };
  });
  await waitFor(() => expect(result.current.list.data).not.toBeNull());
  // Goes by result.current afresh each time, because a list taken out before the loop would still
  // describe the first page.
  while (result.current.list.hasNextPage) await act(() => result.current.list.fetchNextPage());
  const { list, totals } = result.current;
  const rows = list.data!.map(toRow);
  // Undefined amounts count as nothing. Rounding is needed for exact comparison: 0.1 and 0.2 would
  // otherwise come to 0.30000000000000004.
  const sum = (amounts: (number | undefined)[]) =>
    round(
      amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0),
      2,
    );
  // The amount is added up from the rows read here, while the total comes from useTotals, which is
  // given just the first page. A record lost or doubled in paging makes them differ.
  return {
    ids: list.data!.map(list.extractEntityId),
    amount: sum(rows.map(({ amount }) => amount)),
    total: sum(totals?.map(({ value }) => value) ?? []),
  };
}

test('each movement stands in the history once, and all of them add up to the account', async () => {
  // The cash is read from the store further down, so it has to be fetched first.
  await fetchAccountTradingData();
  let cash = 0;
  // Closed positions are left out because they show the same money as the results, and would count
  // it twice; the end of the test checks that both agree.
  for (const type of ['result', 'dividends', 'transactions', 'overnight-holding-fee', 'interest-on-cash'] as const) {
    const { ids, amount, total } = await readAll(type);
    // A set drops repeated ids, so a smaller size means that a record came twice. The type stands
    // on both sides merely to name the culprit when it fails.
    expect([type, new Set(ids).size, amount]).toEqual([type, ids.length, total]);
    cash += amount;
    if (type !== 'interest-on-cash') continue;
    // Interest on cash is also shown elsewhere, with its own figure for all time, and the two must
    // not differ.
    const overview = await useGetInterestOnCashOverview.execute({ query: { currency: 'GBP' } });
    expect(overview.ok && overview.data?.allTimeAmount).toBe(amount);
  }
  const { total, ppl } = getAccountCash()!;
  // The history holds what has been settled, so the profit or loss of open positions is taken off
  // the account's total before comparing.
  expect(round(cash, 2)).toBe(round(total! - ppl!, 2));
  const [results, positions] = [await readAll('result'), await readAll('closed-positions')];
  expect(positions.amount).toBe(results.amount);
});

const show = (params: Partial<Parameters<typeof CfdHistoryScreenContent>[0]> = {}) =>
  renderInApp(<CfdHistoryScreenContent historyType="result" sourceUI="test" isShowingMigratedAccountData={false} {...params} />);
/**
 * Looks inside its own container, since one test may render several screens. The app's own info
 * and history tabs are skipped, and tab-taxes becomes taxes.
 */
const getTabs = ({ container }: ReturnType<typeof show>) =>
  within(container)
    .getAllByRole('tab')
    .flatMap(({ dataset }) =>
      dataset.testid === 'tab-info' || dataset.testid === 'tab-history' ? [] : dataset.testid?.replace('tab-', ''),
    );

test('a position that was just closed is the first, and its parts add up', async () => {
  const readFirst = async () => {
    await useGetCfdHistoryPositions.prefetchFirstPage({ query: {} });
    return useGetCfdHistoryPositions.getEntities({ query: {} })![0]!;
  };
  // Kept from before closing: the newest record might already be about the same instrument, so the
  // code alone wouldn't prove that a new one came.
  const { id } = await readFirst();
  const position = getPositions({ sorted: false }).find(({ code }) => code === 'MERI100')!;
  const result = await useCloseCfdPosition.execute({ path: { id: position.positionId } });
  expect(result.ok).toBe(true);
  const first = await readFirst();
  expect([first.code, first.id === id]).toEqual(['MERI100', false]);
  show();
  // A function rather than an element, because the first row is replaced when newer records
  // arrive.
  const getFirst = () => screen.getAllByTestId(/cfd-history-closed-position-item/)[0]!;
  // What was there before stays until the newest has come.
  await waitFor(() => expect(getFirst().textContent).toContain('Meridian 100'));
  fireEvent.click(getFirst());
  const parts = await screen.findByTestId('cfd-result-details');
  // Reads the amounts in the order in which they are drawn, with sign and without thousands
  // separators: -£1,234.50 becomes -1234.5. One without a sign is read as it stands.
  const amounts = [...parts.textContent!.matchAll(/([+-]?)£([\d,]+\.\d\d)/g)].map(([, sign, digits]) =>
    Number(`${sign}${digits!.replaceAll(',', '')}`),
  );
  // Profit and loss, the result, the nights, and what they come to.
  expect(amounts).toHaveLength(4);
  expect(amounts[2]).toBeLessThan(0);
  // The result equals the profit or loss because no fee is listed. With 12.30, 12.30 and -0.80 the
  // last would have to be 11.50.
  expect([amounts[1], amounts[3]]).toEqual([amounts[0], round(amounts[1]! + amounts[2]!, 2)]);
});

test('an order that was cancelled stands among the orders', async () => {
  const placed = await useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker: 'MERI100', quantity: 1, targetPrice: 5000 } });
  // The order is recognised by its target price, so no other pending one may have 5000.
  const order = placed.ok && placed.data.account.limitStop.items.find(({ targetPrice }) => targetPrice === 5000);
  if (!order) throw new Error('No order');
  await useCancelCfdPendingOrder.execute({ path: { id: order.orderId } });
  // A page of one record is enough, and it proves the order as well: what was cancelled last has
  // to come first.
  const orders = await useGetCfdHistoryOrders.endpoint.execute({ query: { page: 1, perPage: 1 } });
  expect(orders.ok && orders.data.data[0]).toMatchObject({ code: 'MERI100', quantity: 1, targetPrice: 5000, status: 'CANCELLED' });
});

test('an order that waited for its price says when it was placed, also once it was changed', async () => {
  const body = { quantity: 10, targetPrice: 4 };
  const placed = await useCreateCfdLimitStopQuantityOrder.execute({ body: { ticker: 'COPPER', ...body } });
  const order = placed.ok && placed.data.account.limitStop.items.find(({ targetPrice }) => targetPrice === 4);
  if (!order) throw new Error('No order');
  // Changes just the price, from 4 to 4.1. The order is looked for under the new one from here on.
  await useModifyCfdLimitStopQuantityOrder.execute({ path: { orderId: order.orderId }, body: { ...body, targetPrice: 4.1 } });
  // Lies between the old target of 4 and the new 4.1, so that it is the changed order which gets
  // executed.
  await session.service.control('price', { ticker: 'COPPER', price: 4.05 });
  const orders = await useGetCfdHistoryOrders.endpoint.execute({ query: { page: 1, perPage: 5 } });
  const executed = orders.ok && orders.data.data.find(({ targetPrice }) => targetPrice === 4.1);
  // The creation time must be the one from before the change, not that of the change or the
  // execution.
  expect(executed).toMatchObject({ status: 'EXECUTED', dateCreated: order.created });
});

test('the records from before a move to another dealer are apart, in the currency of then', async () => {
  // With a single element, not.arrayContaining says that this one is missing from the list.
  expect(getTabs(show())).toEqual(expect.not.arrayContaining(['taxes']));
  // The migration is loaded by the screen just shown. Its account id is read from that data below,
  // so it has to be there first.
  await waitFor(() => expect(useGetCfdHistoryDealerMigration.getData({})).toBeTruthy());
  show({ isShowingMigratedAccountData: true, historyType: 'transactions' });
  expect((await screen.findByTestId('total-cfd.history.paid-in')).textContent).toMatch(/€/);
  const { accountId } = useGetCfdHistoryDealerMigration.getData({})!;
  // The same kind is read for both accounts; no id may turn up in the two lists.
  const [before, now] = [await readAll('result', accountId), await readAll('result')];
  expect(before.ids.filter((id) => now.ids.includes(id))).toEqual([]);
  // Interest goes by another account, and says so.
  show({ isShowingMigratedAccountData: true, historyType: 'interest-on-cash' });
  expect(await screen.findByText(translate('cfd.history.of-present-account'))).toBeTruthy();
});

test('a record that can’t be read costs itself alone, and an amount that can’t is no amount', async () => {
  const path = '/rest/reports/transactions';
  const record = { time: '2026-01-05T10:00:00Z', type: 'X', notes: null, transactionId: null, transferContext: null, fee: false };
  // Of three records, the first has a sum that is no number, the second lacks nearly all its
  // fields, and the third is sound. Two rows are expected: the second is dropped without taking
  // its neighbours along.
  const data = [
    { ...record, id: 'a', direction: 'positive', sum: 'much' },
    { id: 'b' },
    { ...record, id: 'c', direction: 'negative', sum: '7.5' },
  ];
  await session.service.control('answer', { path, status: 200, body: { data, positiveSum: 0, negativeSum: '7.50' } });
  const { container } = show({ historyType: 'transactions' });
  await waitFor(() =>
    expect(
      within(container)
        .getAllByTestId('cfd-history-transaction-item')
        .map((row) => row.textContent),
    ).toHaveLength(2),
  );
  const texts = within(container)
    .getAllByTestId('cfd-history-transaction-item')
    .map((row) => row.textContent);
  // The unreadable sum ends in a bare dash. The readable one, sent as 7.5 with a negative
  // direction, gets its sign from that direction.
  expect(texts).toEqual([expect.stringMatching(/-$/), expect.stringMatching(/-£7\.50$/)]);
  await session.service.control('answer', { path });
});

test.each(['positive', 'negative'] as const)('what was taxed of a %s movement adds up', (direction) => {
  const sent = {
    id: direction,
    time: '2026-01-05T10:00:00Z',
    type: 'X',
    notes: null,
    transactionId: null,
    transferContext: null,
    fee: false,
  };
  // 100 less 26 of tax plus 5 of correction makes 79. The figures are sent without a sign in both
  // cases; the direction alone tells them apart.
  const amounts = { sumGross: 100, sumNet: 79, incomeTaxes: 26, incomeTaxesCorrection: 5 };
  const page = { data: [{ ...sent, direction, ...amounts }], positiveSum: 0, negativeSum: 0 };
  // Goes through the schema, so that the details get the item in the form in which the app reads
  // it.
  const item = CfdHistoryTransactionsResponseSchema.parse(page).data[0]!;
  const { container } = renderInApp(<TransactionDetails title="" item={item} sourceUI="test" isShowingMigratedAccountData={false} />);
  // Takes only amounts with a sign. Expected are the header, the gross sum, the tax, the
  // correction and the net sum, all of them turned round for a negative movement: -79, -100, 26,
  // -5, -79.
  const figures = [...container.textContent!.matchAll(/([+-])£(\d+\.\d\d)/g)].map(([, sign, digits]) => Number(`${sign}${digits}`));
  // Before the modals of earlier tests.
  expect(figures.slice(0, 5)).toEqual([79, 100, -26, 5, 79].map((figure) => (direction === 'negative' ? -figure : figure)));
});

test('a part of a result that can’t be read is listed all the same, and one of nothing isn’t', () => {
  const parts = { profitLoss: 10, result: 10, dividends: 0, interest: -1, taxes: NaN, taxesCorrection: undefined, total: 7 };
  renderInApp(<CfdHistoryResultDetails {...parts} />);
  // Before the modals of earlier tests.
  const { textContent } = screen.getAllByTestId('cfd-result-details')[0]!;
  // The text content joins name and value without a space, so the dash right after the name is the
  // value drawn for NaN.
  expect(textContent).toContain(`${translate('cfd.history.taxes')}-`);
  expect(textContent).not.toContain(translate('cfd.result-breakdown.dividend-adjustments.title'));
});

test('a position’s size that can’t be read is no amount on its page either', async () => {
  renderInApp(<></>);
  // Modals of earlier tests may still hold a details box. They are closed and waited for, or the
  // search below could find the old box.
  cfdClosedPositionScreen.closeAllModals();
  await waitFor(() => expect(screen.queryByTestId('cfd-result-details')).toBeNull());
  const answer = await useGetCfdHistoryPositions.endpoint.execute({ query: { page: 1, perPage: 1 } });
  // A real position with its size spoilt: without a quantity, the page has the value to go by, and
  // that is NaN.
  const position = { ...(answer.ok && answer.data.data[0]), quantity: undefined, value: NaN };
  // Opens the page as a pressed row would, without having to get the spoilt record into a list
  // first.
  historyKinds.result.open!(position as never, { title: 'Odd', sourceUI: 'test', isShowingMigratedAccountData: false });
  await screen.findByTestId('cfd-result-details');
  // Searches the whole document, because a modal needn't be inside the container that was
  // rendered.
  expect(document.body.textContent).not.toContain('NaN');
});

test('who is taxed in Germany sees each tax, and what it was on', async () => {
  // Whether there is a taxes tab depends on the customer's dealer and country, so another customer
  // is needed than in the tests before.
  await session.logIn('falk@example.com');
  expect(getTabs(show({ historyType: 'taxes' })).at(-1)).toBe('taxes');
  const { amount, total, ids } = await readAll('taxes');
  expect([ids.length > 5, amount]).toEqual([true, total]);
});

test('after an outage all that is on display is read anew', async () => {
  await session.logIn('falk@example.com');
  const kinds = Object.values(historyKinds).filter((kind) => kind !== historyKinds.position);
  // Hooks in a loop are allowed here because the kinds stay the same, in number and order, on each
  // render.
  const { result } = renderHook(() =>
    kinds.map(({ useRecords, getPayload, useTotals }) => {
      const { data, firstPage } = useRecords(getPayload(undefined, ''));
      // A kind without totals gets an empty array, which is truthy, so that the wait below ends
      // once its records are there.
      const totals = useTotals ? useTotals(firstPage) : [];
      return data && totals;
    }),
  );
  await waitFor(() => expect(result.current.every(Boolean)).toBe(true));
  // Put in place after the first loading has ended, so that just the requests made anew are
  // counted.
  const requests = jest.spyOn(globalThis, 'fetch');
  act(() => noteMovedMoney({ isUnheard: true }));
  const paths = [
    'v2/positions',
    'orders',
    'v2/dividends',
    'transactions',
    'overnight-holding-fee',
    'interest/v2',
    'taxes',
    'taxes/total-amount',
  ];
  await waitFor(() => {
    const read = requests.mock.calls.map(([url]) => String(url).split('?')[0]!);
    // Leaves the paths that haven't been asked for yet, so a failure names them. The query is cut
    // off before, and with endsWith a request for taxes/total-amount doesn't pass for one for
    // taxes.
    expect(paths.filter((path) => !read.some((url) => url.endsWith(`/reports/${path}`)))).toEqual([]);
  });
  requests.mockRestore();
});

/**
 * A plain deposit of 5, from which the cases below differ in the fields they list.
 */
const transaction = { type: 'DEPOSIT', notes: null, transferContext: null, fee: false, sum: 5 };
const transfer = { accountId: 1, tradingType: 'ISA' };
// The sign of the sum decides between deposit and withdrawal, with the net sum in its place where
// there is none. The direction counts only if the sum is NaN: 0 with a negative direction is still
// a deposit. A transfer goes before both. Types are matched by exact case, so dividend in small
// letters is no dividend. Notes describe a fee or a cancelled withdrawal, but not a recurring
// deposit.
test.each([
  [{}, 'Deposit', undefined],
  [{ sum: -5 }, 'Withdrawal', undefined],
  [{ sum: undefined, sumNet: -5 }, 'Withdrawal', undefined],
  [{ sum: 0, direction: 'negative' }, 'Deposit', undefined],
  [{ sum: NaN, direction: 'positive' }, 'Deposit', undefined],
  [{ sum: NaN, direction: 'negative' }, 'Withdrawal', undefined],
  [{ transferContext: transfer }, 'Transfer', 'From Stocks ISA'],
  [{ transferContext: transfer, sum: -5 }, 'Transfer', 'To Stocks ISA'],
  [{ transferContext: { ...transfer, tradingType: 'UNKNOWN' } }, 'Transfer', undefined],
  [{ type: 'DIVIDEND' }, 'Dividend adjustment', undefined],
  [{ type: 'dividend' }, 'Deposit', undefined],
  [{ type: 'WITHDRAWAL', notes: 'Withdrawal cancelled' }, 'Withdrawal', 'Withdrawal cancelled'],
  [{ type: 'recurring', notes: 'Thanks' }, 'Deposit', 'Recurring deposit'],
  [{ fee: true, sum: -5, notes: 'For data' }, 'Withdrawal', 'For data'],
  [{ fee: true, sum: -5 }, 'Withdrawal', 'Fee'],
])('names the transaction %j', (fields, title, description) => {
  // The cast is needed because the cases hold only some of a transaction's fields, and values its
  // type may not allow.
  const record = { ...transaction, ...fields } as unknown as CfdHistoryTransaction;
  expect([translate([getTransferTypeKey(record)]), getCfdHistoryTransactionDescription(record, translate)]).toEqual([title, description]);
});
