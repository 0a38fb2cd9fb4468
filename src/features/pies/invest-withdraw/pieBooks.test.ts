/*
 * Plays withdrawals, a rebalance and a plan through the session's service and compares what
 * previews and reviews promised with what the account and the pie hold afterwards. Orders finish
 * some time after they are sent, so the tests that send them wait for the pie to be free before
 * they read any result. One session and one initial fetch serve all the tests, and expectations
 * are taken from freshly requested data or from the store that such a fetch has filled.
 */
import { waitFor } from '@testing-library/react';
import { addYears, getToday } from '@/core/util/calendarDate';
import { fetchAccountTradingData } from '@/store/account/accountTradingData';
import { getEquityInvestPotFreeFunds } from '@/store/account/cash';
import { setUpSession } from '@/store/testing';
import { setUpPlan } from '../auto-invest/setUpPlan';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { extractIsPieActionInProgress } from '../pieFacts';
import {
  useExecutePieWithdraw,
  useGetPieActionReview,
  useGetPieRebalanceSnapshot,
  useGetPieWithdrawOrders,
  useRebalancePie,
} from '../pieOrderEndpoints';
import { useSetUpPieAutoInvest } from '../piePlanEndpoints';
import { getPie, getPieRecurringPayment } from '../pieStore';
import { pies } from '../registerPies';
import { generatePieActionReviewData } from '../review/generatePieActionReviewData';
import { sendPieAction } from '../sendPieAction';

const session = setUpSession({ features: [pies] });
/**
 * The withdrawals and the rebalance work on the first pie and the plan on the second, so a plan
 * never meets a pie that is busy with orders.
 */
const [HOME, SOMEDAY] = [1012, 1013];

beforeAll(() => fetchAllPies(true));

/**
 * The fetch stands inside the callback because `waitFor` repeats the whole of it until the
 * expectation holds: each try asks for the pie again instead of rereading the same stored state.
 */
const waitUntilFree = (pieId: number) =>
  waitFor(async () => {
    await fetchPie(pieId, true);
    expect(extractIsPieActionInProgress(getPie(pieId))).toBe(false);
  });

/**
 * Fetches first, since the store would otherwise still give the sum from before an order.
 */
const readFree = async () => {
  await fetchAccountTradingData();
  return getEquityInvestPotFreeFunds()!;
};

test('a few pence more than the pie’s cash are sold for, and not left out unsaid', async () => {
  const query = { distributionType: 'SELF_BALANCING', amount: 43 } as const;
  const preview = await useGetPieWithdrawOrders.execute({ path: { pieId: HOME }, query });
  // 43 is asked for: the cash pays 42.5 and a single sell brings the other 0.5, however small that
  // order is.
  expect(preview).toMatchObject({ ok: true, data: { usedBucketCash: 42.5, sells: [{ change: 0.5 }] } });
});

test('what the review of a withdrawal says arrives in the account', async () => {
  const path = { pieId: HOME };
  const query = { distributionType: 'SELF_BALANCING', amount: 100.01 } as const;
  const preview = await useGetPieWithdrawOrders.execute({ path, query });
  if (!preview.ok) throw new Error('No preview');
  const { usedBucketCash, sells } = preview.data;
  // The same orders are reviewed and then executed, so the two totals compared below speak of one
  // set of sells.
  const orders = sells.map(({ ticker, change }) => ({ ticker, change, allShares: false }));
  const review = await useGetPieActionReview.execute({ body: generatePieActionReviewData([], { sells: orders }) });
  if (!review.ok) throw new Error('No review');
  const before = await readFree();
  await useExecutePieWithdraw.execute({ path, query, body: { all: false, amount: query.amount, orders } });
  await waitUntilFree(HOME);
  // The account gains the cash plus the review's total, which needn't equal the sells' face value;
  // the next line checks separately that cash and sells add up to the amount asked for.
  expect((await readFree()) - before).toBeCloseTo(usedBucketCash + review.data.total, 2);
  expect(usedBucketCash + sells.reduce((sum, { change }) => sum + change, 0)).toBeCloseTo(query.amount, 2);
});

test('no more shares are sold than there are, though their price falls on the way', async () => {
  const find = () => getPie(HOME)?.instruments.find(({ ticker }) => ticker === 'HLCN_EQ');
  const { result, ownedQuantity } = find()!;
  // The order is for the holding's whole present value, but as a sum of money, with `allShares`
  // false.
  const change = result.priceAvgValue;
  await useExecutePieWithdraw.execute({
    path: { pieId: HOME },
    query: { distributionType: 'CUSTOM' },
    body: { all: false, amount: getPie(HOME)!.result.cash + change, orders: [{ ticker: 'HLCN_EQ', change, allShares: false }] },
  });
  // `change / ownedQuantity` is the present price, and it drops by a fifth while the order is
  // under way. Ten shares worth 100 would then fetch 8 each, so raising 100 would take 12.5
  // shares, more than there are.
  await session.service.control('price', { ticker: 'HLCN_EQ', price: (change / ownedQuantity) * 0.8 });
  await waitUntilFree(HOME);
  expect(find()).toBeUndefined();
  expect(getPie(HOME)?.result.cash).toBe(0);
});

test('the orders of one rebalance are executed once', async () => {
  const path = { pieId: HOME };
  const snapshot = await useGetPieRebalanceSnapshot.execute({ path });
  if (!snapshot.ok) throw new Error('No orders');
  // The snapshot's id is fixed here, so every call sends the same rebalance, and the mock counts
  // how many get through.
  const execute = jest.fn(() => useRebalancePie.execute({ path: { ...path, snapshotId: snapshot.data.id } }));
  const send = async () => (await sendPieAction({ pieId: HOME, type: 'REBALANCE' }, () => true, execute))?.ok;
  // The second call starts before the first has finished and gets no result at all, hence
  // `undefined` rather than `false`.
  expect(await Promise.all([send(), send()])).toEqual([true, undefined]);
  // Nor does anything follow while they run.
  expect(await send()).toBe(false);
  expect(execute).toHaveBeenCalledTimes(1);
  await waitUntilFree(HOME);
  // Called directly, past `sendPieAction`, so it is the service itself that refuses a snapshot
  // already used.
  expect(await execute()).toMatchObject({ ok: false, error: { statusCode: 404 } });
  // One of its instruments can't be traded: the others are as near to their targets as they get.
  expect(await useGetPieRebalanceSnapshot.execute({ path })).toMatchObject({ ok: true, data: { sells: [], buys: [] } });
});

test('a plan that is confirmed again takes what was chosen since', async () => {
  const set = (amount: number) =>
    setUpPlan(SOMEDAY, {
      endDate: addYears(getToday(), 5),
      autoInvestDistributionType: 'BY_TARGETS',
      goal: 1000,
      initialInvestment: 100,
      recurringPayment: { amount, paymentPeriodicity: 'MONTH', executionDayOfMonth: 28 },
    });
  // Who went back while it was sent, and confirms again, gets no second one.
  let plans = 0;
  // Counts the requests that really go out; the returned function ends the counting before the
  // loop below sends more.
  const stopCounting = useSetUpPieAutoInvest.onWillExecute(() => void plans++);
  expect(await Promise.all([set(200), set(300)])).toEqual([true, true]);
  stopCounting();
  // Both calls succeed with one request between them, and the plan carries the later 300, not the
  // 200 that came first.
  expect([plans, getPieRecurringPayment(SOMEDAY)?.amount]).toEqual([1, 300]);
  // Goes up, down, and then to the amount it already has, which must succeed as well.
  for (const amount of [500, 50, 50]) {
    expect(await set(amount)).toBe(true);
    expect(getPieRecurringPayment(SOMEDAY)?.amount).toBe(amount);
  }
});
