/*
 * Opens the flyout in a LayerHost against a test server and compares the texts and buttons with
 * what the service answered. The table goes through the kinds of answer, and the last test follows
 * the button for checking details to its callback. Each case sets the server's answer before
 * opening and forces a refetch, so that an answer kept from the case before isn't shown again.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { startTestServer } from '@/core/api/testServer';
import { LayerHost } from '@/core/layout/LayerHost';
import { addRootLayer } from '@/core/layout/layers';
import { setCustomerCallbacks } from '@/store/customer/customerCallbacks';
import { limitedTradingFunctionalityFlyout } from '../limitedTradingFunctionalityFlyout';

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => {
  // React then doesn't expect updates to be wrapped in act; here they come from answers and
  // timers.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  server = await startTestServer();
  addRootLayer(() => null);
});
afterAll(() => server.stop());

const inTime = {
  activeCloseOnly: true,
  closeOnlyReason: 'RISK_TOLERANCE',
  coolingOffDeadline: '2027-01-04T10:00:00Z',
  activeVerificationRecheck: false,
};

// Columns: name, allowReducing, the service's answer, texts to find, and button labels in order.
test.each([
  ['who gets no answer', true, null, [/can sell/], ['Got it']],
  ['who may sell', true, inTime, [/can sell/, /risks/, /after 4 Jan 2027/], ['Got it']],
  ['who may only close', false, { ...inTime, closeOnlyReason: 'VULNERABILITY' }, [/can close/, /contact us/], ['Got it']],
  [
    'who can clear it up',
    true,
    { activeCloseOnly: true, closeOnlyReason: 'VERIFICATION_RECHECK', activeVerificationRecheck: true },
    [/check your details/],
    ['Check my details', 'Got it'],
  ],
])('%s reads why trading is limited, and what they can do', async (_, allowReducing, answer, texts, buttons) => {
  // With null no status and body are returned, yet the flyout has to open.
  server.answer = () => answer && [200, answer];
  render(<LayerHost />);
  expect(await limitedTradingFunctionalityFlyout.open({ allowReducing, forceRefetchReason: true })).toBe(true);
  const description = await screen.findByTestId('presentation-description');
  expect(screen.getByRole('dialog', { name: 'Your trading is limited' })).toBeTruthy();
  for (const text of texts) expect(description.textContent).toMatch(text);
  // A button without text yields an empty array, which flatMap drops.
  expect(screen.getAllByRole('button').flatMap(({ textContent }) => textContent || [])).toEqual(buttons);
  fireEvent.click(screen.getByText('Got it'));
  await waitFor(() => expect(screen.queryByTestId('presentation-description')).toBe(null));
});

test('whose details have to be confirmed again gets to that, whatever their documents say', async () => {
  const startVerificationRecheck = jest.fn();
  setCustomerCallbacks({ startVerificationRecheck });
  // The recheck flag decides here: without it the same button would open identity verification.
  server.answer = () => [200, { activeCloseOnly: true, closeOnlyReason: 'VERIFICATION_RECHECK', activeVerificationRecheck: true }];
  render(<LayerHost />);
  await limitedTradingFunctionalityFlyout.open({ allowReducing: true, forceRefetchReason: true });
  fireEvent.click(await screen.findByText('Check my details'));
  await waitFor(() => expect(startVerificationRecheck).toHaveBeenCalledTimes(1));
});
