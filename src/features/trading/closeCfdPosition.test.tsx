import { renderHook, screen, waitFor } from '@testing-library/react';
import { changeSession, doubtSession, getSessionStamp, trustSession } from '@/core/util/session';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { getPositions } from '@/store/account/positions';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { closeCfdPosition, useCloseChosenCfdPositions } from './closeCfdPositions';

const session = setUpSession({ features: [instruments], email: 'bruno@example.com' });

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
