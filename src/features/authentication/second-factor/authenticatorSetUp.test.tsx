import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { closeModallyPresentedUI } from '@/core/layout/closeModallyPresentedUI';
import { closeLayers } from '@/core/layout/layers';
import type { ScreenProps } from '@/core/layout/screenProps';
import { delay } from '@/core/util/time';
import { setCustomerLoggedOut } from '@/store/customer/customer';
import { accountProgress } from '@/store/onboarding/accountProgress';
import { runAfterLogInSteps } from '@/store/session/sessionSteps';
import { holdAnswer, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { authentication } from '../registerAuthentication';
import { enable2FAIntroScreen, enable2FASuccessScreen, reset2FAAppFlyout, settings2FAScreen } from '../twoFactorSettingsScreens';
import { useGet2FASelectedMethod } from '../twoFactorStatus';
import { BackupCodeForm } from './BackupCodeForm';
import { Enable2FAEnterCodeContent } from './Enable2FAEnterCodeContent';
import { Settings2FAContent } from './Settings2FAContent';
import { showNewBackupCode } from './twoFactorFlyouts';

const session = setUpSession({ features: [authentication] });

test('who changes the second factor says who they are, trusts their device, and gets to what they pressed', async () => {
  renderInApp(<Settings2FAContent />);
  await press(await screen.findByText('Authenticator app'));
  const field = await screen.findByLabelText('Password');
  expect(screen.queryByText('Trust this device')).toBeNull();
  fireEvent.change(field, { target: { value: 'Practice-1' } });
  await pressButton('Confirm');
  await pressButton('Trust this device');
  await pressButton('Continue');
  expect(await screen.findByText('Get an authenticator app')).toBeTruthy();
});

test('who has still to pay in is led to that: their identity is verified', async () => {
  const open = jest.spyOn(accountProgress, 'open').mockReturnValue(true);
  await session.logIn('kira@example.com');
  renderInApp(<Settings2FAContent />);
  await press(await screen.findByText('Authenticator app'));
  await waitFor(() => expect(open).toHaveBeenCalledWith(expect.objectContaining({ forceOpen: true })));
  open.mockRestore();
  await session.logIn('ada@example.com');
});

test('a screen reader tells which method is in use', async () => {
  renderInApp(<Settings2FAContent />);
  await screen.findByText('Authenticator app');
  const use = (method: 'otp' | 'none') => act(async () => useGet2FASelectedMethod.updateData({}, (data) => void (data.method = method)));
  await use('otp');
  const getState = (title: string) => screen.getByText(title).closest('[role="button"],button')?.getAttribute('aria-pressed');
  expect(['Authenticator app', 'Trusted device'].map(getState)).toEqual(['true', 'false']);
  await use('none');
});

test('who took too long to install the app is told so, and taken back to where they can start again', async () => {
  await session.service.control('answer', {
    path: '/rest/v1/two-factor-auth/preference/auth-app/activate',
    status: 403,
    body: { code: 'InvalidAuthorisation' },
  });
  const close = jest.fn();
  renderInApp(<Enable2FAEnterCodeContent {...({ navigation: { close } } as unknown as ScreenProps)} token="old" />);
  fireEvent.change(screen.getByTestId('two-factor-code-input'), { target: { value: '482193' } });
  expect(await screen.findByText(/That took too long/)).toBeTruthy();
  expect(close).toHaveBeenCalledTimes(1);
});

test('who gets no answer to their code gets their backup code by the next one, however long that takes', async () => {
  const path = '/rest/v1/two-factor-auth/preference/auth-app/activate';
  await session.service.control('answer', { path, status: 502, body: {} });
  renderInApp(<Enable2FAEnterCodeContent {...({} as ScreenProps)} token="expired by then" />);
  const enter = () => fireEvent.change(screen.getByTestId('two-factor-code-input'), { target: { value: '482193' } });
  enter();
  expect(await screen.findByText(/Enter the next code to get your backup code/)).toBeTruthy();
  await session.service.control('answer', { path });
  enter();
  expect(await screen.findByText(/^BACKUP/)).toBeTruthy();
});

test('a link that comes in leaves the new backup code on display, beneath what explains it', async () => {
  renderInApp(<></>);
  await enable2FASuccessScreen.open({ backupCode: 'BACKUP0007' }, { strategy: 'modal' });
  await screen.findByText('BACKUP0007');
  act(closeModallyPresentedUI);
  await act(() => settings2FAScreen.open({}, { strategy: 'modal' }));
  await delay(500);
  expect(screen.getByText('BACKUP0007')).toBeTruthy();
  await pressButton('More information');
  const explanation = await screen.findByText(/^The backup code works once/);
  expect(explanation.closest('[aria-hidden="true"]')).toBeNull();
  act(() => [enable2FASuccessScreen, settings2FAScreen].forEach((shown) => shown.closeAllModals()));
});

test('a new backup code comes again with the next log-in, until its customer has closed it', async () => {
  renderInApp(<></>);
  void showNewBackupCode('BACKUP0008');
  await screen.findByText('BACKUP0008');
  act(() => {
    setCustomerLoggedOut();
    closeLayers();
  });
  await waitFor(() => expect(screen.queryByText('BACKUP0008')).toBeNull());
  await session.logIn('ada@example.com');
  await screen.findByText('BACKUP0008');
  await pressButton('Done');
  await waitFor(() => expect(screen.queryByText('BACKUP0008')).toBeNull());
  await runAfterLogInSteps();
  await delay(300);
  expect(screen.queryByText('BACKUP0008')).toBeNull();
});

test('a backup code may be pasted with spaces around it, and isn’t tried again by a second press of the same moment', async () => {
  const onSubmit = jest.fn();
  const view = renderInApp(<BackupCodeForm isLoading={false} isRefused={false} onSubmit={onSubmit} />);
  const field = screen.getByTestId('backup-code-input') as HTMLInputElement;
  fireEvent.change(field, { target: { value: ' BACKUP0001 ' } });
  await waitFor(() => expect(field.value).toBe('BACKUP0001'));
  const pressEnter = () => fireEvent.keyDown(field, { key: 'Enter' });
  pressEnter();
  expect(onSubmit).toHaveBeenCalledWith('BACKUP0001');

  view.rerender(<BackupCodeForm isLoading={false} isRefused onSubmit={onSubmit} />);
  pressEnter();
  expect(onSubmit).toHaveBeenCalledTimes(1);
  fireEvent.change(field, { target: { value: 'BACKUP0002' } });
  pressEnter();
  expect(onSubmit).toHaveBeenLastCalledWith('BACKUP0002');
});

test('who has closed the question for their backup code is led nowhere by its answer', async () => {
  renderInApp(<></>);
  const openSetUp = jest.spyOn(enable2FAIntroScreen, 'open');
  await reset2FAAppFlyout.open();
  fireEvent.change(await screen.findByTestId('backup-code-input'), { target: { value: 'BACKUP0001' } });
  const answer = holdAnswer('/auth-app/reset');
  await press(screen.getByText('Use backup code'));
  await answer.isHeld();
  reset2FAAppFlyout.closeAll();
  await waitFor(() => expect(screen.queryByTestId('backup-code-input')).toBeNull());
  answer.letThrough();
  await delay(100);
  expect(openSetUp).not.toHaveBeenCalled();
});
