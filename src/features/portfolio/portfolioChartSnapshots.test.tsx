/*
 * Follows the value chart of an account from its requests to what the hook returns. The tests
 * change the cash, the interval or the account, and then look at two sides: the bodies and
 * addresses sent through fetch, which show what the service was told, and the hook's result, which
 * shows what is on display. Cash and failing answers are put back at the end, as stores and
 * service outlast a single test.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { Cash } from '@/core/schemas/accountSummaries';
import type { PerformanceChartInterval } from '@/core/schemas/performanceChart';
import { disconnectWebSocket } from '@/core/socket/connection';
import { getAccountCash, useCashStore } from '@/store/account/cash';
import { setUpSession } from '@/store/testing';
import {
  prefetchEquityPortfolioChartSnapshots,
  useEquityPortfolioChartEndpointResult,
  useGetCryptoPortfolioChartSnapshots,
  useGetEquityPortfolioChartSnapshots,
} from './portfolioChartSnapshots';

const session = setUpSession();
afterEach(() => jest.restoreAllMocks());

test("the day's chart shows what was fetched ahead, and its rate of return follows the account", async () => {
  // Else the account's own news comes between the test's.
  disconnectWebSocket();
  const cash = getAccountCash()!;
  // Without cash the request made ahead tells the service null, so the snapshots come without a
  // rate for the present.
  useCashStore.setState({ cash: undefined });
  await prefetchEquityPortfolioChartSnapshots('LAST_DAY');
  const asked = jest.spyOn(globalThis, 'fetch');
  // The present that each chart request carried, in the order of asking; the last one is the
  // newest.
  const getTold = () =>
    asked.mock.calls
      .filter(([url]) => String(url).includes('value-chart'))
      .map(([, options]) => (JSON.parse(String(options?.body)) as { livePointData: Cash }).livePointData);
  const { result, unmount } = renderHook(() => useEquityPortfolioChartEndpointResult('LAST_DAY'));
  expect(result.current.data?.snapshots.length).toBeGreaterThan(0);
  expect(result.current).toMatchObject({ data: { liveDataPointMWRR: null }, isLiveRateComing: true });

  // The service was told null and now there is cash, which makes the hook ask again with it.
  act(() => useCashStore.setState({ cash }));
  await waitFor(() => expect(result.current.isLiveRateComing).toBe(false));
  const rate = result.current.data!.liveDataPointMWRR!;
  expect(getTold().at(-1)).toEqual(cash);

  // The account loses a tenth of its total while netDeposit stays, so the comparison of deposits
  // can't be what leads to the new request.
  const fallen = { ...cash, ppl: cash.ppl - cash.total / 10, total: cash.total * 0.9 };
  act(() => useCashStore.setState({ cash: fallen }));
  // At each quarter of an hour it is told once more.
  await waitFor(() => expect(getTold().at(-1)).toEqual(fallen));
  // To one decimal means a difference below 0.05, enough to tell a rate that fell by 0.1 from one
  // that stayed.
  await waitFor(() => expect(result.current.data?.liveDataPointMWRR).toBeCloseTo(rate - 0.1, 1));

  // Only the deposit differs from the cash at the start.
  const paidIn = { ...cash, netDeposit: (cash.netDeposit ?? 0) + 100 };
  act(() => useCashStore.setState({ cash: paidIn }));
  await waitFor(() => expect(getTold().at(-1)).toEqual(paidIn));
  act(() => useCashStore.setState({ cash }));
  asked.mockRestore();
  unmount();
});

test('what is known of an interval stays when nothing newer can be had, and is no answer for another one', async () => {
  // Must succeed before the path is made to fail, as it supplies the data that has to survive.
  await prefetchEquityPortfolioChartSnapshots('LAST_WEEK');
  const path = '/rest/v2/portfolio/value-chart';
  await session.service.control('answer', { path, status: 500 });
  const { result, rerender, unmount } = renderHook(({ period }) => useEquityPortfolioChartEndpointResult(period), {
    initialProps: { period: 'LAST_WEEK' as PerformanceChartInterval },
  });
  const week = result.current.data;
  expect(week?.snapshots.length).toBeGreaterThan(0);
  await act(() => result.current.refresh());
  expect(result.current.error).not.toBeNull();
  // The error stands beside the old data and doesn't replace it.
  expect(result.current.data).toEqual(week);
  // The hook keeps the last snapshots while others load, but once LAST_YEAR has failed, those of
  // the week mustn't pass for its own.
  rerender({ period: 'LAST_YEAR' });
  await waitFor(() => expect(result.current).toMatchObject({ data: null, error: { statusCode: 500 } }));
  await session.service.control('answer', { path });
  unmount();
});

test('the last snapshot agrees with the account as it is', async () => {
  const answer = await useGetEquityPortfolioChartSnapshots.execute({
    query: { period: 'LAST_DAY' },
    body: { livePointData: getAccountCash() ?? null },
  });
  const last = answer.ok ? answer.data.snapshots.at(-1) : undefined;
  // Missing cash can't slip through: with a total of 0 the limit is 0 too, and nothing is less
  // than that.
  const { total = 0, result = 0, ppl = 0 } = getAccountCash() ?? {};
  // A quarter of an hour moves it by less than a hundredth.
  expect(Math.abs((last?.totalValue ?? 0) - total)).toBeLessThan(total / 100);
  // The snapshot's result is held against the account's result and ppl together.
  expect(Math.abs((last?.result ?? 0) - result - ppl)).toBeLessThan(total / 100);
});

// No path means a kind of account without a chart.
test.each([
  ['bruno@example.com', undefined],
  ['cleo@example.com', '/rest/crypto/v2/portfolio/value-chart'],
])('%s: the chart of the kind of account, or none', async (email, path) => {
  await act(() => session.logIn(email));
  const asked = jest.spyOn(globalThis, 'fetch');
  const { result, unmount } = renderHook(() => useEquityPortfolioChartEndpointResult('LAST_WEEK'));
  await waitFor(() =>
    expect(result.current.enabled ? !!result.current.data?.snapshots.length : 'asks nobody').toBe(path ? true : 'asks nobody'),
  );
  const charts = asked.mock.calls.map(([url]) => String(url)).filter((url) => url.includes('value-chart'));
  // Without a path any chart request at all makes this false, and an empty list passes. With one,
  // each request must have gone to that path.
  expect(charts.every((url) => path && url.includes(path))).toBe(true);
  // This interval wasn't asked for here, so nothing may be known of it.
  expect(useGetCryptoPortfolioChartSnapshots.getData({ query: { period: 'ALL' }, body: { livePointData: null } })).toBeNull();
  asked.mockRestore();
  unmount();
});
