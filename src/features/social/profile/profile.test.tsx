import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { translate } from '@/core/l10n/translate';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { instruments } from '@/features/instruments/registerInstruments';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { useGetJoinedAndSuggestedCommunities } from '../communityMemberships';
import { socialEditProfileScreen } from '../edit-profile/socialEditProfileScreen';
import { ProfileFollowersScreenContent } from '../followers/ProfileFollowersScreenContent';
import { sendPostCall } from '../messageEndpoints';
import { useCreateSocialProfile, useEditSocialProfile, useGetOwnSocialProfile } from '../ownSocialProfile';
import { social } from '../registerSocial';
import { useSharePie } from '../socialPieEndpoints';
import { socialProfileScreen } from '../socialProfileScreen';
import { useAcceptSocialTerms } from '../socialTerms';
import { OwnProfileAvatar } from './OwnProfileAvatar';

const session = setUpSession({ features: [instruments, social] });
beforeAll(async () => void (await useAcceptSocialTerms.execute({})));
const type = (testId: string, value: string) => {
  const field = screen.getByTestId(testId);
  fireEvent.change(field, { target: { value } });
};
/** Each of the tabs draws the header they share. */
const find = async (testId: string) => (await screen.findAllByTestId(testId))[0]!;
const answer = (path: string, status?: number) => session.service.control('answer', { path, ...(status && { status, body: {} }) });
const getScreens = () => getOpenScreens().map(({ screenId }) => screenId);
afterEach(() => {
  closeAllAlerts();
  closeLayers({ maxZIndex: 0 });
});

test('a profile that can’t be loaded is tried again, and who is followed there can be heard of', async () => {
  renderInApp(<></>);
  const path = '/rest/social/v3/profiles/oak';
  await answer(path, 500);
  void socialProfileScreen.open({ id: 'oak', loggingProps: {} });
  const retry = await screen.findByText('Try again');
  await answer(path);
  await press(retry);
  await press(await find('follow-profile'));
  const bell = await find('profile-notifications');
  expect(bell.getAttribute('aria-label')).toContain('Don’t tell me');
  await press(bell);
  await waitFor(async () => expect((await find('profile-notifications')).getAttribute('aria-label')).toMatch(/^Tell me/));
  await press(await find('unfollow-profile'));
  await find('follow-profile');
  expect(screen.queryAllByTestId('profile-notifications')).toEqual([]);
});

test('the page of somebody who has left says so, in place of another try', async () => {
  renderInApp(<></>);
  void socialProfileScreen.open({ id: 'somebody-who-left', loggingProps: {} });
  expect(await screen.findByText('This isn’t there any more')).toBeTruthy();
  expect(screen.queryByText('Try again')).toBeNull();
});

test('the lists of who follows whom say how long they are', async () => {
  await useGetOwnSocialProfile.execute({});
  const profileId = useGetOwnSocialProfile.getData({})!.data.id;
  renderInApp(<ProfileFollowersScreenContent profileId={profileId} username="ada" />);
  const names = (await screen.findAllByRole('tab')).map((tab) => tab.getAttribute('aria-label'));
  expect(names).toEqual([expect.stringMatching(/^Followers \d+$/), 'Following 2', 'Blocked 1']);
});

test('the page of somebody who is blocked says why it is empty', async () => {
  renderInApp(<></>);
  void socialProfileScreen.open({ id: 'moonrocket', loggingProps: {} });
  expect(await screen.findByText(/^You’ve blocked moonrocket/)).toBeTruthy();
});

test('a company’s profile is verified, and its posts alone', async () => {
  renderInApp(<></>);
  void socialProfileScreen.open({ id: 'zelvio', loggingProps: {} });
  await screen.findByText(/^News from the people/);
  // The one before it may still lie beneath.
  const header = screen.getAllByTestId('profile-header').at(-1)!;
  expect(within(header).getByLabelText(translate('social.profile.verified'))).toBeTruthy();
  await waitFor(() => expect(screen.queryAllByTestId('profile-stats-copiers')).toEqual([]));
  expect(screen.queryByRole('tab', { name: 'Communities' })).toBeNull();
});

test('a company’s profile that takes the place of somebody else’s pies shows its posts', async () => {
  renderInApp(<></>);
  void socialProfileScreen.open({ id: 'oak', loggingProps: {} });
  await press((await screen.findAllByRole('tab', { name: 'Pies' }))[0]!);
  await screen.findByTestId('tab-content-pies');
  void socialProfileScreen.open({ id: 'zelvio', loggingProps: {} }, { behaviour: 'navigate' });
  await screen.findByText(/^News from the people/);
  expect(screen.getByTestId('tab-content-feed')).toBeTruthy();
});

test('what somebody says of themselves stays when it can’t be saved', async () => {
  renderInApp(<></>);
  const path = '/rest/social/v2/profile';
  void socialEditProfileScreen.open({ isCreatingProfile: false, sourceUI: 'test' });
  await screen.findByTestId('profile-description');
  type('profile-description', 'Gardener. Learning to wait.');
  await answer(path, 400);
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(screen.queryAllByText(/went wrong/).length).toBeGreaterThan(0));
  closeAllAlerts();
  await answer(path);
  expect(screen.getByTestId<HTMLInputElement>('profile-description').value).toBe('Gardener. Learning to wait.');
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(getScreens()).toEqual([]));
  expect(useGetOwnSocialProfile.getData({})?.data.description).toBe('Gardener. Learning to wait.');

  // Who changes something else keeps what another device has written.
  void socialEditProfileScreen.open({ isCreatingProfile: false, sourceUI: 'test' });
  await screen.findByTestId('profile-description');
  await useEditSocialProfile.endpoint.execute({ body: { description: 'Written elsewhere' } });
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(getScreens()).toEqual([]));
  expect(useGetOwnSocialProfile.getData({})?.data.description).toBe('Written elsewhere');
});

test('who has no name yet publishes nothing, and is asked for one, which nobody else may have', async () => {
  await session.logIn('kira@example.com');
  renderInApp(<></>);
  await useGetOwnSocialProfile.execute({});
  // Who is quicker than the picture that is suggested isn't asked for another.
  const picture = '/rest/social/v1/profile/suggested-avatar';
  await session.service.control('delay', { path: picture, ms: 1500 });
  const domain = { type: 'community', communityId: 'memes' } as const;
  const post = await sendPostCall.execute({ body: { domain, title: 'Mine', text: 'Without a name' } });
  expect(post).toMatchObject({ ok: false, error: { statusCode: 403, info: { code: 'NoPublicProfile' } } });
  await waitFor(() => expect(getScreens()).toEqual(['socialEditProfile']));
  await screen.findByTestId('profile-username');
  type('profile-username', 'tom_w');
  const create = jest.spyOn(useCreateSocialProfile, 'execute');
  await press(screen.getByTestId('save-profile'));
  await screen.findByText(translate('social.error.UsernameAlreadyTaken')!);
  await session.service.control('delay', { path: picture, ms: 0 });
  closeAllAlerts();
  expect(screen.getByTestId<HTMLInputElement>('profile-username').value).toBe('tom_w');
  type('profile-username', 'kira.grows');
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(getScreens()).toEqual([]));
  expect(create).toHaveBeenCalledTimes(2);
  expect(useGetOwnSocialProfile.getData({})?.data.username).toBe('kira.grows');
});

test('who heard nothing of their new profile isn’t told that somebody else has its name', async () => {
  await session.logIn('hana@example.com');
  renderInApp(<></>);
  await useGetOwnSocialProfile.execute({});
  void socialEditProfileScreen.open({ isCreatingProfile: true, sourceUI: 'test' });
  await screen.findByTestId('profile-username');
  type('profile-username', 'hana.counts');
  const paths = ['/rest/social/v3/profiles', '/rest/social/v2/profile'] as const;
  await session.service.control('lose-answer', { path: paths[0], status: 504 });
  await answer(paths[1], 500);
  await press(screen.getByTestId('save-profile'));
  await screen.findByText(/may have gone through/);
  closeAllAlerts();
  await session.service.control('lose-answer', { path: paths[0] });
  await answer(paths[1]);
  type('profile-description', 'Corrected meanwhile');
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(getScreens()).toEqual([]));
  expect(useGetOwnSocialProfile.getData({})?.data.description).toBe('Corrected meanwhile');
});

test('who makes a profile for its own sake also chooses what to read', async () => {
  await session.logIn('nils@example.com');
  await useGetJoinedAndSuggestedCommunities.execute({});
  renderInApp(<OwnProfileAvatar size={30} showEmptyAvatarIfNoSocialProfile />);
  await press(await screen.findByRole('button', { name: translate('social.posts.own-profile') }));
  await screen.findByTestId('profile-username');
  type('profile-username', 'nils.reads');
  await press(screen.getByTestId('save-profile'));
  await waitFor(() => expect(getScreens()).toEqual(['selectCommunities']));
  await press(await screen.findByTestId('save-communities'));
  await waitFor(() => expect(getScreens()).toEqual([]));
});

test('who may write no more shares no pie either, and isn’t asked for a name', async () => {
  await session.logIn('otto@example.com');
  renderInApp(<></>);
  await useGetOwnSocialProfile.execute({});
  expect(await useSharePie.execute({ body: { id: '1' } })).toMatchObject({ ok: false, error: { info: { code: 'CanNotPublishContent' } } });
  expect(await screen.findByText(translate('social.error.CannotPublishContentRestricted')!)).toBeTruthy();
  expect(getScreens()).toEqual([]);
});
