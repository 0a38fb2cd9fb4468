import { fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { LayoutRouteContext } from '@/core/layout/layoutContexts';
import type { LayoutRoute } from '@/core/layout/places';
import { registerIntro } from '@/core/layout/registry';
import { getWebSocketStatus, suspendWebSocket } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { ensureHasInstruments, getInstrument, getInstrumentsByTicker, useInstrumentsStore } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { leave } from '@/store/session/logOut';
import { renderInApp, setUpSession } from '@/store/testing';
import { watchlists } from './registerWatchlists';
import { pickActiveWatchlistId } from './sync/receiveWatchlists';
import { changedLists } from './sync/unconfirmedChanges';
import { useFilteredInstruments } from './useFilteredInstruments';
import { useDeleteWatchlist, useGetWatchlistsEndpoint, useSetWatchlistInstruments } from './watchlistEndpoints';
import { WatchlistInstrumentsList } from './WatchlistInstrumentsList';
import {
  _addInstrumentToWatchlist,
  _removeInstrumentFromWatchlist,
  createWatchlist,
  deleteWatchlist,
  maybeFetchWatchlists,
  moveInstrumentInWatchlist,
  setActiveWatchlistId,
  setWatchlistsOrder,
} from './watchlistOperations';
import type { Watchlist } from './watchlistSchemas';
import { getActiveWatchlistId, getWatchlistInstruments, getWatchlistsOrder } from './watchlistsStore';

const session = setUpSession({ features: [instruments, watchlists] });
registerIntro({ component: () => null });
const LISTS = '/rest/watchlists/v4/pinned-lists';

/** As the service has them. */
const readLists = async () => {
  const result = await useGetWatchlistsEndpoint.endpoint.execute({});
  return result.ok ? result.data.lists : [];
};
const readInstruments = async (id: number) => (await readLists()).find((list) => list.id === id)?.instrumentSet.instruments;
const expectBoth = (id: number, tickers: readonly string[]) =>
  waitFor(async () => {
    expect(getWatchlistInstruments(id)).toEqual(tickers);
    expect(await readInstruments(id)).toEqual(tickers);
  });

let id: number;
const start = ['CDNC_EQ', 'WREN_EQ', 'WRLD_EQ'];
beforeEach(async () => {
  await ensureHasInstruments();
  await maybeFetchWatchlists();
  const created = await createWatchlist({ readableCaption: ' Mine ', instruments: start });
  if (!created.ok) throw new Error('No list');
  ({ id } = created.data);
  renderInApp(<></>);
});

test('quick changes all arrive, and what is not shown stays', async () => {
  _addInstrumentToWatchlist({ watchlistId: id, instrument: 'ALDR_EQ' });
  _addInstrumentToWatchlist({ watchlistId: id, instrument: 'BRKL_EQ' });
  moveInstrumentInWatchlist({ watchlistId: id, from: 4, to: 0 });
  _removeInstrumentFromWatchlist({ watchlistId: id, instrument: 'WRLD_EQ' });
  expect(getWatchlistInstruments(id)).toEqual(['BRKL_EQ', 'CDNC_EQ', 'WREN_EQ', 'ALDR_EQ']);
  await expectBoth(id, ['BRKL_EQ', 'CDNC_EQ', 'WREN_EQ', 'ALDR_EQ']);
  // Without the space that was typed around it.
  expect((await readLists()).at(-1)?.metadata.readableCaption).toBe('Mine');
});

test('rows that are moved while an earlier move is being saved stay where they were put', async () => {
  moveInstrumentInWatchlist({ watchlistId: id, from: 0, to: 2 });
  _addInstrumentToWatchlist({ watchlistId: id, instrument: 'ALDR_EQ' });
  expect(getWatchlistInstruments(id)).toEqual(['WREN_EQ', 'WRLD_EQ', 'CDNC_EQ', 'ALDR_EQ']);
  moveInstrumentInWatchlist({ watchlistId: id, from: 0, to: 1 });
  moveInstrumentInWatchlist({ watchlistId: id, from: 0, to: 3 });
  const expected = ['WREN_EQ', 'CDNC_EQ', 'ALDR_EQ', 'WRLD_EQ'];
  expect(getWatchlistInstruments(id)).toEqual(expected);
  await waitFor(() => expect(changedLists.size).toBe(0));
  await expectBoth(id, expected);
});

test('what the catalogue lacks is listed all the same', async () => {
  const { WRLD_EQ: _, ...instrumentsByTicker } = getInstrumentsByTicker();
  useInstrumentsStore.setState({ instrumentsByTicker });
  await useGetWatchlistsEndpoint.execute({}, { staleAfterMs: 0 });
  await waitFor(() => expect(getInstrument('WRLD_EQ')).toBeTruthy());
});

test('a filter that found nothing leaves no empty list behind for a moment', async () => {
  const { result, rerender } = renderHook(({ query }) => useFilteredInstruments(id, query), { initialProps: { query: 'zzz' } });
  expect(result.current).toEqual([]);
  rerender({ query: '' });
  expect(result.current).toContain('CDNC_EQ');
});

test('what was typed over one list filters no other', async () => {
  const route = { layout: { id: 'homeAdvancedModeCharts:default' } } as LayoutRoute;
  const draw = (watchlistId: number) => (
    <LayoutRouteContext value={route}>
      <WatchlistInstrumentsList isActive shouldRenderContent focusedItemCount={9} onInstrumentPress={jest.fn()} {...{ watchlistId }} />
    </LayoutRouteContext>
  );
  const { rerender } = renderInApp(draw(id));
  fireEvent.change(screen.getByRole('searchbox'), { target: { value: 'zzz' } });
  expect(await screen.findByTestId('search-no-results')).toBeTruthy();
  const empty = await createWatchlist({ readableCaption: 'New', instruments: [] });
  rerender(draw(empty.ok ? empty.data.id : 0));
  expect(screen.getByTestId('watchlist-empty-state-text')).toBeTruthy();
  expect(screen.getByRole<HTMLInputElement>('searchbox').value).toBe('');
});

test('two devices that add at the same moment both keep what they added', async () => {
  await session.service.control('delay', { path: `${LISTS}/${id}`, ms: 1500 });
  _addInstrumentToWatchlist({ watchlistId: id, instrument: 'ALDR_EQ' });
  await waitFor(async () => expect(await readInstruments(id)).toContain('ALDR_EQ'));
  // The other one hasn't heard of it.
  await useSetWatchlistInstruments.endpoint.execute({ path: { watchlistId: id }, body: [...start, 'BRKL_EQ'] });
  await session.service.control('delay', { path: `${LISTS}/${id}`, ms: 0 });
  await expectBoth(id, [...start, 'BRKL_EQ', 'ALDR_EQ']);
});

test('what another device changed while the connection was lost isn’t overwritten', async () => {
  await waitFor(() => expect(getWebSocketStatus()).toBe('connected'));
  const reconnect = suspendWebSocket('test');
  const changeElsewhere = (body: string[]) => useSetWatchlistInstruments.endpoint.execute({ path: { watchlistId: id }, body });
  await changeElsewhere([...start, 'ALDR_EQ']);
  _addInstrumentToWatchlist({ watchlistId: id, instrument: 'BRKL_EQ' });
  await expectBoth(id, [...start, 'ALDR_EQ', 'BRKL_EQ']);
  await changeElsewhere(start);
  reconnect();
  await waitFor(() => expect(getWatchlistInstruments(id)).toEqual(start));
});

test('who logs out right after a change finds it there the next time', async () => {
  const reconnect = suspendWebSocket('test');
  await session.service.control('delay', { path: LISTS, ms: 1000 });
  _addInstrumentToWatchlist({ watchlistId: id, instrument: 'BRKL_EQ' });
  await leave();
  await session.service.control('delay', { path: LISTS, ms: 0 });
  await session.logIn('ada@example.com');
  expect(await readInstruments(id)).toEqual([...start, 'BRKL_EQ']);
  reconnect();
});

test.each([
  ['refused', 400, 'Something went wrong. Please try again.'],
  ['without an answer', 502, 'Your list couldn’t be saved. Please try again.'],
])('a change that is %s is taken back, with a word', async (_name, status, words) => {
  await session.service.control('answer', { path: `${LISTS}/${id}`, status, body: {} });
  _removeInstrumentFromWatchlist({ watchlistId: id, instrument: 'CDNC_EQ' });
  expect(getWatchlistInstruments(id)).toEqual(['WREN_EQ', 'WRLD_EQ']);
  expect(await screen.findByText(words)).toBeTruthy();
  await session.service.control('answer', { path: `${LISTS}/${id}` });
  await expectBoth(id, start);
  closeAllAlerts();
});

test('a full list says so and stays as it is', async () => {
  const result = await createWatchlist({ readableCaption: 'Full', instruments: Array.from({ length: 100 }, (_, index) => `T${index}`) });
  const full = result.ok ? result.data.id : 0;
  _addInstrumentToWatchlist({ watchlistId: full, instrument: 'ALDR_EQ' });
  expect(await screen.findByText('This list is full')).toBeTruthy();
  expect(getWatchlistInstruments(full)).toHaveLength(100);
});

test('of several new orders the last one holds', async () => {
  const order = getWatchlistsOrder();
  void setWatchlistsOrder(order.toReversed());
  void setWatchlistsOrder([...order.slice(1), order[0]!]);
  await waitFor(async () => expect((await readLists()).map((list) => list.id)).toEqual([...order.slice(1), order[0]]));
  expect(getWatchlistsOrder()).toEqual([...order.slice(1), order[0]]);
});

test('another list takes the place of the active one that is deleted', async () => {
  setActiveWatchlistId({ id, isManualChange: true });
  await deleteWatchlist({ watchlistId: id });
  expect(getWatchlistsOrder()).not.toContain(id);
  expect(getWatchlistsOrder()).toContain(getActiveWatchlistId());
});

const makeList = (listId: number, instruments: string[]): Watchlist => ({
  id: listId,
  metadata: { id: listId + 10, readableCaption: '' },
  instrumentSet: { id: listId + 20, instruments },
});
const lists = [makeList(1, []), makeList(2, ['WREN_EQ']), makeList(3, ['ALDR_EQ']), makeList(4, ['BRKL_EQ'])];
test.each([
  ['the one of last time', 4, lists, 4],
  ['also by its instruments', 24, lists, 4],
  ['not if it shows nothing', 2, lists, 3],
  ['the first that shows something', undefined, lists, 3],
  ['the first when none does', 2, lists.slice(0, 2), 1],
  ['none when there is none', 4, [], undefined],
])('which list is shown at first: %s', async (_name, storedId, given, expected) => {
  expect(await pickActiveWatchlistId({ maxAllowedInstruments: 100, lists: given }, storedId)).toBe(expected);
});

test('nothing is missed of a list that is deleted while it is being saved', async () => {
  await session.service.control('delay', { path: `${LISTS}/${id}/instruments`, ms: 300 });
  for (const instrument of start) _removeInstrumentFromWatchlist({ watchlistId: id, instrument });
  await waitFor(async () => expect(await readInstruments(id)).toHaveLength(2));
  await deleteWatchlist({ watchlistId: id });
  await waitFor(() => expect(changedLists.size).toBe(0));
  await session.service.control('delay', { path: `${LISTS}/${id}/instruments`, ms: 0 });
  expect(screen.queryByText(/there any more/)).toBeNull();
});

test('a list that another device has deleted is gone here as well', async () => {
  await useDeleteWatchlist.endpoint.execute({ path: { id } });
  expect(await deleteWatchlist({ watchlistId: id })).toMatchObject({ ok: true });
  await waitFor(() => expect(getWatchlistsOrder()).not.toContain(id));
});

test('a list is there once, though its answer was lost', async () => {
  await session.service.control('lose-answer', { path: LISTS, status: 500 });
  expect(await createWatchlist({ readableCaption: 'Late' })).toMatchObject({ ok: true });
  await session.service.control('lose-answer', { path: LISTS });
  expect((await readLists()).filter(({ metadata }) => metadata.readableCaption === 'Late')).toHaveLength(1);
});
