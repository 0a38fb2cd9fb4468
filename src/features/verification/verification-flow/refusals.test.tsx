/*
 * Renders the app for customers whose verification was refused and checks what each of them reads.
 * Two rejected customers get a title and a description of their own, a way to ask why, and an OK
 * that empties the flow state. A third, whose tax form came back with feedback, is asked for it
 * again. The session logs in before the app is rendered, and the flow then opens by itself or
 * through `openIdentityVerification`.
 */
import { screen, waitFor } from '@testing-library/react';
import { getReduxState } from '@/core/centralStore/centralStore';
import { getFlow } from '@/features/flows/flowsSlice';
import { flows } from '@/features/flows/registerFlows';
import { getIsAccountReadyToTrade } from '@/store/customer/customer';
import { openIdentityVerification } from '@/store/onboarding/readyToTrade';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { verification } from '../registerVerification';

const session = setUpSession({ features: [flows, verification], email: 'neve@example.com' });

test.each([
  ['who has had accounts for years', 'abel@example.com', 'We couldn’t confirm who you are', /still yours/],
  ['a newcomer', 'neve@example.com', 'We can’t open your account', /Write to us/],
])('%s reads what a rejection means for them, and whom to ask', async (_, email, title, description) => {
  await session.logIn(email);
  // The fragment is empty, so every text found below comes from what `renderInApp` draws around
  // it.
  renderInApp(<></>);
  // Whoever may trade is told at their log-in.
  if (!getIsAccountReadyToTrade()) await openIdentityVerification('account-progress');
  expect(await screen.findByText(title)).toBeTruthy();
  expect(screen.getByText(description)).toBeTruthy();
  expect(screen.getByTestId('ask-why-rejected')).toBeTruthy();
  await pressButton('OK');
  // An empty flow state shows that OK closed the flow itself, not only its text.
  await waitFor(() => expect(getReduxState(getFlow)).toEqual({}));
});

test('a tax form that is refused is asked for again with the reason', async () => {
  const documents = { id: { status: 'VERIFIED', expiresSoon: false }, w8: { status: 'REQUIRED', expiresSoon: false, feedback: 'COUNTRY' } };
  const body = { status: 'ACTIVE', documents, idProvider: null };
  // Set before the log-in, because the test never opens the flow: it must follow from this state
  // alone.
  await session.service.control('answer', { path: '/rest/v1/activation-state', status: 200, body });
  await session.logIn('ada@example.com');
  renderInApp(<></>);
  expect(await screen.findByText(/We couldn’t accept the form that you signed last/)).toBeTruthy();
});
