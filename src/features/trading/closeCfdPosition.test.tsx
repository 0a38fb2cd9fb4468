import { act, renderHook, screen, waitFor } from '@testing-library/react';
import { changeSession, doubtSession, getSessionStamp, trustSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { cfdResultBreakdownFlyout } from '@/features/portfolio/cfdFlyouts';
import { getPendingOrders } from '@/store/account/pendingOrders';
import { getPositions, setPositions } from '@/store/account/positions';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { useCancelCfdPendingOrderWithAlertConfirmation } from './cancelCfdOrders';
import { closeCfdPosition, useCloseCfdPositionWithAlertConfirmation, useCloseChosenCfdPositions } from './closeCfdPositions';

const session = setUpSession({ features: [instruments], email: 'bruno@example.com' });

test.each(['position', 'instrument'] as const)('a result that is looked at closes with what it is of, and says why: %s', async (type) => {
  renderInApp(<></>);
  await waitFor(() => expect(getPositions({ sorted: false })).toHaveLength(2));
  const positions = getPositions({ sorted: false });
  // What became of one is told once.
  const { positionId, code: ticker } = positions[type === 'position' ? 0 : 1]!;
  const subject = type === 'position' ? { type, positionId } : { type, ticker };
  await act(async () => void (await cfdResultBreakdownFlyout.open({ ...subject, sourceUI: 'test' })));
  await screen.findByText('Overnight interest');
  act(() => setPositions(positions.filter((position) => position.positionId !== positionId)));
  await press(await screen.findByText('OK'));
  await waitFor(() => expect(screen.queryByText('Overnight interest')).toBeNull());
  act(() => setPositions(positions));
});

test('who is asked about a position or an order hears which one', async () => {
  renderInApp(<></>);
  await waitFor(() => expect(getPositions({ sorted: false })).toHaveLength(2));
  const { positionId } = getPositions({ sorted: false }).find(({ code }) => code === 'MERI100')!;
  const [order] = getPendingOrders({ sorted: false });
  const { result } = renderHook(() => ({
    ...useCloseCfdPositionWithAlertConfirmation(positionId, 'test'),
    ...useCancelCfdPendingOrderWithAlertConfirmation(order!.orderId, 'test'),
  }));
  for (const [ask, subject] of [
    [result.current.closePosition, /^Meridian 100.*\nResult now: /],
    [result.current.cancelOrder, /^Northern Crude/],
  ] as const) {
    act(ask);
    const message = await screen.findByText(subject, { normalizer: (text) => text });
    await press(screen.getByText('Cancel'));
    await waitFor(() => expect(message.isConnected).toBe(false));
  }
});

test('who is about to open another account hears there that a position stayed open', async () => {
  renderInApp(<></>);
  await waitFor(() => expect(getPositions({ sorted: false })).toHaveLength(2));
  const { positionId } = getPositions({ sorted: false }).find(({ code }) => code === 'MERI100')!;
  const path = '/rest/v2/trading/open-positions/close';
  await session.service.control('answer', { path, status: 409, body: { code: 'MarketClosed' } });
  const answer = holdAnswer(path);
  const closing = closeCfdPosition(positionId, 'test');
  await answer.isHeld();
  doubtSession();
  answer.letThrough();
  await delay(100);
  expect(screen.queryByTestId('modal-alert-title')).toBeNull();
  changeSession({ ...getSessionStamp(), accountId: 1 });
  trustSession();
  expect(await closing).toBe(false);
  await screen.findByText(/^Close position: Meri.* \(CFD\)$/);
  await screen.findByText(/^It wasn’t done/);
});

test('of several that were closed, another account doesn’t tell which are still there', async () => {
  renderInApp(<></>);
  const answer = holdAnswer('/rest/v1/cfd-trading/orders/bulk');
  const { result } = renderHook(() => useCloseChosenCfdPositions('home'));
  const closing = result.current.executeClose(['unknown']);
  await answer.isHeld();
  changeSession({ ...getSessionStamp(), accountId: 2 });
  answer.letThrough();
  await closing;
  expect(await screen.findByText(/^We couldn’t find out/)).toBeTruthy();
});
