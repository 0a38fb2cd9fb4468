import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getFetchInviteAFriendInviteProgressLoader, getGlobalLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { err } from '@/core/util/result';
import * as mail from '@/platform/mail';
import * as platformShare from '@/platform/share';
import { permissionsSlice } from '@/store/customer/permissionsSlice';
import { logOut } from '@/store/session/logOut';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { GetFreeSharesTile } from '../GetFreeSharesTile';
import { promotions } from '../registerPromotions';
import { selectContacts } from './contactsSlice';
import { getInvitations, inviteAFriendSlice } from './inviteAFriendSlice';
import { inviteAFriendDashboardScreen, inviteAFriendInviteInfoFlyout } from './inviteScreens';

jest.mock('@/platform/mail', () => ({ ...jest.requireActual('@/platform/mail'), openComposer: jest.fn() }));
const openComposer = jest.mocked(mail.openComposer);
const logEvent = jest.spyOn(AmplitudeLogger, 'logEvent');
const session = setUpSession({ features: [promotions] });

const pause = () => act(() => new Promise((resolve) => setTimeout(resolve, 450)));
const allowContacts = (status: 'granted' | 'denied') =>
  act(() => dispatch(permissionsSlice.actions.setPermission({ type: 'contacts', status, sourceUI: 'test' })));

async function openDashboard(): Promise<void> {
  renderInApp(<GetFreeSharesTile />);
  fireEvent.click(await screen.findByTestId('get-free-shares-tile'));
  await screen.findByText('Up to £100 each');
  await pause();
}
async function openContacts(): Promise<void> {
  await openDashboard();
  fireEvent.click(screen.getByTestId('invite-friends-button'));
  await screen.findByTestId('share-link');
  await pause();
}
afterEach(async () => {
  act(() => inviteAFriendDashboardScreen.closeAllModals());
  await waitFor(() => {
    if (getReduxState(getInvitations).open) throw new Error('The invitations are still open');
  });
});

test('whoever doesn’t show their contacts is told how to change that, and can share the link all the same', async () => {
  allowContacts('denied');
  await openContacts();
  expect(screen.getByText(/^Zelvio may not see your contacts/)).toBeTruthy();
  expect(screen.getByText('Go to settings')).toBeTruthy();
  expect(getReduxState(selectContacts).fetched).toBe(false);
});

test('a friend is invited once, however often the button is pressed', async () => {
  allowContacts('granted');
  let answer = (_isSent: boolean) => {};
  openComposer.mockImplementation(() => new Promise((resolve) => (answer = resolve)));
  await openContacts();
  const press = async () => {
    fireEvent.click(await screen.findByRole('button', { name: 'Invite Jonah Bright' }));
    await pause();
  };
  await press();
  await press();
  expect(openComposer.mock.calls).toEqual([
    [
      {
        to: 'jonah@bright.example',
        subject: 'A free share for you',
        body: expect.stringMatching(/£100\. Shares can lose value\.\nhttps:.*invite\/ADA1$/),
      },
    ],
  ]);
  // Put aside, it can be tried again.
  await act(async () => answer(false));
  await press();
  expect(openComposer).toHaveBeenCalledTimes(2);
  await act(async () => answer(true));
  expect(await screen.findByRole('button', { name: 'Invite Jonah Bright again' })).toBeTruthy();
});

test('where no app opens for a message, a friend can still be invited', async () => {
  allowContacts('granted');
  const reportError = jest.spyOn(console, 'error').mockImplementation();
  openComposer.mockRejectedValueOnce(new Error('No such app'));
  const share = jest.spyOn(platformShare, 'shareMessage').mockResolvedValue({ type: 'dismissed' });
  await openContacts();
  fireEvent.click(await screen.findByRole('button', { name: /^Invite Jonah Bright/ }));
  await waitFor(() => expect(share).toHaveBeenCalled());
  expect(reportError).toHaveBeenCalled();
});

test('a friend whom a link names comes up only while the invitations are open', async () => {
  const progress = holdAnswer('/rest/v1/invite-a-friend/invites/1/progress', true);
  const openInvite = jest.spyOn(inviteAFriendInviteInfoFlyout, 'open');
  renderInApp(<GetFreeSharesTile />);
  act(
    () =>
      void dispatch(
        inviteAFriendSlice.actions.openDashboard({ loaderName: getGlobalLoader('with-mask'), sourceUI: 'deep-link', inviteId: '1' }),
      ),
  );
  await progress.isHeld();
  act(() => inviteAFriendDashboardScreen.closeAllModals());
  await pause();
  progress.letThrough();
  await waitFor(() => expect(getReduxState(selectIsLoading(getFetchInviteAFriendInviteProgressLoader(1)))).toBe(false));
  expect(openInvite).not.toHaveBeenCalled();
  openInvite.mockRestore();
});

test('a friend who is on the way can be reminded; one who has arrived meanwhile leaves the list', async () => {
  await openDashboard();
  fireEvent.click(await screen.findByText('Priya Nair'));
  expect(await screen.findByText('8 days left for Priya')).toBeTruthy();
  await pause();
  openComposer.mockResolvedValueOnce(true).mockClear();
  fireEvent.click(screen.getByText('Remind Priya'));
  await waitFor(() => expect(openComposer).toHaveBeenCalledWith(expect.objectContaining({ to: 'priya@nair.example', subject: '' })));

  const root = '/rest/v1/invite-a-friend/invites';
  await session.service.control('answer', { path: `${root}/1`, status: 404, body: { code: 'InviteNotFound' } });
  await session.service.control('answer', { path: root, status: 200, body: { invites: [] } });
  fireEvent.click(screen.getByTestId('invite-1'));
  expect(await screen.findByText(/^Nobody yet/)).toBeTruthy();
  expect(JSON.stringify(logEvent.mock.calls)).not.toMatch(/[\da-f]{64}|Priya|Jonah/);
});

test('a share that may still come isn’t given up', async () => {
  const path = '/rest/v1/invite-a-friend/invites';
  const invite = { id: 7, status: 'completed', referrerDidReceiveBonus: false, bonusClaimedAt: Date.now() };
  const body = { invites: [{ ...invite, referrerBonusExpirationDate: Date.now() + 86_400_000 }] };
  await session.service.control('answer', { path, status: 200, body });
  await openDashboard();
  fireEvent.click(await screen.findByText('Joined, your share isn’t here yet'));
  expect(await screen.findByText(/^Your share isn’t here yet. It can still come until/)).toBeTruthy();
});

test('invitations whose page couldn’t be loaded open at the next press, also after a link to them', async () => {
  const open = jest.spyOn(inviteAFriendDashboardScreen, 'open');
  let fail = () => {};
  open.mockReturnValueOnce(new Promise((resolve) => (fail = () => resolve(err('NavigationFailed')))));
  renderInApp(<GetFreeSharesTile />);
  fireEvent.click(await screen.findByTestId('get-free-shares-tile'));
  await waitFor(() => expect(open).toHaveBeenCalled());
  dispatch(inviteAFriendSlice.actions.openDashboard({ loaderName: getGlobalLoader('with-mask'), sourceUI: 'link' }));
  await act(async () => fail());
  await waitFor(() => expect(getReduxState(getInvitations).open).toBe(false));
  open.mockRestore();
});

test('contacts are gone after the log-out', async () => {
  expect(getReduxState(selectContacts).fetched).toBe(true);
  await act(() => logOut());
  expect(getReduxState(selectContacts)).toEqual({ fetched: false });
});
