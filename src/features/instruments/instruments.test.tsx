/*
 * Exercises the instruments feature through the central store, rendered components and mock socket
 * events, within one session set up for all the tests. Chart tests hold a ticker's group, fetch
 * pages into it and read them back through the slice's selectors. Tests of rows and flyouts render
 * or dispatch first, then wait for text that arrives later. Checks that something is absent come
 * after such a wait or poll for it, since an early look would prove nothing.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { holdGroup } from '@/core/centralStore/useGroup';
import { emitMockWebSocketEvent } from '@/core/socket/connection';
import { getQuote } from '@/core/socket/quotes';
import { search } from '@/features/search/registerSearch';
import { EquityPortfolioPendingOrdersHeaderPrice } from '@/features/trading/PortfolioTradingOrderGroupHeader';
import { WatchlistInstrumentTilePrice } from '@/features/watchlists/WatchlistInstrumentTilePrice';
import { getAccountTradingType } from '@/store/customer/customer';
import { renderInApp, setUpSession } from '@/store/testing';
import { type ChartPeriod, getHasWrongCandles } from './candles';
import { useGetDeviationEndpoint, useGetPreviewChartEndpoint } from './deviations';
import { selectDeviationForPeriod } from './deviationsSlice';
import { DeviationPercentText } from './DeviationText';
import { type ExchangesRoot, getExchangeForInstrument } from './exchangesSlice';
import { fetchCashtags, resetCashtagsState } from './fetchCashtags';
import { InstrumentDeviationPercentText } from './InstrumentDeviationPercentText';
import { InstrumentItem } from './InstrumentItem';
import {
  type FetchCandlesOptions,
  getInstrumentChartDataByPeriod,
  getInstrumentLightweightChartCandles,
  getInstrumentsGroupInitialState,
  instrumentsSlice,
} from './instrumentsSlice';
import { getInstrument, getInstrumentsByTicker, getTickerForCashtag, useInstrumentsStore } from './instrumentsStore';
import { marketClosedFlyout } from './marketClosedFlyout';
import { instruments } from './registerInstruments';
import { getIsInstrumentViewOnly } from './viewOnly';

setUpSession({ features: [instruments, search] });

type Chart = Parameters<typeof getInstrumentLightweightChartCandles>[0];
const { fetchCandles, updateCandlesWithQuote } = instrumentsSlice.actions.group;

/**
 * Turns the `completion` callback into a promise. It resolves after a failure too, with true where
 * another try may help, so callers judge by what the store holds. Options are spread last and
 * override the defaults.
 */
const fetchPage = (ticker: string, options: Partial<FetchCandlesOptions> & { period: ChartPeriod }) =>
  new Promise<boolean>((completion) => {
    dispatch(fetchCandles(ticker, { direction: 'buy', chartType: 'AreaChart', count: 500, extendedHours: true, completion, ...options }));
  });

// Nothing is fetched in the body: it checks what the session already holds.
test('a log-in brings the catalogue, the markets and the names for posts', () => {
  expect(Object.keys(getInstrumentsByTicker()).length).toBeGreaterThan(600);
  const getStatus = (ticker: string) =>
    getReduxState((state: ExchangesRoot) => getExchangeForInstrument(state, getInstrument(ticker)))?.status;
  expect(['ALDR_EQ', 'LNTN_EQ'].map(getStatus)).toEqual(['OPEN', 'CLOSED']);
  expect(getTickerForCashtag('ALDR')).toBe('ALDR_EQ');
  expect(['ALDR_EQ', 'JADE_EQ', 'MERI100', 'NONE'].map(getIsInstrumentViewOnly)).toEqual([false, true, true, true]);
});

test('a device that has lost the names for posts gets them all again, not just what has changed', async () => {
  resetCashtagsState();
  // Shows that the reset emptied the map, so the last check can't pass on leftovers.
  expect(getTickerForCashtag('ALDR')).toBeUndefined();
  await fetchCashtags();
  expect(getTickerForCashtag('ALDR')).toBe('ALDR_EQ');
});

test('a chart pages back through candles that rise in time, and quotes move only what is on display', async () => {
  const ticker = 'ALDR_EQ';
  // Without a holder the group goes, and the fetched candles with it; `release` at the end relies
  // on that.
  const release = holdGroup(instrumentsSlice, ticker, { state: getInstrumentsGroupInitialState() });
  // Reads the buy side, which is also the direction that `fetchPage` asks for by default.
  const read = (period: ChartPeriod) =>
    getReduxState((state: Chart) => getInstrumentLightweightChartCandles(state, ticker, period, 'AreaChart'));
  await fetchPage(ticker, { period: 'ONE_DAY' });
  const first = read('ONE_DAY')!;
  expect(first).toHaveLength(500);
  // Two that ask for the same page.
  await Promise.all([1, 2].map(() => fetchPage(ticker, { period: 'ONE_DAY', to: first[0]!.timestamp })));
  // The older page was asked for twice but counts once: 500 + 500 = 1000, not 1500.
  expect([read('ONE_DAY')!.length, getHasWrongCandles(read('ONE_DAY')!)]).toEqual([1000, false]);
  // Older candles go in front, so the change still ends at the close of the newest candle from the
  // first page.
  expect(getReduxState((state: never) => selectDeviationForPeriod(state, ticker, 'ONE_DAY'))?.to).toBe(first.at(-1)!.close);

  // An area chart's candles won't do for one with highs and lows.
  const readSticks = () => getReduxState((state: Chart) => getInstrumentLightweightChartCandles(state, ticker, 'ONE_DAY', 'CandleStick'));
  // The held candles have close prices only, which the selector answers with undefined for a chart
  // type that needs "ohlc".
  expect(readSticks()).toBeUndefined();
  await fetchPage(ticker, { period: 'ONE_DAY', chartType: 'CandleStick' });
  expect(readSticks()?.at(-1)?.high).toBeGreaterThan(0);

  await fetchPage(ticker, { period: 'ONE_MINUTE' });
  // Kept for comparison: a quote for the one-minute series must leave the daily one equal to this.
  const daily = read('ONE_DAY');
  const quote = { ticker, buy: 999, sell: 1000, timestamp: Date.now(), session: 'regular' } as const;
  dispatch(updateCandlesWithQuote(ticker, { quote, direction: 'buy', period: 'ONE_MINUTE' }));
  // The close becomes 999, the buy price, and not 1000, because the series is a buy one.
  expect([read('ONE_MINUTE')?.at(-1)?.close, read('ONE_DAY')]).toEqual([999, daily]);
  // One that was asked for earlier may be back on display, or still be beside it.
  dispatch(updateCandlesWithQuote(ticker, { quote, direction: 'buy', period: 'ONE_DAY' }));
  expect(read('ONE_DAY')?.at(-1)?.close).toBe(999);

  release();
  // With its only holder gone the group no longer exists, so the selector finds nothing.
  expect(getReduxState((state: Chart) => getInstrumentChartDataByPeriod(state, ticker))).toBeUndefined();
  // Nothing to fetch for, and the chart isn't left waiting.
  await fetchPage('NONE', { period: 'ONE_DAY' });
});

test('who switches prices outside the regular hours off or on gets other candles', async () => {
  const ticker = 'ALDR.US_EQ';
  const release = holdGroup(instrumentsSlice, ticker, { state: getInstrumentsGroupInitialState() });
  const fetchHours = async (extendedHours: boolean) => {
    await fetchPage(ticker, { period: 'TEN_MINUTES', extendedHours });
    return getReduxState((state: Chart) => getInstrumentChartDataByPeriod(state, ticker))?.buy.TEN_MINUTES?.extHours;
  };
  // The awaits in the array run one after another, so each flag is read before the next fetch
  // starts. The period stays the same and `refresh` isn't set: the changed hours alone must bring
  // other candles.
  expect([await fetchHours(true), await fetchHours(false), await fetchHours(true)]).toEqual([true, false, true]);
  release();
});

test('a row shows a held instrument that the catalogue gets late, with its change of the day', async () => {
  renderInApp(<InstrumentItem ticker="DUNE_EQ" showMarketStatus />);
  expect(await screen.findByText('Dunemere Hotels')).toBeTruthy();
  // Has to follow the wait above: `getInstrument` reads the record once, as the element is built,
  // and wouldn't pick up a later arrival.
  renderInApp(
    <InstrumentDeviationPercentText
      instrument={getInstrument('DUNE_EQ')}
      DeviationPercentTextComponent={DeviationPercentText.CaptionStrong}
      testID="change"
    />,
  );
  // The pattern takes a figure such as 1.25% and refuses a sign in front or a missing decimal.
  expect((await screen.findByTestId('change')).textContent).toMatch(/^\d+\.\d\d%$/);
});

test('when a market opens, the change of its day is measured anew, in small charts too', async () => {
  const request = { path: { session: 'regular' as const }, query: { ticker: 'ALDR_EQ' } };
  const endpoints = [useGetPreviewChartEndpoint, useGetDeviationEndpoint];
  const getAreOld = () => endpoints.map((endpoint) => endpoint.deprecatedGetIsInvalidated(request));
  await useGetPreviewChartEndpoint.execute(request);
  // The starting point: neither is out of date, so the later true values come from the event.
  expect(getAreOld()).toEqual([false, false]);
  // Set before the event, so that timers started by it obey the ten-second jump below, and only
  // after the request, which ran on real time.
  jest.useFakeTimers();
  emitMockWebSocketEvent('working-schedule', { id: getInstrument('ALDR_EQ')!.exchangeId, status: 'OPEN', previousStatus: 'CLOSED' });
  jest.advanceTimersByTime(10_000);
  // Comes before the check, so that even a failure there leaves real timers for the tests that
  // follow.
  jest.useRealTimers();
  expect(getAreOld()).toEqual([true, true]);
});

test('a row names what the catalogue lacks, whatever told of it', async () => {
  // Copies the map without one record, as the map is replaced and never edited. The rest stays,
  // because in an empty catalogue nothing counts as missing.
  const { BRKL_EQ: _, ...instrumentsByTicker } = getInstrumentsByTicker();
  useInstrumentsStore.setState({ instrumentsByTicker });
  renderInApp(<InstrumentItem ticker="BRKL_EQ" />);
  expect(await screen.findByText('Brackley Motors')).toBeTruthy();
});

test('what isn’t traded has no price, and none is awaited', async () => {
  const instrument = getInstrument('OLDB_EQ');
  // Guards the premise: for a tradable instrument the dashes below would mean something else.
  expect(instrument?.tradable).toBe(false);
  // A skeleton with readable text, so that its absence can be checked.
  const Awaited = () => <>awaited</>;
  renderInApp(
    <>
      <WatchlistInstrumentTilePrice instrument={instrument} testID="price" />
      <div data-testid="order-price">
        <EquityPortfolioPendingOrdersHeaderPrice ticker="OLDB_EQ" />
      </div>
      <InstrumentDeviationPercentText
        instrument={instrument}
        DeviationPercentTextComponent={DeviationPercentText.CaptionStrong}
        SkeletonComponent={Awaited}
      />
    </>,
  );
  expect((await screen.findByTestId('price')).textContent).toBe('-');
  expect(screen.getByTestId('order-price').textContent).toBe('-');
  expect(screen.queryByText('awaited')).toBeNull();
});

test('what the account can only look at leads to the account that trades it', async () => {
  renderInApp(null as never);
  dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout('LARK_EQ'));
  dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout('ALDR'));
  // Fixes the account before the click, so that ISA afterwards is a real change.
  expect(getAccountTradingType()).toBe('EQUITY');
  // The share of its CFD, in this very account.
  expect(await screen.findByTestId('view-only-twin-EQUITY')).toBeTruthy();
  // `getByTestId` throws unless exactly one element matches, so ISA may be offered only once
  // although two flyouts were asked for.
  fireEvent.click(screen.getByTestId('view-only-twin-ISA'));
  await waitFor(() => expect(getAccountTradingType()).toBe('ISA'));
  // What is yet to be listed has its price in every account.
  await waitFor(() => expect(getQuote('PLMR_EQ')?.buy).toBe(15));
});

test.each(['OLDB_EQ', 'KNGF_EQ', 'OLDOIL'])('%s, which no account of the customer’s could trade, leads to none', async (ticker) => {
  renderInApp(null as never);
  dispatch(instrumentsSlice.actions.global.openViewOnlyInstrumentFlyout(ticker));
  // Waiting for this text first matters: the check for no twins would also pass before the content
  // had loaded.
  expect(await screen.findByText(/^None of the accounts/)).toBeTruthy();
  expect(screen.queryByTestId(/^view-only-twin/)).toBeNull();
});

test('the notice of a closed market closes when it opens', async () => {
  renderInApp(null as never);
  await marketClosedFlyout.open({ ticker: 'LNTN_EQ' });
  expect(await screen.findByText(/^It opens on/)).toBeTruthy();
  expect((await screen.findByTestId('market-status-chip-text')).textContent).toBe('Closed');
  // Each day's name must be the whole text of its element, and seven are expected. `getAllByText`
  // throws while there are none, which makes `waitFor` try again.
  await waitFor(() => expect(screen.getAllByText(/^(Mon|Tue|Wed|Thu|Fri|Sat|Sun)$/)).toHaveLength(7));
  // The id is that of the market of LNTN_EQ; `act` lets React apply the updates that the event
  // sets off.
  act(() => emitMockWebSocketEvent('working-schedule', { id: 70, status: 'OPEN', previousStatus: 'CLOSED' }));
  // `queryByTestId` gives null for a chip that has gone, where `getByTestId` would throw.
  await waitFor(() => expect(screen.queryByTestId('market-status-chip-text')).toBeNull());
});
