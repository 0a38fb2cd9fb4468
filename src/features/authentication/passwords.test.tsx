/*
 * Tests passwords through the rendered app and the session's service: the rules for a new one, a
 * change, the leak warning, recovery by e-mail and the wait before another verification e-mail.
 * The wrapped fetch notes the path of each POST before passing it on, so a test can count what was
 * really sent. The tests find fields and buttons by the texts a customer sees.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { delay } from '@/core/util/time';
import { pressButton, renderInApp, setUpSession } from '@/store/testing';
import { changePasswordScreen } from './changePasswordScreen';
import { calculateRemainingEmailResendCooldown, concatTextWithTimer } from './email-verification/emailVerificationCountdown';
import { checkVulnerablePassword } from './password/checkVulnerablePassword';
import { PasswordRecovery, passwordRecoveryResetPasswordScreen } from './passwordRecovery';
import { isAcceptablePassword } from './passwordRules';

const session = setUpSession();
const requests: string[] = [];
beforeAll(() => {
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    // Drops everything up to and including "/rest": "/rest/v3/account/change-password" is noted as
    // "/v3/account/change-password", the form that count() is given.
    if (init?.method === 'POST') requests.push(new URL(String(input)).pathname.replace(/.*\/rest/, ''));
    return send(input, init);
  };
});
beforeEach(() => {
  renderInApp(<></>);
  // Emptied in place, because the wrapped fetch goes on pushing into this same array.
  requests.length = 0;
});

/**
 * Waits for the field to appear, since the screens load their content lazily.
 */
const type = async (label: string, text: string) => fireEvent.change(await screen.findByLabelText(label), { target: { value: text } });
const count = (path: string) => requests.filter((request) => request === path).length;

// Each refused one breaks a single rule: "Harb-1" has 6 characters instead of 8, "harbour-1" no
// capital, "HARBOUR-1" no small letter, "Harbour-one" no digit, and the last has 3 + 68 = 71
// characters, one above the maximum. In "Ändern-1ä" the only capital is the "Ä", which a plain A-Z
// would miss.
test.each([
  ['Harbour-1', true],
  ['Harb-1', false],
  ['harbour-1', false],
  ['HARBOUR-1', false],
  ['Harbour-one', false],
  ['Ändern-1ä', true],
  [`Aa1${'x'.repeat(68)}`, false],
])('%s: %s', (password, expected) => expect(isAcceptablePassword(password)).toBe(expected));

test('a new password takes the present one, mustn’t have leaked, and is sent once', async () => {
  void changePasswordScreen.open({ sourceUI: 'test' });
  await type('Current password', 'wrong');
  await type('New password', 'Password1');
  await pressButton('Save password');
  await pressButton('Choose another password');
  // The leaked password was stopped before its request went out, so not even the wrong current
  // password was noticed.
  expect(count('/v3/account/change-password')).toBe(0);

  await type('New password', 'Harbour-1');
  await pressButton('Save password');
  await screen.findByText('That’s not your password.');
  await type('Current password', 'Practice-1');
  const path = '/rest/v3/account/change-password';
  // The change takes effect but its answer is lost, which is why the app can only say that the new
  // password may be set.
  await session.service.control('lose-answer', { path, status: 500 });
  await pressButton('Save password');
  await screen.findByText(/^Your new password may be set all the same/);
  await pressButton('OK');
  await session.service.control('lose-answer', { path });

  // Harbour-1 is the current password by now, despite the lost answer. Going back to Practice-1
  // leaves the account as the next test expects it.
  await type('Current password', 'Harbour-1');
  await type('New password', 'Practice-1');
  await delay(450);
  const save = screen.getByRole('button', { name: 'Save password' });
  // Forgets the earlier attempts, so that the count below covers these two clicks alone.
  requests.length = 0;
  fireEvent.click(save);
  fireEvent.click(save);
  await screen.findByText('Your password has changed');
  expect(count('/v3/account/change-password')).toBe(1);
  await pressButton('Close');
  await waitFor(() => expect(screen.queryByLabelText('New password')).toBeNull());
});

test('who replaces a leaked password isn’t warned of it any more', async () => {
  const path = '/rest/password-vulnerability/v1/leaked-passwords/status';
  // Makes the status say leaked, whatever the password, until the control is called again without
  // an answer.
  await session.service.control('answer', { path, status: 200, body: { leaked: true } });
  await checkVulnerablePassword('onReturnFromBackground');
  await pressButton('Change password');
  await type('Current password', 'Practice-1');
  await type('New password', 'Practice-1');
  // The warning has asked once more by then.
  await delay(450);
  await session.service.control('answer', { path });
  await pressButton('Save password');
  await pressButton('Close');
  await waitFor(() => expect(screen.queryByText('This password has leaked')).toBeNull());
});

test('a forgotten password is replaced by the link, whose token is sent as it came', async () => {
  PasswordRecovery.open({ sourceUI: 'test', prefilledEmail: 'bruno@example.com', allowInput: true });
  await pressButton('Send link');
  await screen.findByText('Check your e-mail');
  const resend = screen.getByRole('button', { name: 'Send the e-mail again' });
  // Leaves out the e-mail that was sent as the screen opened. Of the three clicks that follow, the
  // debounce lets only the first through.
  requests.length = 0;
  for (let n = 0; n < 3; n++) fireEvent.click(resend);
  await screen.findByText('We’ve sent it again');
  expect(count('/v2/password-recovery')).toBe(1);
  await pressButton('Continue');

  // The link is followed from the e-mail, while the app still waits for that.
  PasswordRecovery.open({ sourceUI: 'test' });
  await screen.findByText('Send link');
  void passwordRecoveryResetPasswordScreen.open({ token: 'bruno@example.com' }, { strategy: 'modal' });
  await type('New password', 'Harbour-1');
  await pressButton('Save password');
  await screen.findByText('Your password has changed');
  await pressButton('Close');
  // The screen that was waiting beneath the reset has to go as well, or the customer would be
  // asked for an address after setting the password.
  await waitFor(() => expect(screen.queryByText('Send link')).toBeNull());
  await expect(session.logIn('bruno@example.com')).rejects.toThrow("can't log in");
});

// With a wait of 60 seconds, 20 s after an e-mail 40 are left. The 0.4 s left after 59.6 s count
// as 0, and after 70 s the result doesn't fall below 0. A time one hour ahead, as a wrong clock
// gives, is held at 60 instead of 3660.
test.each([
  [undefined, 0, 'Resend'],
  [20_000, 40, 'Resend (40)'],
  [59_600, 0, 'Resend'],
  [70_000, 0, 'Resend'],
  [-3_600_000, 60, 'Resend (60)'],
])('%s ms after an e-mail the next one waits %s seconds', (ago, seconds, text) => {
  const cooldown = calculateRemainingEmailResendCooldown(ago === undefined ? undefined : new Date(Date.now() - ago));
  expect([cooldown, concatTextWithTimer('Resend', cooldown)]).toEqual([seconds, text]);
});
