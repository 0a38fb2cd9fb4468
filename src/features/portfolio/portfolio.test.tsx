/*
 * Exercises the portfolio from its stores and list builders up to whole screens, against a session
 * whose service can be told to fail or to be slow. The stores are shared by the tests, so several
 * of them keep what they found and put it back at the end; otherwise the next ones would start
 * from other holdings. Answers and delays are set by path, and are taken back by a second call
 * once the test has seen their effect.
 */
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import * as portfolioTab from '@/core/layout/openPortfolioTab';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { getCfdPortfolioMarginColor } from '@/features/cfd-trading/useCfdMarginHealth';
import { useGetInstrumentsByTickers } from '@/features/instruments/instrumentEndpoints';
import {
  getInstrument,
  parseInstruments,
  setInstruments,
  updateInstruments,
  useInstrumentsStore,
} from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { useGetAllPies } from '@/features/pies/pieEndpoints';
import { PiesActions, resetPiesStore } from '@/features/pies/pieStore';
import { pies } from '@/features/pies/registerPies';
import { search } from '@/features/search/registerSearch';
import { useAccountTradingDataStore } from '@/store/account/accountTradingData';
import { getAccountCash, setCash } from '@/store/account/cash';
import { setPendingOrders } from '@/store/account/pendingOrders';
import { getPositions, setPositions } from '@/store/account/positions';
import { getAccountId } from '@/store/customer/customer';
import { renderInApp, setUpSession } from '@/store/testing';
import { EquityPortfolioAllocationDetailsItem } from './allocation/EquityPortfolioAllocationDetailsItem';
import { equityPortfolioAllocationScreen } from './allocation/equityPortfolioAllocationScreen';
import { getCfdAllocationColor } from './cfd/CfdAllocation';
import { useCfdPortfolioItems } from './cfd/cfdItems';
import { CryptoPortfolioTabEmptyState } from './crypto/CryptoPortfolioTabEmptyState';
import { setAndStoreSortingOption, useEquityPortfolioTabStore } from './equityPortfolioTabStore';
import { groupPendingOrders } from './holdings/groups';
import { useEquityPortfolioInvestmentItems } from './holdings/investmentItems';
import { useAreEquityPortfolioInvestmentsAndOrdersEmpty, useHasNothingToList } from './holdings/loading';
import { type PortfolioItem, portfolioInvestmentItemsComparer } from './holdings/portfolioItems';
import { useViewable } from './holdings/viewable';
import { EquityPortfolioListHeader } from './invest/EquityPortfolioListHeader';
import { EquityPortfolioTabScreenContent } from './invest/EquityPortfolioTabScreenContent';
import { InvestmentsWidget } from './InvestmentsWidget';
import { PieRow } from './pies/PieRow';
import { portfolio } from './registerPortfolio';
import { hydratePortfolioSectionData, usePortfolioSectionsStore } from './sections/portfolioSections';

const session = setUpSession({ features: [instruments, pies, portfolio, search] });

/**
 * The order that an account gets while it has stored none of its own.
 */
const equity = ['portfolioAnalysis', 'cash', 'investments', 'pendingOrders', 'allocation'];

// In the second case only allocation and investments are stored, so the three sections that the
// stored order lacks go first, in their usual order, and the stored two follow. In the third the
// stored folding replaces the default one instead of being merged with it: cash is no longer
// folded.
test.each([
  ['the sections as they come', [], undefined, equity, { cash: true }],
  [
    'new ones before the order that was stored',
    ['allocation', 'investments'],
    undefined,
    ['portfolioAnalysis', 'cash', 'pendingOrders', 'allocation', 'investments'],
    { cash: true },
  ],
  ['folded as they were left', [], { pendingOrders: true }, equity, { pendingOrders: true }],
] as const)('an account shows %s', async (_name, order, collapsed, sections, collapsedNow) => {
  const accountId = String(getAccountId());
  await appLocalStorage.set('portfolioSectionsOrderByAccountId', { [accountId]: [...order] });
  await appLocalStorage.set('portfolioCollapsibleSectionsByAccountId', collapsed ? { [accountId]: collapsed } : {});
  // Reads what was stored, so it has to come after both writes.
  hydratePortfolioSectionData();
  const state = usePortfolioSectionsStore.getState();
  expect([state.sections, state.collapsibleSectionsByType]).toEqual([sections, collapsedNow]);
});

test('what is folded stays so for its account alone', async () => {
  // The entry of account 7 is there to be left alone: a write for the current account must add to
  // the map and not replace it.
  await appLocalStorage.set('portfolioCollapsibleSectionsByAccountId', { 7: { cash: false } });
  const { setCollapsibleSection } = usePortfolioSectionsStore.getState();
  setCollapsibleSection('investments', true);
  const stored = appLocalStorage.get('portfolioCollapsibleSectionsByAccountId');
  expect(stored['7']).toEqual({ cash: false });
  expect(stored[String(getAccountId())]).toMatchObject({ investments: true });
  // Unfolded again, since tests further down look for the rows of this section.
  setCollapsibleSection('investments', false);
});

test('holdings sort by what is chosen, equals by name whatever its case', () => {
  // Both have a ppl of 5, so that option has to fall back on the names. Compared by character
  // codes, 'Banana' would win, as capitals come before small letters.
  const apple = { name: 'apple', value: 1, ppl: 5, investmentDate: 3 };
  const banana = { name: 'Banana', value: 9, ppl: 5, investmentDate: 1 };
  // The banana goes in first, so a tie that was left undecided would leave it in front. The value
  // puts 9 before 1, and the date 3 before 1: the greater comes first in both.
  const first = (['alphabetical', 'value', 'ppl', 'investment-date'] as const).map(
    (option) => [banana, apple].sort((a, b) => portfolioInvestmentItemsComparer(a, b, option))[0]!.name,
  );
  expect(first).toEqual(['apple', 'Banana', 'apple', 'apple']);
});

test('rows stay the same while prices move, and follow what is held, searched and sorted', () => {
  const before = getPositions({ sorted: false });
  const { result, rerender } = renderHook(({ query }) => useEquityPortfolioInvestmentItems(query), { initialProps: { query: '' } });
  const { investments } = result.current;
  // Rows without a ticker give false here, so a pie among them would be noticed.
  const getTickers = () => result.current.investments.map((item) => 'ticker' in item && item.ticker);
  expect(getTickers()).toEqual(['WRLD_EQ', 'CDNC_EQ', 'DUNE_EQ', 'HLCN_EQ', 'ALDR_EQ']);

  // The inverse of positive values turns their ranking round, and a missing value counts as 1.
  // That the very same array comes back shows that moving prices neither sort the rows again nor
  // build them anew.
  act(() => setPositions(before.map((position) => ({ ...position, manualValue: 1 / (position.manualValue ?? 1) }))));
  expect(result.current.investments).toBe(investments);

  // What can't be traded any more comes last, except by name.
  const dune = getInstrument('DUNE_EQ')!;
  // Only the instrument changes here, not the position: the list has to follow the instruments'
  // store as well.
  act(() => updateInstruments({ instrumentsByTicker: { DUNE_EQ: { ...dune, tradable: false } }, tickersByUppercaseTicker: {} }));
  expect(getTickers().at(-1)).toBe('DUNE_EQ');
  act(() => setAndStoreSortingOption('alphabetical'));
  // By name it is third of the five, whether it can be traded or not.
  expect(getTickers().indexOf('DUNE_EQ')).toBe(2);

  // Blanks around the query and its case don't count. The ticker CDNC_EQ doesn't contain the word,
  // so the match can't come from the ticker.
  rerender({ query: ' CADENCE ' });
  expect(getTickers()).toEqual(['CDNC_EQ']);
  rerender({ query: '' });
  // Switching off this one filter hides all five rows, and the flag tells that the filters are the
  // reason for the empty list.
  act(() => useEquityPortfolioTabStore.getState().setInvestmentsFilter('manual', false));
  expect([getTickers(), result.current.shouldShowClearFiltersIfNoResults]).toEqual([[], true]);

  // Filters, sorting, instrument and positions all go back, as each of them lives in a store that
  // outlasts this test.
  act(() => {
    useEquityPortfolioTabStore.getState().resetInvestmentsFilters();
    setAndStoreSortingOption('value');
    updateInstruments({ instrumentsByTicker: { DUNE_EQ: dune }, tickersByUppercaseTicker: {} });
    setPositions(before);
  });
});

test('pies keep their places too, until one of them comes or goes', async () => {
  // The pies must be in their store before the hook first renders, as the array of that render is
  // the one compared below.
  await act(() => useGetAllPies.execute({}));
  const { result } = renderHook(() => useEquityPortfolioInvestmentItems());
  const { investments } = result.current;
  const pies = investments.flatMap((item) => (item.type === 'pie' ? [item.pie] : []));
  renderInApp(
    <>
      {pies.map((pie) => (
        <PieRow key={pie.id} pie={pie} />
      ))}
    </>,
  );
  // One of them still holds what has left it.
  expect(screen.getAllByText('Pie of 3')).toHaveLength(2);
  const [first, second] = pies;
  // A value of a million would change the ranking if the list were sorted again. The array must
  // stay the same one nevertheless.
  act(() => PiesActions.updatePies([{ ...second!, result: { ...second!.result, priceAvgValue: 1e6 } }]));
  expect(result.current.investments).toBe(investments);
  // A removal changes which pies there are, and that does build the list anew.
  act(() => PiesActions.removePie(first!.id));
  expect(result.current.investments[0]).toMatchObject({ type: 'pie', pie: { id: second!.id } });
  act(resetPiesStore);
});

test('orders stand by instrument, also those of one that is unknown', () => {
  const order = (orderId: string, code: string) => ({ orderId, code });
  // Orders 1 and 4 are for the same instrument but stand apart, so the grouping has to bring them
  // together.
  const rows = groupPendingOrders([order('1', 'HLCN_EQ'), order('2', 'ZZZ'), order('3', 'ALDR_EQ'), order('4', 'HLCN_EQ')]);
  // Writes an order's row as its id with its place in the group, and a group's heading as its
  // ticker.
  const describe = (row: PortfolioItem) =>
    row.type === 'pending-order-group-item'
      ? `${row.orderId}${row.isFirstItemInGroup ? ' first' : ''}${row.isLastItemInGroup ? ' last' : ''}`
      : 'ticker' in row && row.ticker;
  // Each group is a heading followed by its orders in the sequence in which they were given. An
  // order that is alone, such as 3, is both first and last. ZZZ is no known instrument, yet it
  // keeps its heading and its order.
  expect(rows.map(describe)).toEqual(['ALDR_EQ', '3 first last', 'HLCN_EQ', '1 first', '4 last', 'ZZZ', '2 first last']);
});

test('rows that come into view by a change of the list are followed too', async () => {
  const toRows = (first: string) => Array.from({ length: 60 }, (_, index) => ({ type: 'investment', ticker: `${first}${index}` }) as const);
  const { result, rerender } = renderHook(({ first }) => useViewable(toRows(first)), { initialProps: { first: 'A' } });
  // The list reports nothing but indices, and the hook finds the tickers: 40 is A40.
  act(() => result.current[1]({ viewableItems: [{ index: 40 }, { index: 41 }] }));
  // The report may be taken over with some delay, hence the wait.
  await waitFor(() => expect(result.current[0].tickers).toEqual(['A40', 'A41']));
  // The same indices now mean other rows, and no new report comes. The tickers have to be right
  // straight after the render, so nothing is waited for here.
  rerender({ first: 'B' });
  expect(result.current[0].tickers).toEqual(['B40', 'B41']);
});

test('a margin is safe from 50 %, and closes positions below 25 %', () => {
  const palette = { sufficient: 'safe', marginCall: 'call', closePositions: 'close' };
  // Each limit belongs to the better side: 50 is still safe and 25 still a margin call. A level
  // that isn't known counts as safe.
  expect([undefined, 50, 49.9, 25, 24.9].map((level) => getCfdPortfolioMarginColor(level, palette))).toEqual([
    'safe',
    'safe',
    'call',
    'call',
    'close',
  ]);
});

test('an allocation’s instruments have the palette’s colours from its first on', () => {
  const colors = { positive: 'free', altBackground: 'rest' };
  // Asks for the colour of every row by its index in the whole list, as the chart's rows would.
  const getColors = (...types: ('freeFunds' | 'instrument' | 'others')[]) =>
    types.map((_, index) =>
      getCfdAllocationColor(
        types.map((type) => ({ type })),
        index,
        colors,
        'dark',
      ),
    );
  // Here the instruments have the indices 0 and 1, below 1 and 2. Equal colours show that free
  // funds ahead of them don't use up a colour of the palette.
  const [first, second] = getColors('instrument', 'instrument');
  expect(getColors('freeFunds', 'instrument', 'instrument', 'others')).toEqual(['free', first, second, 'rest']);
});

test('a holding that isn’t traded any more has no price to wait for', async () => {
  renderInApp(<EquityPortfolioAllocationDetailsItem ticker="OLDB_EQ" percent={1} startingPercent={0} mode="marketPrice" />);
  // The dash at the end stands in place of a price. A row that was still waiting for one wouldn't
  // end so.
  expect((await screen.findByTestId('allocation-OLDB_EQ')).textContent).toMatch(/-$/);
});

test('the prices of the allocation are there before it comes into view', async () => {
  // Emptied first, so that prices from an earlier render can't pass for new ones.
  useEquityPortfolioTabStore.setState({ allocationPrices: {} });
  // Only the header is rendered, not the allocation, so the prices must have been asked for from
  // here.
  renderInApp(<EquityPortfolioListHeader />);
  await waitFor(() => expect(useEquityPortfolioTabStore.getState().allocationPrices).toHaveProperty('ALDR_EQ'));
});

test('the portfolio shows what is held, and folds it away', async () => {
  renderInApp(<EquityPortfolioTabScreenContent />);
  expect(await screen.findByText('Meridian All-World Index Fund')).toBeTruthy();
  expect(screen.getByText('11.5 shares')).toBeTruthy();
  fireEvent.click(screen.getByRole('button', { name: /Investments/ }));
  // The row may leave a little after the click, so its absence is waited for.
  await waitFor(() => expect(screen.queryByText('11.5 shares')).toBeNull());
  // The folding is kept in a store and would hide the rows from the tests that follow.
  usePortfolioSectionsStore.getState().setCollapsibleSection('investments', false);
});

test('holdings are there also when the pies can’t be read, with a way to ask again', async () => {
  const path = '/rest/autoinvest/bucket-results';
  // Only the results of the pies fail. The positions still arrive, and must not be held back by
  // it.
  await session.service.control('answer', { path, status: 500 });
  const read = jest.spyOn(useGetAllPies.endpoint, 'executeParsed');
  act(() => {
    // Both have to go, the store and the endpoint's own state, or pies that were read before would
    // still be there.
    resetPiesStore();
    useGetAllPies.reset();
  });
  const { unmount } = renderInApp(<EquityPortfolioTabScreenContent />);
  expect(await screen.findByText('11.5 shares')).toBeTruthy();
  const retry = await screen.findByRole('button', { name: 'Try again' });
  // A failed answer must not set off one request after another: two reads are the most allowed
  // before somebody asks again.
  expect(read.mock.calls.length).toBeLessThan(3);
  // Without a status the service answers as usual again. That has to be in place before the click,
  // or the retry would fail too.
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  expect(await screen.findByText('Steady growth')).toBeTruthy();
  unmount();
});

test('while holdings are on their way nobody is told that they have none', () => {
  const before = getPositions({ sorted: false });
  act(() => {
    // An empty list means nothing as long as the account's data hasn't been fetched, so both hooks
    // must say no.
    useAccountTradingDataStore.setState({ dataInitialStatus: 'not-fetched' });
    setPositions([]);
  });
  // Renders afresh at each call, so each reading is that of the stores at that moment.
  const read = () => renderHook(() => [useAreEquityPortfolioInvestmentsAndOrdersEmpty(), useHasNothingToList()]).result.current;
  expect(read()).toEqual([false, false]);
  // Once the data is there, empty is an answer. Orders and pies are emptied too, since either
  // would be something to list.
  act(() => {
    useAccountTradingDataStore.setState({ dataInitialStatus: 'fetched' });
    setPendingOrders([]);
    resetPiesStore();
  });
  expect(read()).toEqual([true, true]);
  act(() => setPositions(before));
});

// The number is how often the allocation is expected to open. In the second case the presses still
// waiting are abandoned before the data arrives, and its arrival must then open nothing.
test.each([
  ['is shown them', () => {}, 1],
  ['and goes on meanwhile is left alone', () => asPress(abandonPresses), 0],
])('who presses their investments before anybody knows what they are %s', async (_name, goOn, openings) => {
  const before = getPositions({ sorted: false });
  act(() => {
    // A failed fetch and no positions: at the time of the press there is nothing to decide by.
    useAccountTradingDataStore.setState({ dataInitialStatus: 'failed' });
    setPositions([]);
    resetPiesStore();
  });
  const catalogue = useInstrumentsStore.getState();
  // The catalogue is emptied as well, so that not even the instruments are known. The one kept
  // above is put back at the end.
  act(() => setInstruments(parseInstruments([])));
  const open = jest.spyOn(equityPortfolioAllocationScreen, 'open').mockResolvedValue(undefined as never);
  const { unmount } = renderInApp(<InvestmentsWidget />);
  fireEvent.click(await screen.findByTestId('investments-tile-widget'));
  // Has to run between the press and the arrival of the data, as it is about a press that is still
  // waiting.
  goOn();
  await waitFor(() => expect(getPositions({ sorted: false }).length).toBe(before.length));
  // Lets what continues after the arrival have its turn. Without it, no opening in the second case
  // might only mean that the test looked too early.
  await act(() => delay(0));
  expect(open).toHaveBeenCalledTimes(openings);
  open.mockRestore();
  act(() => useInstrumentsStore.setState(catalogue));
  unmount();
});

test('who has only cash that waits in a pie is led to the pie, not to a purchase', async () => {
  const before = getPositions({ sorted: false });
  const open = jest.spyOn(portfolioTab, 'openPortfolioTab').mockImplementation();
  const { unmount } = renderInApp(<InvestmentsWidget />);
  // Each attempt empties the positions, presses and checks anew, because one attempt may be
  // overtaken by positions that have just come in.
  await waitFor(() => {
    // The service tells of what is held at any moment.
    act(() => setPositions([]));
    fireEvent.click(screen.getByTestId('investments-tile-widget'));
    expect(open).toHaveBeenCalled();
  });
  open.mockRestore();
  act(() => setPositions(before));
  unmount();
});

test('nothing of an account is left after the next log-in, its arrangement included', async () => {
  // Anything but 'value', which is the sorting expected afterwards, so that a reset can be told
  // from no change.
  setAndStoreSortingOption('ppl');
  await session.logIn('cleo@example.com');
  expect(useEquityPortfolioTabStore.getState().selectedSortingOption).toBe('value');
  // Not even the usual five sections stand here: what the last account had is gone, and nothing
  // takes its place by the log-in alone.
  expect(usePortfolioSectionsStore.getState().sections).toEqual([]);
});

test('no title of an allocation stands above nothing', () => {
  // With allocation as the one section and no positions, free cash is all that could still be
  // allocated.
  usePortfolioSectionsStore.setState({ sections: ['allocation'] });
  setPositions([]);
  const { result } = renderHook(useCfdPortfolioItems);
  // Sets the free cash and reads the list after it has rendered: 0 leaves nothing to divide and no
  // title, 5 brings the title back.
  const hasTitle = (free: number) => {
    act(() => setCash({ ...getAccountCash()!, free }));
    return result.current.some((item) => item.type === 'section-header' && item.sectionType === 'allocation');
  };
  expect([hasTitle(0), hasTitle(5)]).toEqual([false, true]);
});

test('coins to begin with can be asked for again when nothing is known of them', async () => {
  // The list names a coin by its ticker alone, and the request for instruments by ticker is made
  // to fail below. The list is known then, but not what is in it.
  const list = { id: 7, metadata: { id: 7, readableCaption: 'Popular' }, instrumentSet: { id: 7, instruments: ['NEWCOIN'] } };
  const listPath = '/rest/watchlists/v6/automated-lists/empty-portfolio-state';
  const instrumentsPath = useGetInstrumentsByTickers.endpoint.route.path;
  await session.service.control('answer', { path: listPath, status: 200, body: { data: list, computedData: {} } });
  await session.service.control('answer', { path: instrumentsPath, status: 500 });
  renderInApp(<CryptoPortfolioTabEmptyState />);
  expect(await screen.findByRole('button', { name: 'Try again' })).toBeTruthy();
  // Both paths answer as usual again for whoever asks next.
  await session.service.control('answer', { path: listPath });
  await session.service.control('answer', { path: instrumentsPath });
});

test('who can’t trade yet sees no empty list before the pies that they could begin with', async () => {
  const isPlaceholderThere = () => screen.queryByTestId('eq-portfolio-tab-skeleton-bone-portfolio-title-skeleton-part') !== null;
  const pies = { path: '/rest/pies/templates', ms: 2000 };
  // Set before the log-in, so that no request for the templates can slip through undelayed.
  await session.service.control('delay', pies);
  await session.logIn('dora@example.com');
  renderInApp(<EquityPortfolioTabScreenContent />);
  await waitFor(() => expect(useAccountTradingDataStore.getState().dataInitialStatus).toBe('fetched'));
  // One second, while the templates take two: the account's data is there and they are not, so the
  // placeholder must still stand. A screen that looked at the holdings alone would show an empty
  // list by now.
  await delay(1000);
  expect(isPlaceholderThere()).toBe(true);
  await waitFor(() => expect(isPlaceholderThere()).toBe(false));
  await session.service.control('delay', { ...pies, ms: 0 });
});
