import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { searchScreen } from './searchScreen';
import { selectPieTickers, searchSlice } from './searchSlice';

const { setPieTickers, resetPieTickers } = searchSlice.actions.global;

/** Lets the customer pick what a pie holds, beginning with the given instruments. Answers with all of it when the search has gone again. */
export async function selectPieInstrumentsFromSearch(sourceUI: string, tickers: readonly string[]): Promise<readonly string[]> {
  dispatch(setPieTickers(tickers));
  await searchScreen.openAndWait({ mode: 'add-to-pie', sourceUI, folderNavigationHistory: [] }, { strategy: 'modal' });
  const picked = getReduxState(selectPieTickers);
  dispatch(resetPieTickers());
  return picked;
}
