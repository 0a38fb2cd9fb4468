import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { Text, TextInput } from 'react-native';
import { amplitudeArch } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { setCurrentLanguageCode } from '@/core/l10n/localisationStore';
import { translate } from '@/core/l10n/translate';
import { type ScreenProps, ScreenPropsProvider } from '@/core/layout/screenProps';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import { getInstrumentsByTicker, useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { watchlists } from '@/features/watchlists/registerWatchlists';
import { useGetWatchlistsEndpoint } from '@/features/watchlists/watchlistEndpoints';
import { watchlistsStore } from '@/features/watchlists/watchlistsStore';
import { holdAnswer, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { fetchInitialSearchData } from './fetchInitialSearchData';
import { extractNavigationItemFromFolder } from './folders/openSearchFolder';
import { SearchBrowsingFolder } from './folders/SearchBrowsingFolder';
import { InstrumentAddToWatchlistButton } from './instrument-lists/InstrumentAddToWatchlistButton';
import { SearchCommonValidateInstrumentFn } from './instrumentValidations';
import { SearchByQueryContextProvider } from './query/SearchByQueryContextProvider';
import { useSearchResultsByQuery } from './query/useSearchResultsByQuery';
import { MaxRecentlyViewedInstruments, addRecentlyViewedInstrument } from './recentlyViewedInstruments';
import { search } from './registerSearch';
import { DefaultSearchScreenParams, type SearchScreenParams } from './searchParams';
import {
  getSearchBaseConfig,
  selectPieTickers,
  selectSearchInitialData,
  selectSearchFoldersById,
  selectStoredSearchRootFolderIds,
  isSearchReadyForUse,
  searchSlice,
} from './searchSlice';
import { selectInstrumentFromSearch } from './selectInstrumentFromSearch';
import { getSearchScreenListsAutomatedGroups } from './start-page/searchScreenListsSlice';
import { WithSearchResultsOverlay } from './WithSearchResultsOverlay';

const session = setUpSession({ features: [instruments, watchlists, search] });

beforeAll(async () => {
  setCurrentLanguageCode('en');
  fetchInitialSearchData();
  await waitFor(() => {
    if (!getReduxState(isSearchReadyForUse)) throw new Error('The search has no configuration yet');
  });
});

const draw = (params: Partial<SearchScreenParams>) => (
  <ScreenPropsProvider value={{ ...DefaultSearchScreenParams, ...params } as unknown as ScreenProps}>
    <TextInput inputMode="search" aria-label="field" />
    <WithSearchResultsOverlay>
      <Text>Start</Text>
    </WithSearchResultsOverlay>
  </ScreenPropsProvider>
);

const getRows = () => screen.queryAllByTestId(/^instrument-search-result-/);
const getFound = () => getRows().map((row) => row.dataset.testid!.replace(/.*-/, ''));

test('a few letters find instruments, and what cannot be bought comes last', async () => {
  renderInApp(draw({ query: 'cade' }));
  await waitFor(() => expect(getFound()).toEqual(['CDNC_EQ', 'CDN3_EQ', 'CDNC']));
  // What matched is marked, and no markup shows.
  expect(getRows()[0]!.textContent).toContain('Cadence RoboticsCDNC • Share • Meridian');
  expect(screen.getByText(translate('instrument.issue.VIEW_ONLY.title')!)).toBeTruthy();
});

test('the keyboard leads from the field down the rows and back, and picks', async () => {
  const onInstrumentPress = jest.fn();
  const params = { query: 'cade', mode: 'select-instrument', onInstrumentPress } as const;
  renderInApp(draw({ ...params, instrumentValidations: [SearchCommonValidateInstrumentFn.isInstrumentTradable('x')] }));
  await waitFor(() => expect(getFound()).toHaveLength(3));
  const field = screen.getByLabelText('field');
  const press = (key: string) => fireEvent.keyDown(document.activeElement!, { key });
  act(() => field.focus());
  press('ArrowDown');
  press('ArrowDown');
  expect(document.activeElement).toBe(getRows()[1]);
  press('ArrowUp');
  press('ArrowUp');
  expect(document.activeElement).toBe(field);
  press('Enter');
  await waitFor(() => expect(onInstrumentPress.mock.calls).toEqual([['CDNC_EQ']]));
  press('ArrowDown');
  press('ArrowDown');
  press('Enter');
  fireEvent.keyUp(document.activeElement!, { key: 'Enter' });
  await waitFor(() => expect(onInstrumentPress.mock.calls).toEqual([['CDNC_EQ'], ['CDN3_EQ']]));
});

test('a result that the catalogue lacks is handed over once it has come, and never without', async () => {
  const onInstrumentPress = jest.fn();
  const instrumentValidations = [SearchCommonValidateInstrumentFn.isInstrumentTradable('x')];
  renderInApp(draw({ query: 'cade', mode: 'select-instrument', onInstrumentPress, instrumentValidations }));
  await waitFor(() => expect(getFound()).toHaveLength(3));
  const path = '/instrumentarium/v2/instruments/find';
  await session.service.control('answer', { path, status: 500, body: {} });
  const { CDNC_EQ: _, ...instrumentsByTicker } = getInstrumentsByTicker();
  act(() => useInstrumentsStore.setState({ instrumentsByTicker }));
  await press(getRows()[0]!);
  await press(await screen.findByText('OK'));
  expect(onInstrumentPress).not.toHaveBeenCalled();

  await session.service.control('answer', { path });
  const instrument = holdAnswer(path);
  await press(getRows()[0]!);
  await waitFor(() => expect(useIsPressCovered.getState()).toBe(true));
  await instrument.isHeld();
  instrument.letThrough();
  await waitFor(() => expect(onInstrumentPress.mock.calls).toEqual([['CDNC_EQ']]));
  expect(useIsPressCovered.getState()).toBe(false);
});

test('whoever asks for an instrument gets one answer, once the search has gone', async () => {
  renderInApp(<Text>Below</Text>);
  const answers = [selectInstrumentFromSearch('test')];
  const field = await screen.findByTestId('search-field');
  const type = (value: string) => fireEvent.change(field, { target: { value } });
  type('cade');
  await waitFor(() => expect(getFound()).toHaveLength(3));
  // Faster than the field waits for more.
  type('');
  type('cade');
  await waitFor(() => expect(getFound()).toHaveLength(3));
  fireEvent.click(getRows()[0]!);
  fireEvent.click(getRows()[1]!);
  await expect(answers[0]).resolves.toEqual({ ok: true, data: { ticker: 'CDNC_EQ' } });
  expect(screen.queryByTestId('search-field')).toBeNull();

  answers.push(selectInstrumentFromSearch('test'));
  await screen.findByTestId('search-field');
  fireEvent.click(screen.getByTestId('screen-header-close-button'));
  await expect(answers[1]).resolves.toMatchObject({ ok: false });
});

test('a result can be put on a list as soon as the lists are there', async () => {
  const path = '/rest/watchlists/v4/pinned-lists';
  await session.service.control('answer', { path, status: 500, body: {} });
  watchlistsStore.setState({ isLoaded: false });
  useGetWatchlistsEndpoint.invalidate({});
  renderInApp(<InstrumentAddToWatchlistButton ticker="ALDR_EQ" sourceUI="test" testID="add" />);
  await press('add');
  await press(await screen.findByText('OK'));
  expect(screen.queryByTestId('create-watchlist-item')).toBeNull();
  await session.service.control('answer', { path });
  await press('add');
  expect(await screen.findByTestId('Long run-item')).toBeTruthy();
});

test('what becomes of a result is told with the query that found it', async () => {
  const told = jest.fn();
  const stop = amplitudeArch.on('logEvent', ({ name, params }) => name === 'search-result-event' && told(params));
  renderInApp(draw({ query: 'cade', mode: 'add-to-pie' }));
  await waitFor(() => expect(getFound()).toHaveLength(3));
  await pressButton('Add to the pie: Cadence Robotics');
  stop();
  expect(told.mock.calls).toEqual([[expect.objectContaining({ objectIDs: ['CDNC_EQ'], queryID: 'query-cade' })]]);
  dispatch(searchSlice.actions.global.resetPieTickers());
});

test("an earlier query's answer never shows under a later one", async () => {
  const { rerender } = renderInApp(draw({ query: 'halc' }));
  await waitFor(() => expect(getFound()).toContain('HLCN_EQ'));
  await session.service.control('delay', { path: '/1/indexes', ms: 400 });
  rerender(draw({ query: 'brack' }));
  await act(async () => {});
  expect(getFound()).toEqual([]);
  await session.service.control('delay', { path: '/1/indexes', ms: 0 });
  rerender(draw({ query: 'duneme' }));
  await waitFor(() => expect(getFound()).toEqual(['DUNE_EQ', 'DUNE']));
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(getFound()).toEqual(['DUNE_EQ', 'DUNE']);
});

test.each(['ca', ''])('a search that fails says so, whatever came before it ("%s"), and can be tried again', async (before) => {
  const { rerender } = renderInApp(draw({ query: before, isInputFocused: true }));
  await waitFor(() => expect(getRows().length > 0).toBe(before !== ''));
  await act(async () => {});
  await session.service.control('answer', { path: '/1/indexes', status: 500, body: {} });
  rerender(draw({ query: 'cad' }));
  const retry = await screen.findByText(translate('UIControls.tryAgain')!);
  expect(getFound()).toEqual([]);
  await session.service.control('answer', { path: '/1/indexes' });
  fireEvent.click(retry);
  await waitFor(() => expect(getFound()).toEqual(['CDNC_EQ', 'CDN3_EQ', 'CDNC']));
});

test('a search that failed comes by itself once it can be had', async () => {
  await session.service.control('answer', { path: '/1/indexes', status: 500, body: {} });
  renderInApp(draw({ query: 'cad' }));
  await screen.findByText(translate('UIControls.tryAgain')!);
  await session.service.control('answer', { path: '/1/indexes' });
  await waitFor(() => expect(getFound()).toEqual(['CDNC_EQ', 'CDN3_EQ', 'CDNC']), { timeout: 60_000 });
});

test('a search whose key is no longer good gets another one', async () => {
  const { baseConfig, ...others } = getReduxState(selectSearchInitialData);
  const replaced = { ...baseConfig!, applicationId: `${baseConfig!.applicationId}/replaced` };
  await session.service.control('answer', { path: '/replaced', status: 403, body: {} });
  act(() => void dispatch(searchSlice.actions.global.setInitialData({ ...others, baseConfig: replaced })));
  renderInApp(draw({ query: 'cad' }));
  await waitFor(() => expect(getFound()).toEqual(['CDNC_EQ', 'CDN3_EQ', 'CDNC']));
  expect(getReduxState(getSearchBaseConfig)).toEqual(baseConfig);
});

test('a search that could not start says so where something is typed, and can be tried again', async () => {
  const path = '/rest/instrument-search/v1/config';
  await session.service.control('answer', { path, status: 500, body: {} });
  dispatch(searchSlice.actions.global.setInitialData({}));
  renderInApp(draw({ query: 'cad' }));
  const retry = await screen.findByText(translate('UIControls.tryAgain')!);
  await session.service.control('answer', { path });
  fireEvent.click(retry);
  await waitFor(() => expect(getFound()).toEqual(['CDNC_EQ', 'CDN3_EQ', 'CDNC']));
});

test('nobody waits long for lists before they can search', async () => {
  const path = '/rest/watchlists/v6/automated-lists';
  await session.service.control('delay', { path, ms: 6000 });
  await session.logIn('edgar@example.com');
  fetchInitialSearchData();
  await waitFor(() => expect(getReduxState(isSearchReadyForUse)).toBe(true));
  expect(getReduxState(getSearchScreenListsAutomatedGroups)).toEqual([]);
  await session.service.control('delay', { path, ms: 0 });
  await waitFor(() => expect(getReduxState(getSearchScreenListsAutomatedGroups)).not.toEqual([]), { timeout: 60_000 });
});

test('pages add to the end of their section: no row moves, comes twice or goes', async () => {
  let sections!: ReturnType<typeof useSearchResultsByQuery>;
  function Sections() {
    sections = useSearchResultsByQuery('a');
    return null;
  }
  renderInApp(
    <SearchByQueryContextProvider query="a">
      <Sections />
    </SearchByQueryContextProvider>,
  );
  const read = () => [sections.tradableResults, sections.viewOnlyResults].map(({ data }) => data.map(({ ticker }) => ticker));
  await waitFor(() => expect(sections.isLoading).toBe(false));
  let [tradable, viewOnly] = read() as [string[], string[]];
  expect(tradable).toHaveLength(20);

  for (let turn = 0; !sections.viewOnlyResults.isLastPage; turn++) {
    expect(turn).toBeLessThan(60);
    const before = viewOnly.length;
    act(() => sections.viewOnlyResults.loadMore());
    await waitFor(() => expect(sections.viewOnlyResults.data.length > before || sections.viewOnlyResults.isLastPage).toBe(true));
    const next = read() as [string[], string[]];
    expect(next[0]).toEqual(tradable);
    expect(next[1].slice(0, before)).toEqual(viewOnly);
    viewOnly = next[1];
  }
  while (!sections.tradableResults.isLastPage) {
    const before = tradable;
    act(() => sections.tradableResults.loadMore());
    await waitFor(() => expect(sections.tradableResults.data.length).toBeGreaterThan(before.length));
    [tradable] = read() as [string[], string[]];
    expect(tradable.slice(0, before.length)).toEqual(before);
  }
  const all = [...tradable, ...viewOnly];
  expect(new Set(all).size).toBe(all.length);
  expect(all.length).toBeGreaterThan(390);
  // Lists report their end again and again.
  const settled = sections;
  act(() => {
    settled.tradableResults.loadMore();
    settled.viewOnlyResults.loadMore();
  });
  expect(sections).toBe(settled);
});

test('folders know how much they hold, and where the hosted search takes over', () => {
  const folders = getReduxState(selectSearchFoldersById);
  const roots = getReduxState(selectStoredSearchRootFolderIds).map((id) => folders[id]!);
  expect(roots.map(({ fallbackText }) => fallbackText)).toEqual(['Shares', 'Funds', 'Investment trusts', 'By kind and market']);
  const [shares] = roots;
  const subfolders = shared(shares);
  expect(shares!.instrumentsCountIncludingSubfoldersRecursive).toBe(subfolders.reduce((sum, count) => sum + count, 0));
  expect(extractNavigationItemFromFolder(roots[3]!, translate)).toEqual({
    type: 'browsing-folder',
    currentRefinements: { category: ['EQUITY'] },
    nextRefinements: ['type', 'exchangeName'],
    name: 'By kind and market',
  });

  function shared(folder: (typeof roots)[number] | undefined) {
    return folder?.type === 'preset' ? folder.subfolderIds.map((id) => folders[id]!.instrumentsCountIncludingSubfoldersRecursive ?? 0) : [];
  }
});

test('a folder is narrowed down by what tells its instruments apart', async () => {
  const item = {
    type: 'browsing-folder',
    name: 'Shares',
    currentRefinements: { category: ['EQUITY'], type: ['STOCK'] },
    nextRefinements: ['type', 'exchangeName'],
  } as const;
  const params = { ...DefaultSearchScreenParams, folderNavigationHistory: [item] };
  renderInApp(
    <ScreenPropsProvider value={params as unknown as ScreenProps}>
      <SearchBrowsingFolder item={item as never} />
    </ScreenPropsProvider>,
  );
  expect(await screen.findByText(/^New York \d+$/)).toBeTruthy();
});

test('a pie takes what it may hold, once', async () => {
  const { tryToAddPieTicker } = searchSlice.actions.global;
  for (const ticker of ['ALDR_EQ', 'ALDR_EQ', 'PLMW_EQ', 'OLDB_EQ', 'BRKL_EQ']) {
    dispatch(tryToAddPieTicker({ ticker, sourceUI: 'search' }));
    await act(async () => {});
  }
  await waitFor(() => expect(getReduxState(selectPieTickers)).toEqual(['ALDR_EQ', 'BRKL_EQ']));
});

test('the instruments looked at last are remembered newest first, each once', () => {
  const read = () => appLocalStorage.get('recentlyViewedInstrumentsEquity').map(({ ticker }) => ticker);
  for (const ticker of ['ALDR_EQ', 'BRKL_EQ', 'ALDR_EQ', 'NONE']) addRecentlyViewedInstrument(ticker);
  expect(read()).toEqual(['ALDR_EQ', 'BRKL_EQ']);
  const others = Object.keys(getInstrumentsByTicker()).filter((ticker) => !read().includes(ticker));
  for (const ticker of others.slice(0, MaxRecentlyViewedInstruments - 1)) addRecentlyViewedInstrument(ticker);
  expect([read().length, read().at(-1)]).toEqual([MaxRecentlyViewedInstruments, 'ALDR_EQ']);
});
