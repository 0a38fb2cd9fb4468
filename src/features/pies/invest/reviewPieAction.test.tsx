import { screen } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { trading } from '@/features/trading/registerTrading';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { pies } from '../registerPies';
import { reviewPieActionScreen } from './reviewPieActionScreen';

setUpSession({ features: [instruments, trading, pies] });

test('whoever has confirmed a pie’s orders hears that their checks take longer than usual', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  const actionReviewRequestData = { valueOrders: [{ ticker: 'WRLD_EQ', value: 20 }], quantityOrders: [] };
  const onSubmit = () => new Promise<void>(() => {});
  void reviewPieActionScreen.open({ pieId: 1012, actionReviewRequestData, totalAmount: 20, actionType: 'invest', onSubmit });
  await pressButton('Confirm');
  expect(await screen.findByText('This takes longer than usual.', {}, { timeout: 8000 })).toBeTruthy();
});
