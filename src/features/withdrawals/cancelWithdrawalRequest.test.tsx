import { screen } from '@testing-library/react';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { cancelWithdrawalRequest } from './cancelWithdrawalRequest';
import { useGetWithdrawalRequests } from './withdrawalRequests';

const session = setUpSession({ email: 'juno@example.com' });

test('who has another account open hears there that a withdrawal wasn’t cancelled', async () => {
  renderInApp(<></>);
  const request = { id: '7', currency: 'GBP', quantity: 1200, status: 'UNDER_REVIEW', time: '2026-01-05T10:00:00Z' };
  await session.service.control('answer', { path: '/rest/v4/withdraw/requests', status: 200, body: [request] });
  await useGetWithdrawalRequests.prefetchFirstPage({});
  const path = '/rest/v3/withdraw/requests';
  await session.service.control('answer', { path, status: 409, body: {} });
  const answer = holdAnswer(path);
  const cancelling = cancelWithdrawalRequest('7');
  await answer.isHeld();
  changeSession({ ...getSessionStamp(), accountId: 1 });
  answer.letThrough();
  expect(await cancelling).toBe(false);
  await screen.findByText('Cancel withdrawal: £1,200.00 (Invest)');
  await screen.findByText(/^It wasn’t done/);
});
