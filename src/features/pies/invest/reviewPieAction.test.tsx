/*
 * Checks what a customer reads around the confirmation of a pie's orders: first the summary on its
 * own, then the review screen while a submission is still running.
 */
import { screen } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { trading } from '@/features/trading/registerTrading';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies } from '../fetchPies';
import { PieReviewSummary } from '../PieReviewSummary';
import { pies } from '../registerPies';
import { reviewPieActionScreen } from './reviewPieActionScreen';

setUpSession({ features: [instruments, trading, pies] });

test('an investment says what the pie’s own cash pays of it', async () => {
  await fetchAllPies(true);
  const actionReviewRequestData = { valueOrders: [{ ticker: 'WRLD_EQ', value: 20 }], quantityOrders: [] };
  // Of the 20 ordered, 12.5 is handed in as the pie's cash, and that part must show on a line of
  // its own.
  renderInApp(<PieReviewSummary {...{ actionReviewRequestData, totalAmount: 20, freePieCash: 12.5 }} actionType="invest" />);
  expect(await screen.findByText('From the pie’s cash')).toBeTruthy();
  expect(screen.getByText('£12.50')).toBeTruthy();
});

test('whoever has confirmed a pie’s orders hears that their checks take longer than usual', async () => {
  await fetchAllPies(true);
  // Nothing but the app itself is rendered, which gives the screen opened below a place to appear.
  renderInApp(<></>);
  const actionReviewRequestData = { valueOrders: [{ ticker: 'WRLD_EQ', value: 20 }], quantityOrders: [] };
  // Never settles, so the confirmation stays under way for as long as the test looks.
  const onSubmit = () => new Promise<void>(() => {});
  void reviewPieActionScreen.open({ pieId: 1012, actionReviewRequestData, totalAmount: 20, actionType: 'invest', onSubmit });
  await pressButton('Confirm');
  // The message comes only after a while, hence a longer wait than the single second that
  // `findByText` allows by default.
  expect(await screen.findByText('This takes longer than usual.', {}, { timeout: 8000 })).toBeTruthy();
});
