/*
 * Runs the second-factor flow in the rendered app against a service whose answers the tests can
 * set per path. A refused request or log-in opens a question; the test enters a code, closes the
 * screen or changes the session, and then checks what the waiting promise gives. Such a promise
 * settles only when its question ends, so tests start it, act on the screen and await it last.
 * Alerts are closed within the tests, because several of them check that one appears or stays
 * away.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { handleBackPress } from '@/core/layout/backPress';
import { closeLayers } from '@/core/layout/layers';
import type { TwoFactorAuthError } from '@/core/schemas/twoFactorAuth';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { verification } from '@/features/verification/registerVerification';
import { getCustomerEmail, setCustomerLoggedOut } from '@/store/customer/customer';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { SelfieLoadingContent } from './second-factor/SelfieLoadingContent';
import { createTwoFactorQuestion } from './second-factor/twoFactorQuestion';
import { startTwoFactor } from './startTwoFactor';
import { handleTwoFactorAuthenticationRequiredError, withTwoFactorAuthenticationHandling } from './twoFactorProcedure';
import { checkTwoFactorAuthenticationStatus } from './twoFactorStatus';
import { VerifyTwoFactorAuthentication } from './VerifyTwoFactorAuthentication';

const session = setUpSession({ features: [{ start: startTwoFactor }, verification] });

/**
 * Waits for the field, so it may follow directly on the request that opens the question. The tests
 * expect the outcome of a full code with no further press.
 */
const enterCode = async (code: string) => fireEvent.change(await screen.findByLabelText('Six-digit code'), { target: { value: code } });
/**
 * The screen goes some time after the answer, hence the wait; `queryByText` gives null for a
 * missing text where `findByText` would fail.
 */
const expectNoQuestion = () => waitFor(() => expect(screen.queryByText('Enter your code')).toBeNull());

test('a log-in asks until the code is right', async () => {
  renderInApp(<></>);
  // Not awaited here: the log-in stays pending until the right code is in, so awaiting it now
  // would hang the test.
  const logIn = session.logIn('gina@example.com');
  await enterCode('111111');
  await screen.findByText('That didn’t work. Wait for the next code.');
  // A refused code leaves the earlier customer in place; the switch comes only with the accepted
  // one.
  expect(getCustomerEmail()).toBe('ada@example.com');
  // The space is deliberate: a code typed in two groups has to pass just like "482193".
  await enterCode('482 193');
  await logIn;
  expect(getCustomerEmail()).toBe('gina@example.com');
  await expectNoQuestion();
});

test('requests that are refused at once ask one question, and each learns how it ends', async () => {
  renderInApp(<></>);
  // A session that goes on without a password hasn't given it.
  const headers = { 'Content-Type': 'application/json' };
  await fetch(`${session.service.url}/live/rest/v1/login/token`, { method: 'POST', headers, body: JSON.stringify({ token: '' }) });
  const ask = () =>
    Promise.all([checkTwoFactorAuthenticationStatus('my-account'), checkTwoFactorAuthenticationStatus('privacy-and-security')]);

  // Both checks are refused while one question is open. The second finds `running` set and gets
  // the same promise, so there is one screen and one answer for the two.
  const refused = ask();
  expect(await screen.findAllByText('Enter your code')).toHaveLength(1);
  fireEvent.click(screen.getByTestId('screen-header-close-button'));
  expect(await refused).toMatchObject([{ ok: false }, { ok: false }]);
  await expectNoQuestion();

  // A second round shows that the first cleared `running`. Had it stayed, both would get the old
  // "no" at once and no field would appear for the code.
  const passed = ask();
  await enterCode('482193');
  expect(await passed).toMatchObject([{ ok: true }, { ok: true }]);
  await expectNoQuestion();
});

test('who is to prove that it is them hears when that isn’t possible, and nothing when they leave the question', async () => {
  const onSuccessfulVerification = jest.fn();
  renderInApp(<VerifyTwoFactorAuthentication onSuccessfulVerification={onSuccessfulVerification} />);
  const verify = /Show that it’s you/;
  // A 500 holds no demand, so it comes back as an ordinary failure and its alert is shown.
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/validate', status: 500 });
  fireEvent.click(screen.getByText(verify));
  expect(await screen.findByTestId('modal-alert')).toBeTruthy();
  act(closeAllAlerts);

  // `demand` is declared further down, which works because this body runs after the whole module
  // has been evaluated.
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/validate', status: 403, body: demand });
  await press(screen.getByText(verify));
  await screen.findByText('Enter your code');
  fireEvent.click(screen.getByTestId('screen-header-close-button'));
  await expectNoQuestion();
  await waitFor(() => expect(screen.queryByTestId('modal-alert')).toBeNull());
  expect(onSuccessfulVerification).not.toHaveBeenCalled();
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/validate' });
});

/**
 * Has the shape that `TwoFactorAuthErrorSchema` accepts. "otp" leads to the authenticator screen;
 * a test that needs another screen overrides only `authenticationType`. It names no `action`, so
 * the question is opened with "request" as its source.
 */
const demand: TwoFactorAuthError = {
  code: 'BusinessException',
  context: {
    authenticationType: 'otp',
    isSelfieVerificationAllowed: true,
    devices: [],
    verificationProvider: 'ONFIDO',
    shouldAskToTrustDevice: true,
  },
};

test('only a demand for the second factor asks for it, and what was refused is made again once', async () => {
  renderInApp(<></>);
  const onAuthenticationStatusChange = jest.fn();
  const other = { ok: false as const, error: { info: { code: 'BusinessException', context: {} } } };
  // `toBe` compares identity: an error that is no demand has to come back as the very same object,
  // with nothing added.
  expect(await withTwoFactorAuthenticationHandling(async () => other, { onAuthenticationStatusChange })).toBe(other);
  expect(onAuthenticationStatusChange).not.toHaveBeenCalled();

  // With a retry the request runs twice and fails the second time. Without one it runs once, and
  // the accepted code alone gives `ok({})`.
  for (const [retryFailedAction, times] of [
    [true, 2],
    [false, 1],
  ] as const) {
    // Refuses each time, even after a right code, to reach the branch in which the repeated
    // request is demanded a second factor again.
    const execute = jest.fn(async () => ({ ok: false as const, error: { info: demand } }));
    const result = withTwoFactorAuthenticationHandling(execute, { onAuthenticationStatusChange, retryFailedAction });
    await enterCode('482193');
    const { ok, error } = (await result) as { ok: boolean; error?: { handle?: () => void } };
    expect(ok).toBe(!retryFailedAction);
    expect(execute).toHaveBeenCalledTimes(times);
    await expectNoQuestion();
    if (ok) continue;
    // The procedure puts its own `handle` on the repeated error; without it the customer would
    // have entered a good code and heard nothing.
    act(() => error?.handle?.());
    await screen.findByText('Something went wrong. Please try again.');
    act(closeAllAlerts);
  }
  // The mock has gathered the calls of both rounds, so only the first two are compared.
  // `isSuccess` is true although that round's request failed in the end: it speaks of the code,
  // not of the request.
  expect(onAuthenticationStatusChange.mock.calls.slice(0, 2)).toEqual([[{ inProgress: true }], [{ inProgress: false, isSuccess: true }]]);
});

test('the code of another device is asked for, and stays when it could not be checked', async () => {
  renderInApp(<></>);
  const check = { path: '/rest/v3/two-factor-auth/authentication-code' };
  await session.service.control('answer', { ...check, status: 500 });
  const answer = handleTwoFactorAuthenticationRequiredError({
    ...demand,
    context: { ...demand.context, authenticationType: 'trusted-device-confirmation' },
  });
  // Continue with an empty field gives a hint and leaves the question open.
  await press(await screen.findByText('Continue'));
  await screen.findByText('Fill this in first.');
  await enterCode('482193');
  await screen.findByTestId('modal-alert');
  act(closeAllAlerts);
  await session.service.control('answer', check);
  // Nothing is typed again: the field still holds 482193 after the failed check, and the press
  // sends it once more.
  await press(screen.getByText('Continue'));
  expect(await answer).toBe(true);
});

test('whoever goes to another account meanwhile is asked nothing, and nothing is sent from there', async () => {
  renderInApp(<></>);
  // Takes over the resolver of the pending request, so that the test can let the refusal arrive
  // after the new log-in.
  let answer = () => {};
  const execute = jest.fn(async () => {
    await new Promise<void>((resolve) => (answer = resolve));
    return { ok: false as const, error: { info: demand } };
  });
  const result = withTwoFactorAuthenticationHandling(execute);
  await session.logIn('ada@example.com');
  answer();
  // If the question did appear, the race would give its element, which has no `ok: false`, and the
  // match would fail.
  expect(await Promise.race([result, screen.findByText('Enter your code')])).toMatchObject({ ok: false });
  expect(execute).toHaveBeenCalledTimes(1);
});

// Each of these has to end the question with false. One that didn't would leave the promise
// pending and `running` set, and later demands would wait for it too.
test.each([
  ['the back button', () => void handleBackPress()],
  ['a link that clears the screen', () => closeLayers({ maxZIndex: 0 })],
  ['a log-out', setCustomerLoggedOut],
])('%s is a no', async (_name, leave) => {
  renderInApp(<></>);
  const answer = handleTwoFactorAuthenticationRequiredError(demand);
  await screen.findByText('Enter your code');
  leave();
  expect(await answer).toBe(false);
});

test('a selfie that couldn’t be sent isn’t being looked at, until it is sent again', async () => {
  const path = '/rest/v3/selfie-check/reauth/start';
  await session.service.control('answer', { path, status: 500, body: {} });
  const onEnded = jest.fn();
  // `check` accepts whatever it gets, so `onEnded(true)` depends only on the selfie having been
  // sent. It may name `question` because it runs after the assignment.
  const question = createTwoFactorQuestion({ demand: demand.context, check: () => question.accept(), onEnded });
  // The content is rendered without its screen, so a fixed context stands in for what the screen
  // would supply.
  renderInApp(<SelfieLoadingContent question={question} useScreenContext={() => [{ id: 'test', question }, () => {}]} />);
  await screen.findByText('We couldn’t check your selfie');
  expect(screen.queryByText('Looking at your selfie')).toBeNull();
  act(closeAllAlerts);
  await session.service.control('answer', { path });
  await press('retry-button');
  await waitFor(() => expect(onEnded).toHaveBeenCalledWith(true));
});
