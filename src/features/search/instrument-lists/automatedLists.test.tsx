/*
 * Tests automated lists from the store up to the screen, against a mock service whose answers can
 * be switched to failures. It covers merging, loading on opening, retries by hand and by
 * themselves, socket updates, and the difference between a list that is empty and one whose
 * instruments couldn't be loaded. Two small tables check the splitting of prices and the spreading
 * of tags over rows. The tests share one session and store, and later ones use the lists that
 * earlier ones have loaded, so their order matters.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { ContainerProvider } from '@/core/layout/container';
import type { ScreenProps } from '@/core/layout/screenProps';
import { emitMockWebSocketEvent, socketLayerEvents } from '@/core/socket/connection';
import { delay } from '@/core/util/time';
import { getInstrumentsByTicker, parseInstruments, setInstruments } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { renderInApp, setUpSession } from '@/store/testing';
import { useGetFeaturedListEndpoint } from '../automatedListCalls';
import { storeAutomatedLists } from '../automatedLists';
import { fetchInitialSearchData } from '../fetchInitialSearchData';
import { search } from '../registerSearch';
import { searchSlice } from '../searchSlice';
import { toRows } from '../start-page/MultiRowTagsHorizontalList';
import {
  type AutomatedListsRoot,
  getAutomatedInstrumentList,
  getSearchScreenListsAutomatedGroups,
  searchScreenListsSlice,
} from '../start-page/searchScreenListsSlice';
import { automatedListsSlice } from './automatedListsSlice';
import { splitPrice } from './InstrumentsListItem';
import type { InstrumentsListScreenParams } from './instrumentsListScreen';
import { InstrumentsListScreenContent } from './InstrumentsListScreenContent';

const session = setUpSession({ features: [instruments, search] });

const getList = (id: number) => getReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, id));
const metadata = { id: 1, readableCaption: 'Sea', icon: '⚓' };

test('a refreshed list has just its new instruments, and keeps them when only its name comes', () => {
  storeAutomatedLists([{ id: 0, metadata, instrumentSet: { id: 7, instruments: ['A', 'B', 'C'] } }]);
  // Arrays merge position by position in the slice, which alone would give D, B, C. The
  // expectation holds storeAutomatedLists to replacing the instruments as a whole.
  storeAutomatedLists([{ id: 0, metadata, instrumentSet: { id: 7, instruments: ['D'] } }]);
  expect(getList(0)?.instrumentSet?.instruments).toEqual(['D']);
  // Neither the icon nor the instruments are in this record, and both have to survive it.
  storeAutomatedLists([{ id: 0, metadata: { id: 1, readableCaption: 'Ocean' } }]);
  expect(getList(0)).toEqual({
    id: 0,
    metadata: { ...metadata, readableCaption: 'Ocean' },
    instrumentSet: { id: 7, instruments: ['D'] },
  });
  // The event names the instrument set, 7, and not the list, 0. GONE_EQ must not get into the
  // list.
  emitMockWebSocketEvent('watchlist', { watchlistId: 7, instrumentCodes: ['ALDR_EQ', 'GONE_EQ'] });
  expect(getList(0)?.instrumentSet?.instruments).toEqual(['ALDR_EQ']);
  // Takes the made-up list away before the next test; an update for set 7 that comes later finds
  // no list to change.
  dispatch(automatedListsSlice.actions.resetState());
});

/**
 * The size comes from the provider, so a test picks the layout by a number and needs no real
 * window.
 */
const draw = (id: number, width = 390) =>
  renderInApp(
    <ContainerProvider value={{ width, height: 844, insets: { top: 0, right: 0, bottom: 0, left: 0 } }}>
      <InstrumentsListScreenContent
        {...({
          id,
          sourceUI: 'test',
          hideHeader: false,
          // An empty context and a setter that does nothing are enough for the content, which
          // publishes its opacity but doesn't read it back.
          useScreenContext: () => [{}, () => {}],
        } as unknown as ScreenProps<InstrumentsListScreenParams>)}
      />
    </ContainerProvider>,
  );

test('a theme brings its instruments when it opens; a failure offers another try, and an empty list says so', async () => {
  // The catalogue has to be there first, as lists are matched against its instruments.
  await waitFor(() => expect(Object.keys(getInstrumentsByTicker()).length).toBeGreaterThan(0));
  fetchInitialSearchData();
  await waitFor(() => expect(getReduxState(getSearchScreenListsAutomatedGroups)).toHaveLength(2));
  const themes = getReduxState(getSearchScreenListsAutomatedGroups)[1]!.content;
  const [first, last] = [themes[0]!, themes.at(-1)!];
  // A theme arrives without instruments. This makes sure that the later ones come from opening it.
  expect(getList(first)?.instrumentSet).toBeUndefined();

  // The path keeps failing until the same control is sent for it without a status.
  await session.service.control('answer', { path: '/rest/watchlists/v6', status: 500, body: {} });
  const { unmount } = draw(first);
  const retry = await screen.findByTestId('retry-button');
  await session.service.control('answer', { path: '/rest/watchlists/v6' });
  fireEvent.click(retry);
  await waitFor(() => expect(getList(first)?.instrumentSet?.instruments.length).toBeGreaterThan(3));
  await waitFor(() => expect(screen.queryByTestId('retry-button')).toBeNull());
  unmount();

  await session.service.control('answer', { path: '/rest/watchlists/v6', status: 500, body: {} });
  // Another theme than before, because the first has its instruments by now and wouldn't be
  // fetched again.
  const { unmount: leave } = draw(themes[1]!);
  await screen.findByTestId('retry-button');
  await session.service.control('answer', { path: '/rest/watchlists/v6' });
  // Nobody has to press.
  await waitFor(() => expect(screen.queryByTestId('retry-button')).toBeNull(), { timeout: 60_000 });
  leave();

  // The two widths run the empty state through both layouts.
  for (const width of [1000, 390]) {
    const { unmount: close } = draw(last, width);
    await screen.findByText('Nothing here today');
    // A retry button that came late would slip past a check made at once, so it gets a moment to
    // appear.
    await delay(100);
    expect(screen.queryByTestId('retry-button')).toBeNull();
    close();
  }
});

test('what moves today is asked for again once the socket is back', async () => {
  const [id] = getReduxState(getSearchScreenListsAutomatedGroups)[0]!.content;
  const { instruments: now } = getList(id!)!.instrumentSet!;
  // The list is cut to one ticker by hand, so its old length shows that it was fetched anew. The
  // fetch by id wouldn't do that, as it leaves a list with instruments alone.
  dispatch(automatedListsSlice.actions.updateListInstruments({ listId: id!, tickers: ['ALDR_EQ'] }));
  socketLayerEvents.emit('settled');
  await waitFor(() => expect(getList(id!)?.instrumentSet?.instruments).toHaveLength(now.length));
});

test('a list whose instruments don’t come isn’t taken for an empty one', async () => {
  // The ids are noted before the reset below, which empties the groups they come from.
  const [shown, theme] = getReduxState(getSearchScreenListsAutomatedGroups).map(({ content }) => content[0]!);
  const catalogue = getInstrumentsByTicker();
  dispatch(automatedListsSlice.actions.resetState());
  dispatch(searchScreenListsSlice.actions.resetState());
  // With just one instrument known, the others have to be asked for, and the next line makes that
  // request fail.
  setInstruments(parseInstruments([catalogue.ALDR_EQ!]));
  await session.service.control('answer', { path: '/instrumentarium/v2/instruments/find', status: 500, body: {} });
  dispatch(searchSlice.actions.global.fetchSearchScreenLists());
  await waitFor(() => expect(getReduxState(getSearchScreenListsAutomatedGroups)).toHaveLength(2));
  // The list is stored without a set rather than with an empty one, which would read as a list
  // with nothing in it.
  expect(getList(shown!)?.instrumentSet).toBeUndefined();
  // Here the theme itself arrives but its instruments don't, so nothing is stored and the screen
  // offers retry.
  const { unmount } = draw(theme!);
  const retry = await screen.findByTestId('retry-button');
  await session.service.control('answer', { path: '/instrumentarium/v2/instruments/find' });
  fireEvent.click(retry);
  await waitFor(() => expect(getList(theme!)?.instrumentSet?.instruments.length).toBeGreaterThan(3));
  unmount();

  // What stands above all lists may come before the catalogue.
  dispatch(automatedListsSlice.actions.resetState());
  setInstruments(parseInstruments([]));
  // A stale time of 0 forces a new request, so the answer meets the empty catalogue and not an
  // earlier result.
  const featured = await useGetFeaturedListEndpoint.execute({}, { staleAfterMs: 0 });
  setInstruments(parseInstruments(Object.values(catalogue)));
  const id = featured.ok ? featured.data!.data.id : 0;
  await waitFor(() => expect(getList(id)?.instrumentSet?.instruments.length).toBeGreaterThan(3));

  // What has just come to the market joins a list that is there already.
  const set = getList(id)!.instrumentSet!;
  const instrumentCodes = set.instruments.slice(0, 2);
  // The first of the two tickers leaves the catalogue, so the event's first update can't place it.
  // It joins after the fetch, which is why the expectation waits, and it has to come back in the
  // order of the event.
  setInstruments(parseInstruments(Object.values(catalogue).filter(({ ticker }) => ticker !== instrumentCodes[0])));
  emitMockWebSocketEvent('watchlist', { watchlistId: set.id, instrumentCodes });
  await waitFor(() => expect(getList(id)?.instrumentSet?.instruments).toEqual(instrumentCodes));
});

// The small digits are counted back from the last digit and not from the end of the text: in the
// second case that is the 2, and the currency sign with its space becomes the third part. With 0
// the whole price stays in the first part.
test.each([
  ['£9.682', 1, ['£9.68', '2', '']],
  ['9,682 €', 1, ['9,68', '2', ' €']],
  ['£18.40', 0, ['£18.40', '', '']],
] as const)('of %s the last %i digits are small', (text, digits, expected) => expect(splitPrice(text, digits)).toEqual(expected));

// Rows are filled up in turn and not evened out: 12 tags give 5, 5 and 2, not three rows of 4. For
// 16 tags three rows of 5 would hold just 15, so a row takes 6. Without a limit there is one row.
test.each([
  [12, 3, [5, 5, 2]],
  [16, 3, [6, 6, 4]],
  [3, 3, [3]],
  [8, undefined, [8]],
])('%i tags in at most %s rows', (count, rows, expected) =>
  expect(toRows(Array.from({ length: count }), rows).map((row) => row.length)).toEqual(expected),
);
