/*
 * Takes the loss certificate tile through a request and then a cancellation, both with a lost
 * answer. The warning must stay away after the first, where the button to cancel turns up, and
 * appear after the second.
 */
import { screen, waitFor } from '@testing-library/react';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { tax } from '../registerTax';
import { TaxOverviewLossCertificateTile } from './LossCertificateTile';

const session = setUpSession({ features: [tax], email: 'greta@example.com' });
const path = '/rest/taxes/v1/loss-certificate';

test('who gets no answer is only warned of a certificate that wasn’t asked for', async () => {
  renderInApp(<TaxOverviewLossCertificateTile />);
  await session.service.control('lose-answer', { path, status: 500 });
  await press('request-loss-certificate');
  await press('confirm-request-loss-certificate');
  await screen.findByTestId('cancel-loss-certificate');
  // The confirmation has to be gone first, as the check for a missing warning would otherwise pass
  // before the request has ended.
  await waitFor(() => expect(screen.queryByTestId('confirm-request-loss-certificate')).toBeNull());
  expect(screen.queryByText(/didn’t answer/)).toBeNull();

  await session.service.control('lose-answer', { path });
  await session.service.control('answer', { path, status: 500, body: {} });
  await press('cancel-loss-certificate');
  await press('confirm-cancel-loss-certificate');
  await screen.findByText(/didn’t answer/);
  expect(screen.getByTestId('cancel-loss-certificate')).toBeTruthy();
});
