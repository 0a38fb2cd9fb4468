/*
 * Runs the pies feature against a controllable service and checks what the store holds after each
 * step. Most of the tests are about timing: an answer that comes late, fails or is lost must
 * neither undo a newer change nor leave a pie busy. They delay or refuse requests by the start of
 * their path, act meanwhile, and lift the delay or refusal again. The store is read through its
 * plain getters, and hooks are called through `execute`, so only one test has to render anything.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { connectWebSocket, disconnectWebSocket, getWebSocketStatus } from '@/core/socket/connection';
import { equityPortfolioWsClient, getEquityPortfolioWsPieDetailsId } from '@/core/socket/portfolioRooms';
import { delay } from '@/core/util/time';
import { noteMovedMoney } from '@/store/account/movedMoney';
import { setUpSession } from '@/store/testing';
import { fetchAllPies, fetchPie } from './fetchPies';
import { useHadPies } from './hasPiesCache';
import { useGetInstitutionalPie, useGetInstitutionalPieGroup } from './institutionalPieEndpoints';
import { cancelPieAction, isOrderRefused, useCancelPieActionOrder, useGetPieActionOrders } from './pieActionEndpoints';
import { usePersonalisePie, useUpdatePieDividendCashAction, useUpdatePieSlices } from './pieEndpoints';
import { calculatePieTotalValue, extractIsPieActionInProgress } from './pieFacts';
import { useExecutePieInvest, useGetPieInvestOrders } from './pieOrderEndpoints';
import {
  NotModifiedPieAutoInvestErrorCode,
  usePausePieAutoInvest,
  useResumePieAutoInvest,
  useSetUpPieAutoInvest,
  useUpdatePieAutoInvest,
} from './piePlanEndpoints';
import { selectAnnualReturnRates } from './piesSlice';
import {
  PiesActions,
  getAllPies,
  getAllPiesSorted,
  getIsPieAutoInvestActive,
  getPie,
  getPieName,
  resetPiesStore,
  useUpdateShouldHavePies,
} from './pieStore';
import { pies } from './registerPies';

const session = setUpSession({ features: [pies] });
const [GROWTH, HOME, SOMEDAY] = [1011, 1012, 1013];
const path = { pieId: SOMEDAY };
/**
 * Called without a status to lift a refusal again: the same requests succeed after that.
 */
const answer = (start: string, status?: number) => session.service.control('answer', { path: start, status, body: { code: 'Refused' } });

beforeEach(() => fetchAllPies(true));

test('the account’s pies are known by name, with what their instruments have returned', async () => {
  expect(getAllPiesSorted().map(({ settings }) => settings.name)).toEqual(['Home team', 'Someday', 'Steady growth']);
  await waitFor(() => expect(getReduxState(selectAnnualReturnRates).WRLD_EQ).toBeGreaterThan(0));
  // Without `true` even an unknown pie gives ok, and only the forced call finds out that it
  // doesn't exist.
  expect(await fetchPie(99)).toMatchObject({ ok: true });
  expect(await fetchPie(99, true)).toMatchObject({ ok: false, error: { type: 'PieNotFound' } });
});

test('money put into a pie is bought for as the preview said, and the pie is free again by itself', async () => {
  const leave = equityPortfolioWsClient.joinRoom([getEquityPortfolioWsPieDetailsId(SOMEDAY)]);
  const query = { distributionType: 'BY_TARGETS' } as const;
  const orders = await useGetPieInvestOrders.execute({ path, query: { ...query, amount: 90 } });
  if (!orders.ok) throw new Error('No preview');
  // Kept to compare by identity at the end: investing in one pie must not replace the instruments
  // of another.
  const other = getPie(HOME);
  // Sends the previewed buys unchanged, which is what lets the invested values be compared with
  // them below.
  await useExecutePieInvest.execute({ path, query, body: { amount: 90, orders: orders.data.buys } });
  expect(extractIsPieActionInProgress(getPie(SOMEDAY))).toBe(true);
  await waitFor(() => expect(getPie(SOMEDAY)?.action).toMatchObject({ type: 'INVEST', status: 'DONE' }));
  await waitFor(() => expect(getPie(SOMEDAY)?.result.priceAvgInvestedValue).toBe(90));
  const { instruments, result } = getPie(SOMEDAY)!;
  // Compares in order, so the buys have to come in the order of the pie's instruments. It also
  // needs a pie in which nothing was invested before.
  expect(instruments.map((slice) => slice.result.priceAvgInvestedValue)).toEqual(orders.data.buys.map(({ change }) => change));
  // With 0 digits the two sums may differ by less than 0.5, which leaves room for rounding in each
  // slice.
  expect(calculatePieTotalValue({ result })).toBeCloseTo(instruments.reduce((sum, slice) => sum + slice.result.priceAvgValue, 0));
  expect(getPie(HOME)?.instruments).toBe(other?.instruments);
  leave();
});

test('without an answer the pie tells what became of the order, which can still be stopped', async () => {
  // The room tells of the order while the pie is being read.
  await waitFor(() => expect(getWebSocketStatus()).toBe('connected'));
  const body = { amount: 13.13, orders: [{ ticker: 'MWOPR_EQ', change: 13.13 }] };
  // The request ends in a 504 although the order exists. Its result therefore has no action id,
  // and the pie has to be fetched to find it.
  const result = await useExecutePieInvest.execute({ path, query: { distributionType: 'CUSTOM' }, body });
  expect(result).toMatchObject({ ok: false, error: { statusCode: 504 } });
  await fetchPie(SOMEDAY, true);
  const actionId = getPie(SOMEDAY)?.action?.id ?? 0;
  expect(extractIsPieActionInProgress(getPie(SOMEDAY))).toBe(true);
  const orders = await useGetPieActionOrders.execute({ path: { ...path, actionId } });
  // A failed request makes this `false`, which doesn't match the list, so the test fails here.
  expect(orders.ok && Object.values(orders.data.ordersById)).toMatchObject([{ ticker: 'MWOPR_EQ', status: 'WAITING', value: 13.13 }]);
  await cancelPieAction.execute({ path: { ...path, actionId } });
  // Cancelling the whole action clears it at once and leaves the 13.13 in the pie's own cash.
  expect(getPie(SOMEDAY)).toMatchObject({ action: null, result: { cash: 13.13 } });
});

test('a pie whose order was filled before its answer came is free', async () => {
  const fund = `/rest/autoinvest/buckets/${SOMEDAY}/fund`;
  // Holds the answer back for 1.5 seconds, so that the order can be filled first. The late answer
  // must not mark the pie as busy again.
  await session.service.control('delay', { path: fund, ms: 1500 });
  const body = { amount: 20, orders: [{ ticker: 'MWOPR_EQ', change: 20 }] };
  await useExecutePieInvest.execute({ path, query: { distributionType: 'CUSTOM' }, body });
  await session.service.control('delay', { path: fund, ms: 0 });
  await waitFor(() => expect(getPie(SOMEDAY)?.action?.status).toBe('DONE'));
});

test('a pie whose last order was cancelled is free, however late the answer comes', async () => {
  const body = { amount: 20, orders: [{ ticker: 'MWOPR_EQ', change: 20 }] };
  const action = await useExecutePieInvest.execute({ path, query: { distributionType: 'CUSTOM' }, body });
  const ofAction = { ...path, actionId: action.ok ? action.data.id : 0 };
  const orders = await useGetPieActionOrders.execute({ path: ofAction });
  // Object keys are texts, while the path takes a number. The action has a single order, so the
  // first key is the one.
  const orderId = Number(Object.keys(orders.ok ? orders.data.ordersById : {})[0]);
  const start = `/rest/autoinvest/v1/pies/${SOMEDAY}/actions`;
  // Delays only what starts with the actions' path, so the cancellation is answered after the news
  // of it can have arrived.
  await session.service.control('delay', { path: start, ms: 1500 });
  expect(await useCancelPieActionOrder.execute({ path: { ...ofAction, orderId } })).toMatchObject({ ok: true });
  await session.service.control('delay', { path: start, ms: 0 });
  await waitFor(() => expect(getPie(SOMEDAY)?.action?.status).toBe('DONE'));
  // Only whoever hasn't cancelled it themselves is told so.
  const after = await useGetPieActionOrders.execute({ path: ofAction }, { staleAfterMs: 0 });
  // `undefined` stands for a failed request, and the comparison below then fails instead of
  // throwing.
  const order = after.ok ? after.data!.ordersById[orderId]! : undefined;
  expect([order?.status, order && isOrderRefused(ofAction.actionId, order)]).toEqual(['CANCELLED', false]);
});

// With 500 the single pie can't be read, so the pie has to become free by another way than that
// request.
test.each([undefined, 500])('an action that ended while nobody could tell leaves its pie free (answer %s)', async (status) => {
  const single = '/rest/autoinvest/v1/bucket-results';
  await answer(single, status);
  const body = { amount: 30, orders: [{ ticker: 'MWOPR_EQ', change: 30 }] };
  await useExecutePieInvest.execute({ path, query: { distributionType: 'CUSTOM' }, body });
  disconnectWebSocket();
  await delay(1500);
  // The order had time to end, but with the socket closed the store hasn't heard of it and still
  // shows the action as running.
  expect(extractIsPieActionInProgress(getPie(SOMEDAY))).toBe(true);
  connectWebSocket();
  await waitFor(() => expect(getPie(SOMEDAY)?.action?.status).toBe('DONE'));
  await answer(single);
});

test('after a lost connection a pie shows what another device has changed meanwhile, whatever page is open', async () => {
  // Uses the bare endpoint, so the service has the new name while the store keeps the old one, as
  // if another device had sent it.
  await usePersonalisePie.endpoint.execute({ path, body: { name: 'Some other day' } });
  noteMovedMoney({ isUnheard: true });
  await waitFor(() => expect(getPieName(SOMEDAY)).toBe('Some other day'));
  // Puts the name back, since later tests expect it.
  await usePersonalisePie.execute({ path, body: { name: 'Someday' } });
});

test('an answer that was asked for before a pie was made doesn’t take it away', async () => {
  await session.service.control('delay', { path: '/rest/autoinvest/bucket-results', ms: 400 });
  const fetching = fetchAllPies(true);
  // After 100 of the 400 ms the request is out but unanswered. The pie made now has a higher
  // change number than the one noted when asking, so `setAllPies` keeps it although the answer
  // lacks it.
  await delay(100);
  PiesActions.setPie({ ...getPie(SOMEDAY)!, id: 2000 });
  await fetching;
  expect(getPie(2000)).toBeTruthy();
  await session.service.control('delay', { path: '/rest/autoinvest/bucket-results', ms: 0 });
  // The next answer knows better.
  await fetchAllPies(true);
  // This request was made after the change, so its answer counts and the pie it doesn't list goes.
  expect(getPie(2000)).toBeUndefined();
});

test('an answer that was asked for before a pie changed doesn’t take the change back', async () => {
  const aPie = `/rest/autoinvest/v1/bucket-results/${SOMEDAY}`;
  await session.service.control('delay', { path: aPie, ms: 400 });
  const fetching = fetchPie(SOMEDAY, true);
  await delay(100);
  // Changes the store alone. That is why a later fetch, asked for after this change, brings the
  // old name back.
  PiesActions.updatePie(SOMEDAY, (pie) => void (pie.settings.name = 'Changed since'));
  await fetching;
  expect(getPieName(SOMEDAY)).toBe('Changed since');
  await session.service.control('delay', { path: aPie, ms: 0 });
  await fetchPie(SOMEDAY, true);
  expect(getPieName(SOMEDAY)).toBe('Someday');
});

test('an account whose pies haven’t come yet still makes room for them', async () => {
  const { result } = renderHook(() => {
    useUpdateShouldHavePies();
    return useHadPies();
  });
  expect(result.current).toBe(true);
  // Resetting also clears `hasFetchedAllPies`, so the empty store isn't taken to mean an account
  // without pies, and the remembered answer stays.
  act(resetPiesStore);
  expect(result.current).toBe(true);
  await act(() => fetchAllPies(true));
  // Here all pies have been fetched, so an empty store does mean that there are none. Each removal
  // makes a new map, so the list being walked through doesn't change.
  act(() => getAllPies().forEach(({ id }) => PiesActions.removePie(id)));
  await waitFor(() => expect(result.current).toBe(false));
});

test('a refused change is taken back, and one that changes nothing isn’t sent', async () => {
  await answer('/rest/autoinvest/buckets/', 400);
  // Not awaited yet: the next line needs the new value to be in the store before the refusal
  // comes.
  const changing = useUpdatePieDividendCashAction.execute({ path, body: { dividendCashAction: 'TO_ACCOUNT_CASH' } });
  expect(getPie(SOMEDAY)?.settings.dividendCashAction).toBe('TO_ACCOUNT_CASH');
  expect((await changing).ok).toBe(false);
  expect(getPie(SOMEDAY)?.settings.dividendCashAction).toBe('REINVEST');
  // Requests to this path are still refused with 400, so an ok shows that none was sent. The
  // spaces around the name don't count as a change.
  expect(await usePersonalisePie.execute({ path, body: { name: ' Someday ' } })).toMatchObject({ ok: true, data: { id: SOMEDAY } });
  await answer('/rest/autoinvest/buckets/');
  await usePersonalisePie.execute({ path, body: { name: 'One day' } });
  expect(getPieName(SOMEDAY)).toBe('One day');
});

test('targets make up the whole pie, to the ten-thousandth', async () => {
  const save = (instrumentShares: Record<string, number>) =>
    useUpdatePieSlices.execute({ path: { pieId: GROWTH }, body: { instrumentShares } });
  // Three times 0.3333 is 0.9999, one ten-thousandth short. With 0.3334 for one of them the sum is
  // 1.
  expect((await save({ WRLD_EQ: 0.3333, GILT_EQ: 0.3333, ALDR_EQ: 0.3333 })).ok).toBe(false);
  expect((await save({ WRLD_EQ: 0.3334, GILT_EQ: 0.3333, ALDR_EQ: 0.3333 })).ok).toBe(true);
  // What left it stays until it is sold.
  expect(getPie(GROWTH)?.instruments.filter(({ expectedShare }) => expectedShare === 0)).toHaveLength(2);
});

test('a plan is sent only when it changes, rests as soon as the customer says so, and is seen to go on though the answer is lost', async () => {
  const recurringPayment = { amount: 50, paymentPeriodicity: 'WEEK', executionDayOfWeek: 'FRIDAY' } as const;
  const plan = { endDate: '2036-05-01', autoInvestDistributionType: 'BY_TARGETS', recurringPayment } as const;
  const home = { pieId: HOME };
  await useSetUpPieAutoInvest.execute({ path: home, body: { ...plan, goal: 9000, initialInvestment: 0 } });
  expect(getPie(HOME)?.settings).toMatchObject({
    endDate: '2036-05-01',
    goal: 9000,
    recurringPayment: { active: true, paymentMethodId: null },
  });
  // `plan` leaves out the goal and the first deposit that were set above, and still counts as
  // unchanged: a field that isn't sent is no change.
  const unchanged = await useUpdatePieAutoInvest.execute({ path: home, body: plan });
  expect(unchanged).toMatchObject({ ok: false, error: { statusCode: 304, info: { code: NotModifiedPieAutoInvestErrorCode } } });
  expect(await useUpdatePieAutoInvest.execute({ path: home, body: { ...plan, endDate: '2036-05-02' } })).toMatchObject({ ok: true });

  await answer('/rest/autoinvest/buckets/', 400);
  const pausing = usePausePieAutoInvest.execute({ path: home });
  // Read before the answer is awaited, so the plan rests at once. The refusal then makes it active
  // again.
  expect(getIsPieAutoInvestActive(HOME)).toBe(false);
  await pausing;
  expect(getIsPieAutoInvestActive(HOME)).toBe(true);
  await answer('/rest/autoinvest/buckets/');
  await usePausePieAutoInvest.execute({ path: home });
  expect(getIsPieAutoInvestActive(HOME)).toBe(false);
  // Taken before the spy is in place. Otherwise the mock would call itself without end.
  const { fetch } = globalThis;
  const losing = jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const answered = await fetch(input, init);
    // Throws only after the request has gone through, so the service has resumed the plan and just
    // the answer is lost. Resuming must still report ok.
    if (String(input).endsWith('/unpause')) throw new TypeError('Network request failed');
    return answered;
  });
  expect(await useResumePieAutoInvest.execute({ path: home })).toMatchObject({ ok: true });
  expect(getIsPieAutoInvestActive(HOME)).toBe(true);
  losing.mockRestore();
});

test('ready-made pies come with all of their variants, and only to accounts that may hold them', async () => {
  const path = { groupId: 1 };
  const group = await useGetInstitutionalPieGroup.execute({ path, query: {} });
  if (!group.ok) throw new Error('No group');
  // Nothing is awaited here, so each variant has to be there already, put there by loading its
  // group.
  const getVariant = (pieId: number) => useGetInstitutionalPie.getData({ path: { pieId }, query: { currencyCode: 'GBP' } });
  expect(group.data.pieVariants.map(({ id }) => getVariant(id))).toEqual(group.data.pieVariants);
  expect(getVariant(group.data.defaultPieId)?.name).toBe('balanced');
  await session.logIn('bruno@example.com');
  // The same request as before, now for another account: the group loaded for the first one must
  // not be given out again.
  const refused = await useGetInstitutionalPieGroup.execute({ path, query: {} });
  expect(refused).toMatchObject({ ok: false, error: { statusCode: 403, info: { code: 'NotEligibleForInstitutionalPies' } } });
});
