import { renderHook, screen, waitFor } from '@testing-library/react';
import { instruments } from '@/features/instruments/registerInstruments';
import { type AssetPendingOrder, getPendingOrdersForInstrument } from '@/store/account/pendingOrders';
import { switchAccount } from '@/store/session/switchAccount';
import { holdAnswer, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { useCancelEquityPendingOrder } from './useCancelEquityPendingOrder';

const session = setUpSession({ features: [instruments] });

const open = (accountId: number) => switchAccount({ type: 'by-account-id', accountId, subSystem: 'LIVE', sourceUI: 'more' });
const path = '/rest/public/v2/equity/order';

test.each([
  ['refused', 'answer', { status: 409, body: {} }, /^It wasn’t done/],
  ['done without an answer', 'lose-answer', { status: 500 }, /^We couldn’t find out/],
] as const)('who has another account open hears there of a cancelling that was %s', async (_how, control, fate, message) => {
  renderInApp(<></>);
  await open(101);
  const [order] = await waitFor(() => {
    const orders = getPendingOrdersForInstrument('BRKL_EQ', { sorted: false });
    expect(orders).toHaveLength(1);
    return orders;
  });
  await session.service.control(control, { path, ...fate });
  const answer = holdAnswer(path);
  const { result } = renderHook(() => useCancelEquityPendingOrder(order as AssetPendingOrder, 'test'));
  const cancelling = result.current.cancel();
  await answer.isHeld();
  await open(102);
  answer.letThrough();
  await cancelling;
  await screen.findByText(/^Cancel order: Brackley Motors \(Invest\)$/);
  await screen.findByText(message);
  await pressButton('OK');
  await session.service.control(control, { path });
});

test('who cancels an order that runs meanwhile doesn’t read that it is merely gone', async () => {
  renderInApp(<></>);
  await open(101);
  const [order] = await waitFor(() => {
    const orders = getPendingOrdersForInstrument('HLCN_EQ', { sorted: false });
    expect(orders).toHaveLength(1);
    return orders;
  });
  await session.service.control('answer', { path, status: 404, body: { code: 'OrderNotFound' } });
  const { result } = renderHook(() => useCancelEquityPendingOrder(order as AssetPendingOrder, 'test'));
  await result.current.cancel();
  await screen.findByText(/^It was carried out or cancelled/);
  await session.service.control('answer', { path });
});
