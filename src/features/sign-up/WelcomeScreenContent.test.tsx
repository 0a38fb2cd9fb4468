import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { setDeviceIdForInterceptors } from '@/core/api/bruteForceMitigation';
import { createCentralStore } from '@/core/centralStore/createCentralStore';
import { loadersSlice } from '@/core/centralStore/loaders';
import { handleBackPress } from '@/core/layout/backPress';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { initLocalStorage } from '@/core/storage/localStorageClient';
import { settings } from '@/core/util/buildSettings';
import { appSlice } from '@/store/customer/appSlice';
import { getCustomerEmail } from '@/store/customer/customer';
import { startHandlingErrors } from '@/store/customer/handleError';
import { getHasLoginToken } from '@/store/session/loginToken';
import { forgetCustomer } from '@/store/session/logOut';
import { startLocalService, type RunningService } from '~/local-service/testing';
import { getEnvironmentText } from './welcome/FeatureAppDevOptions';
import { WelcomeScreenContent } from './WelcomeScreenContent';

let service: RunningService;
let store: ReturnType<typeof createCentralStore>;
beforeAll(async () => {
  service = await startLocalService();
  await initLocalStorage();
  settings.serviceUrls.public = `${service.url}/live`;
  setDeviceIdForInterceptors('device');
  store = createCentralStore({ slices: [appSlice, loadersSlice] });
  startHandlingErrors();
});
afterAll(() => service.stop());

/** In an automated browser animations take no time. */
const setAutomated = (webdriver: boolean) => Object.defineProperty(navigator, 'webdriver', { configurable: true, value: webdriver });
beforeEach(() => setAutomated(true));

const draw = () =>
  render(
    <Provider store={store}>
      <WelcomeScreenContent />
    </Provider>,
  );
const type = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });
const press = (role: string, name: string) => fireEvent.click(screen.getByRole(role, { name }));
const pressEnter = () => fireEvent.keyDown(screen.getByLabelText('Password'), { key: 'Enter' });

test('at a computer, who opens the form types at once', async () => {
  const matchMedia = jest
    .spyOn(window, 'matchMedia')
    .mockReturnValue({ matches: true, addEventListener() {}, removeEventListener() {} } as never);
  draw();
  await waitFor(() => expect(document.activeElement).toBe(screen.getByLabelText('E-mail')));
  matchMedia.mockRestore();
});

test('a refused password is told at its field, and mended there', async () => {
  draw();
  type('E-mail', 'ada@example');
  press('button', 'Log in');
  expect(screen.getByRole('alert').textContent).toBe('This doesn’t look like an e-mail address');

  type('E-mail', ' ada@example.com ');
  type('Password', 'practice-1');
  pressEnter();
  expect((await screen.findByText('That e-mail and password don’t match.')).role).toBe('alert');
  expect([appLocalStorage.get('lastLogInEmail'), document.activeElement]).toEqual(['ada@example.com', screen.getByLabelText('Password')]);
  // The second of two quick ones: another try would have taken the refusal away.
  pressEnter();
  expect(screen.queryByText('That e-mail and password don’t match.')).toBeTruthy();

  // Whoever doesn't want to stay logged in leaves nothing that could log them in again.
  press('checkbox', 'Stay logged in');
  type('Password', 'Practice-1');
  pressEnter();
  await waitFor(() => expect(getCustomerEmail()).toBe('ada@example.com'));
  expect(getHasLoginToken()).toBe(false);
  await act(forgetCustomer);
});

test('a newcomer is greeted, and finds the way to the form and back', async () => {
  await appLocalStorage.resetToDefault('lastLogInSubSystem');
  setAutomated(false);
  draw();
  setAutomated(true);
  const isFormShown = () => screen.queryByRole('textbox', { name: 'E-mail' }) !== null;
  const isGreeted = () => screen.queryByRole('button', { name: 'Create an account' }) !== null;
  expect([isGreeted(), isFormShown(), handleBackPress()]).toEqual([true, false, false]);
  press('button', 'Log in');
  await waitFor(() => expect([isGreeted(), isFormShown()]).toEqual([false, true]));
  act(() => void handleBackPress());
  await waitFor(() => expect([isGreeted(), isFormShown()]).toEqual([true, false]));
});

test('where somebody has logged in before, the form is there at once, and somebody else can still open an account', async () => {
  await appLocalStorage.set('lastLogInSubSystem', 'LIVE');
  await appLocalStorage.set('lastLogInEmail', 'ada@example.com');
  setAutomated(false);
  draw();
  expect(screen.getByRole<HTMLInputElement>('textbox', { name: 'E-mail' }).value).toBe('ada@example.com');
  expect([screen.queryByRole('button', { name: 'Create an account' }), handleBackPress()]).toEqual([null, false]);
  press('button', 'Back');
  expect(await screen.findByRole('button', { name: 'Create an account' })).toBeTruthy();
});

test.each([
  ['live', 'Production'],
  ['staging', 'Staging'],
  ['10-feature', 'Feature 10'],
  ['other', undefined],
])('a developer reads the environment %s as %s', (environment, text) => expect(getEnvironmentText(environment)).toBe(text));
