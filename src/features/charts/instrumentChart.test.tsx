/*
 * Tests the charts by what they send to their embedded page and by what they show. Most render a
 * chart, find its iframe with findPage, record the calls posted to it and answer through say as
 * the page would. The others call the preferences, selectors or feed functions directly. Tests
 * that mount an iframe unmount it at their end, because findPage takes the first one in the
 * document.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { Time } from '@/core/util/time';
import type { ChartPeriod } from '@/features/instruments/candles';
import { getInstrumentsGroupInitialState, instrumentsSlice } from '@/features/instruments/instrumentsSlice';
import { instruments } from '@/features/instruments/registerInstruments';
import { runReturnSteps } from '@/store/session/sessionSteps';
import { renderInApp, setUpSession } from '@/store/testing';
import { mapCandleToTradingViewBar, onCandlesRequested, selectOhlcCandlesByPeriod } from './advanced/advancedChartFeed';
import { useGetAdvancedChartLayout, useGetAdvancedChartTabs, useUpdateAdvancedChartTabs } from './advancedChartTabs';
import { HomeAdvancedModeChartsContainer } from './HomeAdvancedModeChartsContainer';
import { ContextMenuTradeButtons } from './instrumentContextMenu';
import { InstrumentLightweightChartContainer } from './InstrumentLightweightChartContainer';
import {
  LightweightChartContextProvider,
  getLightweightChartState,
  setLightweightChartInterval,
  setLightweightChartPeriod,
  setLightweightChartType,
  updatePrefs,
  useLightweightChartSelection,
} from './lightweightChartPreferences';
import { PerformanceChart } from './PerformanceChart';
import { charts } from './registerCharts';

const session = setUpSession({ features: [instruments, charts] });

/**
 * A loose shape for what is posted: setData carries candles and update a candle, so which field is
 * there depends on the name.
 */
type Call = { name: string; argument: { candles: { close: number }[]; candle: { close: number } } };

/** Listens at the door of the page, and speaks for it. */
async function findPage(): Promise<{ calls: Call[]; say: (message: object) => void }> {
  // While there is no iframe, reading contentWindow of null throws, and waitFor tries again.
  const frame = await waitFor(() => document.querySelector('iframe')!.contentWindow!);
  const calls: Call[] = [];
  // Messages are recorded instead of posted. Tests empty the list with length = 0, as the spy goes
  // on filling this same array.
  jest.spyOn(frame, 'postMessage').mockImplementation((message: unknown) => void calls.push(message as Call));
  return {
    calls,
    // A frame with an opaque origin, such as a sandboxed one, reports its origin as the string
    // 'null'. The data travels as JSON text.
    say: (message) => window.dispatchEvent(new MessageEvent('message', { source: frame, origin: 'null', data: JSON.stringify(message) })),
  };
}

test('a chart draws its candles once its page is there, then only what a quote changes, and all of it after a restart', async () => {
  const ticker = 'ALDR_EQ';
  const { unmount } = renderInApp(
    <LightweightChartContextProvider ticker={ticker}>
      <InstrumentLightweightChartContainer ticker={ticker} />
    </LightweightChartContextProvider>,
  );
  const { calls, say } = await findPage();
  const names = () => calls.map(({ name }) => name);
  say({ type: 'loaded' });
  // Quotes that have come since follow.
  await waitFor(() => expect(names().slice(0, 2)).toEqual(['configure', 'setData']));
  await waitFor(() => expect(calls[1]!.argument.candles.at(-1)?.close).toBeGreaterThan(0));
  // Until the candles can be seen, a placeholder stands there.
  expect(screen.queryByRole('img', { name: /Alder/ })).toBeNull();
  // This message ends the placeholder; the labelled image is looked for further down, after the
  // quote.
  say({ type: 'drawn' });

  // Emptied so that the checks below see only what comes from quotes.
  calls.length = 0;
  // Later than all that the service may say meanwhile.
  emitMockWebSocketEvent('eqs', `QR|${ticker}|77.5|77.6|${Date.now() + Time.HOUR}`);
  // Of the quote's two prices, 77.5 and 77.6, the first becomes the close of the candle.
  await waitFor(() => expect(calls.some(({ argument }) => argument.candle.close === 77.5)).toBe(true));
  // A set, since several updates may have come. A setData among them would mean that the whole
  // chart was sent again.
  expect(new Set(names())).toEqual(new Set(['update']));
  expect(screen.getByRole('img', { name: /Alder.*Highest £77\.50/ })).toBeTruthy();

  calls.length = 0;
  // A second "loaded" stands for a page that began anew and knows nothing. The next check doesn't
  // wait, so both calls have to follow at once.
  say({ type: 'loaded' });
  expect(names()).toEqual(['configure', 'setData']);
  expect(calls[1]!.argument.candles.length).toBeGreaterThan(20);
  unmount();
});

test('a point from before the span on display tells no change since its beginning', async () => {
  const ticker = 'ALDR_EQ';
  setLightweightChartInterval(ticker, 'day');
  let reference: number | undefined;
  // Copies the selection's reference out of the tree at each render. It has to sit under the same
  // provider as the chart.
  const Reader = () => {
    reference = useLightweightChartSelection()?.reference;
    return null;
  };
  const { unmount } = renderInApp(
    <LightweightChartContextProvider ticker={ticker}>
      <InstrumentLightweightChartContainer ticker={ticker} />
      <Reader />
    </LightweightChartContextProvider>,
  );
  const { calls, say } = await findPage();
  say({ type: 'loaded' });
  await waitFor(() => expect(calls.map(({ name }) => name)).toContain('setData'));
  const { length } = calls.find(({ name }) => name === 'setData')!.argument.candles;
  // The page names a candle by its index in the array from setData: length - 1 is the newest,
  // inside the day on display, and 0 the oldest, before that day begins.
  act(() => say({ type: 'candleSelected', data: length - 1 }));
  expect(reference).toBeGreaterThan(0);
  act(() => say({ type: 'candleSelected', data: 0 }));
  expect(reference).toBeUndefined();
  unmount();
});

test('a drawing that fails is drawn again by a new page, and one that fails anew by a try', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const { unmount } = renderInApp(<InstrumentLightweightChartContainer ticker="ALDR_EQ" />);
  // Brings the page now in the document to the point where it has its candles, and returns a
  // function that reports a failed drawing. It is called anew for each page, since the spy sits on
  // the window of one frame.
  const startPage = async () => {
    const { calls, say } = await findPage();
    say({ type: 'loaded' });
    await waitFor(() => expect(calls.find(({ name }) => name === 'setData')?.argument.candles.length).toBeGreaterThan(20));
    return () => act(() => say({ type: 'error', data: {} }));
  };
  const fail = await startPage();
  const frame = document.querySelector('iframe');
  fail();
  // ChartPage's failedAt starts at -Infinity, so the first failure passes its one-minute check:
  // the key goes from 0 to 1, and React mounts a new iframe.
  expect(document.querySelector('iframe')).not.toBe(frame);
  // This failure comes within a minute of the first, so ChartPage hands the error to its
  // container, which offers the button.
  (await startPage())();
  fireEvent.click(await screen.findByText('Try again'));
  // findPage begins with an empty list, so calls from before can't satisfy this wait.
  await startPage();
  unmount();
});

test('a chart that missed its candles asks for them again by itself', async () => {
  const path = '/charting/v2/json/candles';
  // The candles' path fails from here until the second control call, which names no status, lifts
  // the error.
  await session.service.control('answer', { path, status: 500, body: {} });
  const { unmount } = renderInApp(<InstrumentLightweightChartContainer ticker="ALDR_EQ" />);
  await screen.findByText('Try again', {}, { timeout: 60_000 });
  await session.service.control('answer', { path });
  // Nothing presses the button here: it has to go through the chart's own request.
  await waitFor(() => expect(screen.queryByText('Try again')).toBeNull(), { timeout: 60_000 });
  unmount();
});

test('a value that moves changes the last point of its chart alone, also when the others are read again', async () => {
  const snapshots = [10, 11].map((value, index) => ({ value, time: 1_700_000_000 + index, rawData: value }));
  // The copy gives each draw a new array of equal points, as a second read would, so only the live
  // point differs between draws.
  const draw = (value: number) => (
    <PerformanceChart
      chartKey="one"
      interval="LAST_DAY"
      snapshots={[...snapshots]}
      livePoint={{ value, rawData: value }}
      reference={5}
      height={200}
      isLoading={false}
      hasFailed={false}
      onRetry={() => {}}
    />
  );
  const { rerender, unmount } = renderInApp(draw(12));
  const { calls, say } = await findPage();
  say({ type: 'loaded' });
  await waitFor(() => expect(calls.map(({ name }) => name)).toEqual(['configure', 'setData']));
  calls.length = 0;
  rerender(draw(13));
  // Going from 12 to 13 must cause exactly one update, and the new array of equal snapshots no
  // setData.
  await waitFor(() => expect(calls.map(({ name, argument }) => [name, argument.candle.close])).toEqual([['update', 13]]));
  // Money was paid in or out: what the value has changed by is no result.
  expect(screen.getByRole('img', { name: 'Value over time: from £10.00 to £13.00, -. Highest £13.00, lowest £10.00.' })).toBeTruthy();
  unmount();
});

test('an instrument keeps the chart that was chosen for it, and the last choice is where others begin', () => {
  updatePrefs('A', {});
  setLightweightChartType('A', 'CandleStick');
  setLightweightChartPeriod('A', 'FIVE_MINUTES');
  // B has no choice of its own and takes the type and period last set, those of A. The interval
  // depends on the period: undefined for FIVE_MINUTES here, 'three-months' for ONE_DAY below.
  expect(getLightweightChartState('B')).toEqual({ type: 'CandleStick', period: 'FIVE_MINUTES', interval: undefined });
  setLightweightChartPeriod('B', 'ONE_DAY');
  // B's choice changes where others begin, but not A, which has its own.
  expect(getLightweightChartState('A').period).toBe('FIVE_MINUTES');
  expect(getLightweightChartState('C')).toEqual({ type: 'CandleStick', period: 'ONE_DAY', interval: 'three-months' });
});

test('the large chart draws whole candles alone, and hears of no others', () => {
  const { createIfNotExists, addCandles } = instrumentsSlice.actions.group;
  dispatch(createIfNotExists('A', { state: getInstrumentsGroupInitialState() }));
  // Adds a page of one candle, which has a close but no open unless one is given.
  const add = (period: ChartPeriod, open?: number) =>
    dispatch(addCandles('A', { direction: 'buy', period, page: [{ timestamp: 1, close: 2, open }], request: {} }));
  add('ONE_DAY', 1);
  add('ONE_WEEK');
  const wanted = { ONE_DAY: ['buy'], ONE_WEEK: ['buy'] } as const;
  const select = () =>
    getReduxState((state: Parameters<typeof selectOhlcCandlesByPeriod>[0]) => selectOhlcCandlesByPeriod(state, 'A', wanted));
  const selected = select();
  // Both periods were asked for, but the weekly candle has no open and drops out: one daily
  // candle, and undefined for the week.
  expect([selected?.buy.ONE_DAY?.candles.length, selected?.buy.ONE_WEEK]).toEqual([1, undefined]);
  // Checked by identity: with the state unchanged, the selector has to return the same object, or
  // its subscribers would be told of a change.
  expect(select()).toBe(selected);
});

test('the large chart puts candles of the last century in their own time', () => {
  // Month 0 is January. The date is 915,408,000 in seconds, a digit shorter than times since late
  // 2001, and has to come back as 915,408,000,000 milliseconds.
  const date = Date.UTC(1999, 0, 4);
  expect(mapCandleToTradingViewBar({ timestamp: date / Time.SECOND, close: 1 }).time).toBe(date);
});

test('the large chart begins with the newest candles, also on a device whose clock is behind', async () => {
  const setBars = jest.fn();
  const series = { ticker: 'ALDR_EQ', resolution: '1D', direction: 'buy' as const };
  // The range ends a week ago, as a slow clock would have it, and firstDataRequest marks the
  // opening request.
  const data = { ...series, to: (Date.now() - Time.WEEK) / Time.SECOND, count: 100, firstDataRequest: true };
  onCandlesRequested({ type: 'candlesRequested', data }, { current: { setBars } as never });
  await waitFor(() => expect(setBars).toHaveBeenCalled());
  // The bars are the fourth argument of setBars. Four days leave room for days without trading,
  // yet are fewer than the seven by which the request lags.
  expect(setBars.mock.calls[0][3].at(-1).time).toBeGreaterThan(Date.now() - 4 * Time.DAY);
});

test('the large chart asks for the bars that came while something else was in view', async () => {
  const tab = { id: 'a', instruments: [{ ticker: 'ALDR_EQ', direction: 'buy' as const }] };
  useGetAdvancedChartTabs.setData({}, { selectedTabId: 'a', tabs: [tab], layoutsByTabId: {} });
  const draw = (isInView: boolean) => (
    <FocusExtensionProvider isFocused={isInView}>
      <HomeAdvancedModeChartsContainer />
    </FocusExtensionProvider>
  );
  const { rerender, unmount } = renderInApp(draw(true));
  const { calls, say } = await findPage();
  const names = () => calls.map(({ name }) => name);
  say({ type: 'loaded' });
  const series = { ticker: 'ALDR_EQ', resolution: '5', direction: 'buy' };
  say({ type: 'candlesRequested', data: { ...series, to: Date.now() / Time.SECOND, count: 100, firstDataRequest: true } });
  await waitFor(() => expect(names()).toContain('setBars'));
  rerender(draw(false));
  // Ten minutes pass out of view, which is two bars at a resolution of five minutes. The mocked
  // clock then stands still until mockRestore gives the real one back.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 10 * Time.MINUTE);
  rerender(draw(true));
  await waitFor(() => expect(names()).toContain('reloadBars'));
  clock.mockRestore();
  unmount();
});

test('the large chart shows what was drawn on another device, and isn’t told again what was drawn here', async () => {
  const tabs = [{ id: 'a', instruments: [{ ticker: 'ALDR_EQ', direction: 'buy' as const }] }];
  // Writes through the bare endpoint, past the chart, so the container can learn of the layout
  // only by reading it.
  const saveElsewhere = (layout: object) =>
    useUpdateAdvancedChartTabs.endpoint.execute({ body: { selectedTabId: 'a', tabs, updatedLayoutsById: { a: layout } } });
  // With staleAfterMs at 0 the layout is read again even if it has just been cached.
  const read = () => act(() => useGetAdvancedChartLayout.execute({ path: { tabId: 'a' } }, { staleAfterMs: 0 }));
  await saveElsewhere({ drawings: ['old'] });
  useGetAdvancedChartTabs.setData({}, { selectedTabId: 'a', tabs, layoutsByTabId: {} });
  await read();
  const { unmount } = renderInApp(<HomeAdvancedModeChartsContainer />);
  const { calls, say } = await findPage();
  // Object() gets round the Call type, which has no layout field.
  const getShown = () => calls.filter(({ name }) => name === 'loadLayoutConfig').map(({ argument }) => Object(argument).layout.drawings);
  say({ type: 'loaded' });
  await waitFor(() => expect(getShown()).toEqual([['old']]));
  // What is held isn't an order.
  const getPositions = () => calls.findLast(({ name }) => name === 'setPositions')?.argument;
  // The whole name is a quantity, such as "12.5 shares", with no word for buying or selling.
  await waitFor(() => expect(getPositions()).toEqual([expect.objectContaining({ name: expect.stringMatching(/^[\d.]+ shares$/) })]));
  say({ type: 'layoutChanged', data: { tabId: 'a', layout: { drawings: ['here'] } } });
  await read();
  // Still a single layout sent: the page's own drawing isn't handed back to it after the read.
  expect(getShown()).toEqual([['old']]);
  await saveElsewhere({ drawings: ['here', 'there'] });
  // These steps lead to another read, which finds a drawing that the page doesn't have yet.
  await act(runReturnSteps);
  await waitFor(() => expect(getShown()).toEqual([['old'], ['here', 'there']]));
  unmount();
});

test.each([
  ['what is held', 'ALDR_EQ', ['Sell', 'Buy']],
  ['what isn’t held', 'BRKL.US_EQ', ['Buy']],
])('the menu of %s offers what can be done with it', async (_, ticker, offered) => {
  renderInApp(<ContextMenuTradeButtons ticker={ticker} sourceUI="test" closeMenu={() => {}} />);
  const buttons = await screen.findAllByRole('button');
  // The order counts too: Sell stands before Buy.
  expect(buttons.map(({ textContent }) => textContent)).toEqual(offered);
});
