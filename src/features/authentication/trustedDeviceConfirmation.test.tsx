import { fireEvent, screen, waitFor } from '@testing-library/react';
import { socketLayerEvents } from '@/core/socket/connection';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { Time, delay } from '@/core/util/time';
import { useVerifyAuthorization } from '@/features/verification/useVerifyAuthorization';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import {
  checkFor2FATrustedDeviceConfirmation,
  rememberFraudWarningConsent,
  set2FACodeFraudWarningTimeout,
  useGet2FAConfirmationStatus,
} from './checkFor2FATrustedDeviceConfirmation';
import { startFollowingTwoFactor } from './second-factor/followTwoFactor';
import { useRejectDevice } from './trustedDeviceConfirmationEndpoints';
import { trustedDeviceConfirmationCodeScreen } from './trustedDeviceConfirmationScreens';
import { useCloseTwoFactorAuthConfirmationScreenWithSession } from './twoFactorEndpoints';
import { useSwitchTrustedDevicePreference } from './twoFactorPreference';

const session = setUpSession();

const path = '/rest/v3/two-factor-auth/confirmation-status';
const getStatus = () => ({
  validationStartTime: Date.now(),
  validationEndTime: Date.now() + 247 * Time.SECOND,
  titleKey: 'TFA.trustedDevice.confirmation.title',
  deviceRequestee: {
    id: 'other',
    model: 'Aster 9 Pro',
    type: 'android',
    lastLoginEvent: { date: Date.now(), ip: '192.0.2.1', location: '<ab>Leeds</ab>' },
    trusted: false,
  },
  authenticationCode: '736205',
});
const answerWith = (body: object) => session.service.control('answer', { path, status: 200, body });
const warning = 'Has someone asked you for a code?';
const code = 'Your log-in code';
const expectNothing = () => waitFor(() => [warning, code].forEach((text) => expect(screen.queryByText(text)).toBeNull()));
const close = () => {
  fireEvent.click(screen.getByTestId('screen-header-close-button'));
  return expectNothing();
};

test.each<[days: number, agreedDaysAgo: number | undefined, shown: string]>([
  [0, undefined, warning],
  [-100, undefined, code],
  [0, 3, warning],
  [7, 3, code],
  [7, 8, warning],
])('with a warning every %s days, agreed to %s days ago, comes "%s"', async (days, agreedDaysAgo, shown) => {
  await answerWith(getStatus());
  set2FACodeFraudWarningTimeout(days);
  set2FACodeFraudWarningTimeout('often');
  if (agreedDaysAgo !== undefined) {
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() - agreedDaysAgo * Time.DAY);
    rememberFraudWarningConsent();
    now.mockRestore();
  }
  renderInApp(<></>);
  await Promise.all([checkFor2FATrustedDeviceConfirmation(), checkFor2FATrustedDeviceConfirmation()]);
  expect(await screen.findAllByText(shown)).toHaveLength(1);
  await close();
});

test('a log-in that begins while another is on display comes after it', async () => {
  set2FACodeFraudWarningTimeout(-100);
  const first = getStatus();
  await answerWith(first);
  renderInApp(<></>);
  await checkFor2FATrustedDeviceConfirmation();
  await screen.findByText(code);
  await checkFor2FATrustedDeviceConfirmation();
  // The same one doesn't come again.
  await close();
  await checkFor2FATrustedDeviceConfirmation();
  await screen.findByText(code);
  const isShown = (digits: string) => waitFor(() => expect(document.body.textContent?.replace(/\s/g, '')).toContain(digits));
  // Begun anew on the same device, it has another code at once.
  await answerWith({ ...first, validationStartTime: first.validationStartTime + 1, authenticationCode: '440011' });
  await checkFor2FATrustedDeviceConfirmation();
  await isShown('440011');
  await answerWith({ ...first, deviceRequestee: { ...first.deviceRequestee, id: 'third' }, authenticationCode: '118822' });
  await checkFor2FATrustedDeviceConfirmation();
  fireEvent.click(screen.getByTestId('screen-header-close-button'));
  await isShown('118822');
  await close();
});

test('a code is all that a log-in needs to be on display, until it ends elsewhere', async () => {
  set2FACodeFraudWarningTimeout(0);
  await answerWith({ authenticationCode: '736205', deviceRequestee: { id: 'nobody knows more' } });
  renderInApp(<></>);
  await checkFor2FATrustedDeviceConfirmation();
  expect(await screen.findByText(warning)).toBeTruthy();
  await useCloseTwoFactorAuthConfirmationScreenWithSession.execute({});
  await expectNothing();
});

test('who closes the warning before the service has heard of their answer isn’t shown the code after all', async () => {
  set2FACodeFraudWarningTimeout(0);
  await answerWith(getStatus());
  renderInApp(<></>);
  await checkFor2FATrustedDeviceConfirmation();
  const consent = holdAnswer('2fa-code-fraud-warning');
  await press(await screen.findByText('No, I’m logging in myself'));
  await consent.isHeld();
  await close();
  const open = jest.spyOn(trustedDeviceConfirmationCodeScreen, 'open');
  consent.letThrough();
  await delay(200);
  expect(open).not.toHaveBeenCalled();
});

test('who says no stays until the service knows, and who shows the code refuses nobody', async () => {
  set2FACodeFraudWarningTimeout(-100);
  const reject = jest.spyOn(useRejectDevice, 'execute');
  await answerWith(getStatus());
  renderInApp(<></>);
  await checkFor2FATrustedDeviceConfirmation();
  await screen.findByText(/^04:0[67]$/);
  expect(screen.getByText(/ab>Leeds/)).toBeTruthy();
  fireEvent.click(screen.getByText('Done'));
  await expectNothing();
  expect(reject).not.toHaveBeenCalled();

  await checkFor2FATrustedDeviceConfirmation();
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/authentication-code', status: 500, body: {} });
  fireEvent.click(await screen.findByText('That’s not me'));
  await screen.findByText('OK');
  closeAllAlerts();
  expect(screen.getByText(code)).toBeTruthy();
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/authentication-code', status: 200 });
  // Presses that follow too soon are ignored.
  await waitFor(() => {
    fireEvent.click(screen.getByText('That’s not me'));
    expect(reject).toHaveBeenCalledTimes(2);
  });
  await expectNothing();
  expect(reject).toHaveBeenLastCalledWith({ query: { deviceId: 'other' } });
});

test.each([
  ['refuses the other device', {}, 1],
  ['refuses nobody who has begun anew meanwhile', { ...getStatus(), authenticationCode: '440011' }, 0],
])('a code that runs out %s', async (_, next, refusals) => {
  set2FACodeFraudWarningTimeout(-100);
  const reject = jest.spyOn(useRejectDevice, 'execute').mockClear();
  await answerWith({ ...getStatus(), validationEndTime: Date.now() + 3 * Time.SECOND });
  renderInApp(<></>);
  await checkFor2FATrustedDeviceConfirmation();
  await answerWith(next);
  await screen.findByLabelText('7 3 6 2 0 5');
  await waitFor(() => expect(screen.queryByLabelText('7 3 6 2 0 5')).toBeNull());
  expect(reject).toHaveBeenCalledTimes(refusals);
  trustedDeviceConfirmationCodeScreen.closeAllModals();
  await expectNothing();
});

test('a code that was asked for while the connection was broken comes once it is back, and not again after the next break', async () => {
  set2FACodeFraudWarningTimeout(-100);
  startFollowingTwoFactor();
  await answerWith(getStatus());
  renderInApp(<></>);
  socketLayerEvents.emit('settled');
  expect(await screen.findByText(code)).toBeTruthy();
  await close();
  socketLayerEvents.emit('settled');
  await delay(300);
  await expectNothing();
});

test('nothing opens without a code, and practice accounts don’t even ask', async () => {
  renderInApp(<></>);
  const { authenticationCode: _, ...withoutCode } = getStatus();
  await answerWith(withoutCode);
  await checkFor2FATrustedDeviceConfirmation();
  await expectNothing();
  await session.logIn('finn@example.com');
  const ask = jest.spyOn(useGet2FAConfirmationStatus, 'execute');
  await checkFor2FATrustedDeviceConfirmation();
  expect(ask).not.toHaveBeenCalled();
});

test('who refuses one device leaves the log-in of another, which began later', async () => {
  await session.logIn('ada@example.com');
  await session.service.control('answer', { path });
  await session.service.control('answer', { path: '/rest/v3/two-factor-auth/authentication-code' });
  const authorization = await useVerifyAuthorization.execute({ body: { reason: 'MFA_SWITCH_TO_TRUSTED_DEVICE' } });
  await useSwitchTrustedDevicePreference.execute({ body: { token: authorization.ok ? authorization.data.token : '' } });
  const body = JSON.stringify({ username: 'ada@example.com', password: 'Practice-1', rememberMe: false });
  for (const id of ['laptop', 'tablet']) {
    const headers = { 'Content-Type': 'application/json', 'X-Reriva-Client': `dUUID=${id}` };
    const url = `${session.service.url}/live/rest/v1/login/password?skipVersionCheck=true`;
    expect((await fetch(url, { method: 'POST', headers, body })).status).toBe(403);
  }
  const refuse = async (deviceId: string) => {
    await useRejectDevice.execute({ query: { deviceId } });
    return useGet2FAConfirmationStatus.execute({});
  };
  expect(await refuse('laptop')).toMatchObject({ data: { deviceRequestee: { id: 'tablet' } } });
  expect(await refuse('tablet')).toMatchObject({ data: { hasActiveConfirmation: false } });
});
