/*
 * Checks what `cancelWithdrawalRequest` returns and shows when the service gives no clear answer,
 * and when the account changes while it waits. A controlled service supplies the answers, and the
 * rendered app is there so that messages can be found on the screen.
 */
import { screen, waitFor } from '@testing-library/react';
import { changeSession, getSessionStamp } from '@/core/util/session';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { cancelWithdrawalRequest } from './cancelWithdrawalRequest';
import { useGetWithdrawalRequests } from './withdrawalRequests';

const session = setUpSession({ email: 'juno@example.com' });

// Columns are the status in the list of requests, the expected result and the number of warnings.
// After a 504, `CANCELLED` counts as success without a warning, whereas `UNDER_REVIEW` gives false
// and one warning.
test.each([
  ['CANCELLED', true, 0],
  ['UNDER_REVIEW', false, 1],
] as const)('a cancellation that nobody answers has the outcome that the requests show: %s', async (status, isCancelled, warnings) => {
  renderInApp(<></>);
  const request = { id: '7', currency: 'GBP', quantity: 1200, status, time: '2026-01-05T10:00:00Z' };
  await session.service.control('answer', { path: '/rest/v4/withdraw/requests', status: 200, body: [request] });
  await session.service.control('answer', { path: '/rest/v3/withdraw/requests', status: 504, body: {} });
  expect(await cancelWithdrawalRequest('7')).toBe(isCancelled);
  await waitFor(() => expect(screen.queryAllByText(/It may have gone through all the same/)).toHaveLength(warnings));
});

test('who has another account open hears there that a withdrawal wasn’t cancelled', async () => {
  renderInApp(<></>);
  const request = { id: '7', currency: 'GBP', quantity: 1200, status: 'UNDER_REVIEW', time: '2026-01-05T10:00:00Z' };
  await session.service.control('answer', { path: '/rest/v4/withdraw/requests', status: 200, body: [request] });
  // Loads the requests while the first account is still open.
  await useGetWithdrawalRequests.prefetchFirstPage({});
  const path = '/rest/v3/withdraw/requests';
  await session.service.control('answer', { path, status: 409, body: {} });
  const answer = holdAnswer(path);
  const cancelling = cancelWithdrawalRequest('7');
  // The account may change only once the request is on its way; otherwise the cancellation would
  // start in the new session, and the test would miss its case.
  await answer.isHeld();
  changeSession({ ...getSessionStamp(), accountId: 1 });
  answer.letThrough();
  expect(await cancelling).toBe(false);
  // The message has to name the withdrawal and its account, because the customer is now looking at
  // another one. 1200 in GBP reads as £1,200.00.
  await screen.findByText('Cancel withdrawal: £1,200.00 (Invest)');
  await screen.findByText(/^It wasn’t done/);
});
