import { screen, waitFor } from '@testing-library/react';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { ensureAccountHasUnrestrictedTrading } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { instruments } from '@/features/instruments/registerInstruments';
import { trading } from '@/features/trading/registerTrading';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { fetchAllPies, fetchPie } from '../fetchPies';
import { pieInvestWithdrawScreen } from '../invest-withdraw/pieInvestWithdrawScreen';
import { maybeSubmitPieInvestWithdraw } from '../invest-withdraw/submitPieInvestWithdraw';
import { extractIsPieActionInProgress } from '../pieFacts';
import { useExecutePieInvest, useExecutePieWithdraw } from '../pieOrderEndpoints';
import { PieReviewSummary } from '../PieReviewSummary';
import { getPie } from '../pieStore';
import { pies } from '../registerPies';
import { reviewPieActionScreen } from './reviewPieActionScreen';

const session = setUpSession({ features: [instruments, trading, pies] });

test('an investment says what the pie’s own cash pays of it', async () => {
  await fetchAllPies(true);
  const actionReviewRequestData = { valueOrders: [{ ticker: 'WRLD_EQ', value: 20 }], quantityOrders: [] };
  renderInApp(<PieReviewSummary {...{ actionReviewRequestData, totalAmount: 20, freePieCash: 12.5 }} actionType="invest" />);
  expect(await screen.findByText('From the pie’s cash')).toBeTruthy();
  expect(screen.getByText('£12.50')).toBeTruthy();
});

test('who sells whole holdings reads what they bring now, in the title as in the total', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  const actionReviewRequestData = { valueOrders: [], quantityOrders: [{ ticker: 'WRLD_EQ', quantity: -1 }] };
  const orders = { pieId: 1012, actionReviewRequestData, totalAmount: 500, freePieCash: 10, actionType: 'withdraw' } as const;
  void reviewPieActionScreen.open({ ...orders, onSubmit: async () => {} });
  const values = await screen.findAllByTestId('review-order-item-value');
  expect(await screen.findByText(`Take out ${values.at(-1)!.textContent}`)).toBeTruthy();
  reviewPieActionScreen.closeAllModals();
});

test('whoever has confirmed a pie’s orders hears that their checks take longer than usual', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  const actionReviewRequestData = { valueOrders: [{ ticker: 'WRLD_EQ', value: 20 }], quantityOrders: [] };
  const onSubmit = () => new Promise<void>(() => {});
  void reviewPieActionScreen.open({ pieId: 1012, actionReviewRequestData, totalAmount: 20, actionType: 'invest', onSubmit });
  await pressButton('Confirm');
  expect(await screen.findByText('This takes longer than usual.', {}, { timeout: 60_000 })).toBeTruthy();
});

test('what was entered stays where the pie can’t be read before its orders are sent', async () => {
  renderInApp(<></>);
  const close = jest.spyOn(pieInvestWithdrawScreen, 'closeAllModals');
  const sent = jest.fn();
  const stop = useExecutePieWithdraw.onWillExecute(sent);
  const path = '/rest/autoinvest/v1/bucket-results';
  await session.service.control('answer', { path, status: 500, body: {} });
  const common = { pieId: 1012, mode: 'withdraw', amount: 600, freePieCash: 0, distributionType: 'BY_TARGETS', withdrawAll: true } as const;
  await maybeSubmitPieInvestWithdraw({ ...common, orders: [], tickers: [], dataByTicker: {} }, () => true);
  expect(await screen.findByText(/Something went wrong/)).toBeTruthy();
  closeAllAlerts();
  await session.service.control('answer', { path });
  expect(sent).not.toHaveBeenCalled();
  expect(close).not.toHaveBeenCalled();
  close.mockRestore();
  stop();
});

test('cash that another device has invested meanwhile is neither paid out in vain nor taken from the account instead', async () => {
  renderInApp(<></>);
  const pieId = 1012;
  const { cash } = getPie(pieId)!.result;
  expect(cash).toBeGreaterThan(0);
  const orders = [{ ticker: 'WRLD_EQ', change: cash }];
  await useExecutePieInvest.endpoint.execute({ path: { pieId }, query: { distributionType: 'CUSTOM' }, body: { amount: cash, orders } });
  await waitFor(async () => {
    await fetchPie(pieId, true);
    expect(extractIsPieActionInProgress(getPie(pieId))).toBe(false);
  });
  const sent = jest.fn();
  const stops = [useExecutePieInvest, useExecutePieWithdraw].map((endpoint) => endpoint.onWillExecute(sent));
  const common = { pieId, amount: cash, freePieCash: cash, distributionType: 'BY_TARGETS', withdrawAll: false } as const;
  for (const mode of ['invest', 'withdraw'] as const) {
    await maybeSubmitPieInvestWithdraw({ ...common, mode, orders: [], tickers: [], dataByTicker: {} }, () => true);
    expect(await screen.findByText('The pie has changed')).toBeTruthy();
    closeAllAlerts();
  }
  expect(sent).not.toHaveBeenCalled();
  stops.forEach((stop) => stop());
});

test('who may only sell since they began hears it before they begin again', async () => {
  renderInApp(<></>);
  expect(await ensureAccountHasUnrestrictedTrading()).toBe(true);
  const reason = '/rest/trading/v1/customers/close-only-reason';
  const invest = '/rest/autoinvest/buckets/1012/fund';
  await session.service.control('answer', { path: reason, status: 200, body: 'RISK_TOLERANCE' });
  await session.service.control('answer', { path: invest, status: 403, body: { code: 'CustomerCloseOnly' } });
  const orders = [{ ticker: 'WRLD_EQ', change: 20 }];
  const query = { distributionType: 'CUSTOM' } as const;
  const result = await useExecutePieInvest.endpoint.execute({ path: { pieId: 1012 }, query, body: { amount: 20, orders } });
  if (!result.ok) result.error.handle();
  await pressButton('Got it');
  expect(await ensureAccountHasUnrestrictedTrading()).toBe(false);
  await pressButton('Got it');
  for (const path of [reason, invest]) await session.service.control('answer', { path });
  useGetCustomerCloseOnlyReason.reset();
});
