import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { instruments } from '@/features/instruments/registerInstruments';
import { getEquityTradingFreeFunds } from '@/features/trading/equityFreeFunds';
import { trading } from '@/features/trading/registerTrading';
import { wallets } from '@/features/wallets/registerWallets';
import { renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { piesSlice } from '../piesSlice';
import { getAllPies } from '../pieStore';
import { pies } from '../registerPies';
import { selectPieInvestWithdraw } from './pieInvestWithdrawSlice';

setUpSession({ features: [instruments, trading, wallets, pies] });

test('no deposit is asked for where the pie’s own cash pays the rest', async () => {
  renderInApp(<></>);
  await fetchAllPies(true);
  const { id, result } = getAllPies().find((pie) => pie.result.cash > 20)!;
  dispatch(piesSlice.actions.openInvest({ pieId: id, sourceUI: 'test' }));
  await screen.findByTestId('pie-amount-available', undefined, { timeout: 60_000 });
  const free = getEquityTradingFreeFunds()!;
  const invest = async (amount: number) => {
    fireEvent.change(screen.getByTestId('pie-amount'), { target: { value: String(amount) } });
    await waitFor(() => expect(getReduxState(selectPieInvestWithdraw)).toMatchObject({ amount, usedPieCash: { change: result.cash } }));
  };
  fireEvent.change(screen.getByTestId('pie-amount'), { target: { value: String(free + 5) } });
  // Nor before the service has said how much of it that takes.
  expect(screen.getByTestId('deposit-funds')).toBeTruthy();
  await invest(free + 10);
  expect(await screen.findByTestId('deposit-funds')).toBeTruthy();
  await invest(free + result.cash + 10);
  expect(await screen.findByTestId('deposit-funds-required')).toBeTruthy();
});
