/*
 * Opens the investment screen for one pie and then for a second without closing the first, in the
 * app with its real store, and expects the second to take the first one's place.
 */
import { screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { trading } from '@/features/trading/registerTrading';
import { wallets } from '@/features/wallets/registerWallets';
import { renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { piesSlice } from '../piesSlice';
import { getAllPies } from '../pieStore';
import { pies } from '../registerPies';
import { selectPieInvestWithdrawPieId } from './pieInvestWithdrawSlice';

setUpSession({ features: [instruments, trading, wallets, pies] });

test('whoever comes to another pie by a message can invest there, too', async () => {
  renderInApp(<></>);
  await fetchAllPies(true);
  const [first, second] = getAllPies().filter(({ action }) => !action);
  for (const { id } of [first!, second!]) {
    dispatch(piesSlice.actions.openInvest({ pieId: id, sourceUI: 'test' }));
    // The amount field looks alike for both pies, so the store has to tell whose screen is open.
    await waitFor(() => expect(getReduxState(selectPieInvestWithdrawPieId)).toBe(id));
    await screen.findByTestId('pie-amount', undefined, { timeout: 60_000 });
  }
  // The first screen may take a moment to go; two fields would mean it stayed underneath.
  await waitFor(() => expect(screen.getAllByTestId('pie-amount')).toHaveLength(1));
});
