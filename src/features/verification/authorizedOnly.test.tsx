import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { registry } from '@/core/layout/registry';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { startTrackingAppState } from '@/core/util/appState';
import { err } from '@/core/util/result';
import { setPageVisibility } from '@/core/util/testing';
import { delay } from '@/core/util/time';
import { holdAnswer, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { AuthorizedScreenIds } from './authorizedScreenIds';
import { verification } from './registerVerification';
import { useReverificationInit, useReverificationSubmit } from './reverificationEndpoints';
import { useAuthorizedOnlyScreen } from './useAuthorizedOnlyScreen';
import { useVerifyAuthorization } from './useVerifyAuthorization';

const session = setUpSession({ features: [verification] });
const slow = { timeout: 60_000 };
const VERIFY = '/rest/v1/authorisation/verify';

type Props = Parameters<typeof useAuthorizedOnlyScreen<{ reason: 'reset' }>>[0];
const openScreen = jest.fn(async (_params: { reason: 'reset'; token: string }) => {});

function Opener(props: Partial<Props>) {
  const { open } = useAuthorizedOnlyScreen<{ reason: 'reset' }>({ reason: 'RESET_PASSCODE', screenOpener: openScreen, ...props });
  return <button onClick={() => void open({ reason: 'reset' })}>Open</button>;
}
const refuse = (type?: string) =>
  session.service.control('answer', { path: VERIFY, status: type && 400, body: { code: 'BusinessException', context: { type } } });

beforeAll(() => void startTrackingAppState());
beforeEach(() => openScreen.mockClear());

test('every screen of this road that others link is registered', async () => {
  await Promise.all([
    import('./reverification/reverificationScreens'),
    import('./identityCheckScreens'),
    import('@/features/authentication/passcodeScreens'),
    import('@/features/authentication/twoFactorSettingsScreens'),
    import('@/features/authentication/trustedDeviceScreens'),
  ]);
  const ids = Object.values(AuthorizedScreenIds).flat();
  expect(ids.filter((id) => !registry.getScreen(id))).toEqual([]);
});

test('the screen opens with a token once the customer has proven who they are, after a second try', async () => {
  const onWillStartReverification = jest.fn(async () => ({ continue: true }));
  renderInApp(<Opener onWillStartReverification={onWillStartReverification} />);
  fireEvent.click(screen.getByText('Open'));
  await pressButton('It failed');
  await screen.findByText('We couldn’t confirm that it’s you', {}, slow);
  await pressButton('Try again');
  // What the check has found gets lost on its way at first.
  jest.spyOn(useReverificationSubmit, 'execute').mockResolvedValueOnce(err({ statusCode: null }) as never);
  await pressButton('It was done');
  await screen.findByText('We’re checking that it’s you', {}, slow);
  expect(openScreen).not.toHaveBeenCalled();
  await waitFor(() => expect(openScreen).toHaveBeenCalledTimes(1), slow);
  expect(openScreen.mock.calls[0]?.[0]).toEqual({ reason: 'reset', token: expect.any(String) });
  expect(onWillStartReverification.mock.calls).toEqual([[{ isRetry: false }], [{ isRetry: true }]]);
});

test('who practises, and has no active account yet, is offered the way to what is missing', async () => {
  await session.logIn('finn@example.com');
  await refuse('AccountNotActivated');
  renderInApp(<Opener />);
  fireEvent.click(screen.getByText('Open'));
  expect(await screen.findByText('Switch to real money', {}, slow)).toBeTruthy();
  closeAllAlerts();
  await refuse();
});

test('nothing is started for who calls it off', async () => {
  const init = jest.spyOn(useReverificationInit, 'execute');
  init.mockClear();
  renderInApp(<Opener onWillStartReverification={async () => ({ continue: false })} />);
  fireEvent.click(screen.getByText('Open'));
  await delay(500);
  expect([init.mock.calls.length, openScreen.mock.calls.length]).toEqual([0, 0]);
});

test('nothing opens for who has left before the service has agreed', async () => {
  await session.service.control('answer', { path: VERIFY, status: 200, body: { token: 'late' } });
  const { unmount } = renderInApp(<Opener />);
  const answer = holdAnswer(VERIFY);
  fireEvent.click(screen.getByText('Open'));
  await answer.isHeld();
  unmount();
  answer.letThrough();
  await delay(200);
  expect(openScreen).not.toHaveBeenCalled();
  await session.service.control('answer', { path: VERIFY });
});

test('a review goes on through a lost connection, and ends with its first answer', async () => {
  await refuse('PendingReverification');
  renderInApp(<Opener />);
  fireEvent.click(screen.getByText('Open'));
  await screen.findByText('We’re checking that it’s you', {}, slow);
  const verify = jest.spyOn(useVerifyAuthorization, 'execute');
  await session.service.control('answer', { path: VERIFY, status: 503 });
  const comeBack = () =>
    act(async () => {
      setPageVisibility('hidden');
      setPageVisibility('visible');
    });
  await comeBack();
  await waitFor(() => expect(verify).toHaveBeenCalled());
  await delay(300);
  expect(screen.queryByText('We couldn’t confirm that it’s you')).toBeNull();
  await refuse('FailedReverification');
  await comeBack();
  expect(await screen.findByText('We couldn’t confirm that it’s you', {}, slow)).toBeTruthy();
  await refuse();
});
