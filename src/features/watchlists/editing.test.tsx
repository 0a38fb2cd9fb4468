import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { ensureHasInstruments, parseInstruments, setInstruments } from '@/features/instruments/instrumentsStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { renderInApp, setUpSession } from '@/store/testing';
import { EditWatchlistScreenContent } from './edit-watchlist/EditWatchlistScreenContent';
import { watchlists } from './registerWatchlists';
import { useTickersForPie } from './useTickersForPie';
import { openAddToWatchlistFlyout, openCreateWatchlistFlyout } from './watchlistActions';
import { createWatchlist } from './watchlistOperations';
import { getActiveWatchlistId, getWatchlistInstruments, getWatchlistsOrder } from './watchlistsStore';

setUpSession({ features: [instruments, watchlists] });

const create = async (readableCaption: string, tickers: string[]): Promise<number> => {
  await ensureHasInstruments();
  const result = await createWatchlist({ readableCaption, instruments: tickers });
  return result.ok ? result.data.id : 0;
};

test('the arrow keys move an instrument past what is not shown', async () => {
  const id = await create('Mine', ['CDNC_EQ', 'WREN_EQ', 'BRKL_EQ']);
  renderInApp(<EditWatchlistScreenContent watchlistId={id} />);
  const handle = await screen.findByLabelText('Move Brackley Motors');
  expect(screen.getAllByTestId(/^editable-watchlist-instrument-item/)).toHaveLength(2);
  fireEvent.keyDown(handle, { key: 'ArrowUp' });
  expect(getWatchlistInstruments(id)).toEqual(['BRKL_EQ', 'CDNC_EQ', 'WREN_EQ']);
  // It is the first one.
  fireEvent.keyDown(handle, { key: 'ArrowUp' });
  expect(getWatchlistInstruments(id)).toEqual(['BRKL_EQ', 'CDNC_EQ', 'WREN_EQ']);
});

test.each([
  [
    ['CDNC_EQ', 'PLMW_EQ', 'WREN_EQ'],
    ['CDNC_EQ', 'PLMW_EQ'],
  ],
  [['PLMW_EQ', 'WREN_EQ'], []],
])('a new pie gets of %j what is on display, if it may hold any', async (tickers, expected) => {
  await ensureHasInstruments();
  expect(renderHook(() => useTickersForPie(tickers)).result.current).toEqual(expected);
});

test('a press in the list of lists adds the instrument, the next one takes it off', async () => {
  const id = await create('Späte Zinsen', []);
  renderInApp(<></>);
  await act(() => openAddToWatchlistFlyout({ ticker: 'ALDR_EQ', sourceUI: 'test', shouldAvoidKeyboard: false }));
  fireEvent.click(await screen.findByLabelText('Add to Späte Zinsen'));
  expect(getWatchlistInstruments(id)).toEqual(['ALDR_EQ']);
  // Two presses that follow sooner count as one.
  await act(() => delay(450));
  fireEvent.click(await screen.findByLabelText('Remove from Späte Zinsen'));
  await waitFor(() => expect(getWatchlistInstruments(id)).toEqual([]));
});

test('a list that the customer has made is opened', async () => {
  await create('Before', []);
  renderInApp(<></>);
  openCreateWatchlistFlyout({ type: 'new', shouldAvoidKeyboard: true });
  fireEvent.change(await screen.findByLabelText('Name'), { target: { value: 'After' } });
  fireEvent.click(screen.getByTestId('save-watchlist-button'));
  await waitFor(() => expect(screen.queryByTestId('save-watchlist-button')).toBeNull());
  expect(getActiveWatchlistId()).toBe(getWatchlistsOrder().at(-1));
});

test('a list is not called empty before its instruments are known', async () => {
  const id = await create('Slow', ['WREN_EQ']);
  setInstruments(parseInstruments([]));
  renderInApp(<EditWatchlistScreenContent watchlistId={id} />);
  expect(await screen.findByTestId('watchlist-skeleton')).toBeTruthy();
  expect(screen.queryByTestId('watchlist-empty-state-text')).toBeNull();
});
