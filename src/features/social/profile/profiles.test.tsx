import { act, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getFetchProfilesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import { prefsSlice } from '@/core/flags/prefsSlice';
import type { OwnProfile } from '@/core/schemas/socialProfiles';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { CoreText } from '@/core/ui/CoreText';
import { delay } from '@/core/util/time';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { useCustomerStore } from '@/store/customer/customer';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { holdAnswer, press, pressButton, renderInApp, setUpSession } from '@/store/testing';
import { ensureCanPublishContent, useCreateSocialProfile, useEditSocialProfile, useGetOwnSocialProfile } from '../ownSocialProfile';
import { followProfileCall, getFollowersCall, unfollowProfileCall, useBlockUser, useGetSocialProfile } from '../profileEndpoints';
import { ProfileOpener } from '../ProfileOpener';
import { social } from '../registerSocial';
import { socialProfileScreen } from '../socialProfileScreen';
import { useAcceptSocialTerms, useGetDidAcceptSocialTerms } from '../socialTerms';
import { SocialCfdDistributionLocalStorage, setupSocialVisibility } from '../socialVisibility';
import { type ProfilesGroup, type WithProfiles, getProfilesGroupId, getSingleProfileGroupId, profilesSlice } from './profilesSlice';

const session = setUpSession({ features: [social] });
const { entity, group } = profilesSlice.actions;

const read = (groupId: string) =>
  getReduxState(({ profiles }: WithProfiles) => ({
    state: profilesSlice.selectors.selectGroupState(profiles, groupId),
    ids: (profilesSlice.selectors.selectEntities(profiles, groupId) ?? []).map(({ id }) => id),
  }));

const own = useGetOwnSocialProfile;
const changeAccount = (change: object) =>
  useCustomerStore.setState((state) => ({ ...state, currentAccount: { ...state.currentAccount, ...change } }) as never);

test.each<[string, Partial<OwnProfile>, string | undefined]>([
  ['LIVE', { username: 'ada', canPublishContent: true }, undefined],
  ['LIVE', { username: undefined, canPublishContent: true }, undefined],
  ['LIVE', { username: undefined, canPublishContent: false }, 'The community is only open to accounts with real money.'],
  ['LIVE', { username: 'ada', canPublishContent: false }, 'You can’t write in the community any more, because your posts broke its rules.'],
  ['DEMO', { username: 'ada', canPublishContent: false }, 'The community is only open to accounts with real money.'],
])('in a %s account, somebody with %j who wants to write is told %s', async (type, profile, refusal) => {
  renderInApp(<></>);
  const before = own.getData({})!;
  own.setData({}, { data: { ...before.data, ...profile } });
  changeAccount({ type });
  expect(ensureCanPublishContent()).toBe(!refusal);
  if (refusal) await screen.findByText(refusal);
  closeAllAlerts();
  changeAccount({ type: 'LIVE' });
  own.setData({}, before);
});

test('of an edited profile only picture and words change here; a name that somebody has is refused', async () => {
  const { data: before } = own.getData({})!;
  own.updateData({}, ({ data }) => void (data.stats.posts = 77));
  await useEditSocialProfile.execute({ body: { description: 'Reads along' } });
  expect(own.getData({})?.data).toEqual({ ...before, description: 'Reads along', stats: { ...before.stats, posts: 77 } });
  const taken = await useCreateSocialProfile.execute({ body: { username: 'Marta.L', avatar: '' } });
  expect(!taken.ok && taken.error.type).toBe('UsernameAlreadyTaken');
});

test.each([
  ['EQUITY', 0, true],
  ['CFD', 2, true],
  ['CFD', 1, false],
  [undefined, 0, true],
])('with a %s account, of %i in a hundred CFD customers the second sees the community: %s', async (tradingType, percent, isVisible) => {
  const value = percent;
  dispatch(prefsSlice.actions.set({ type: 'firebase', key: 'social_cfd_distribution_percent', value }));
  await waitFor(() => expect(SocialCfdDistributionLocalStorage.get('prevSocialCfdDistributionPercent')).toBe(value));
  const { customerId } = useCustomerStore.getState();
  useCustomerStore.setState({ customerId: 101 } as never);
  changeAccount({ tradingType });
  await setupSocialVisibility();
  expect(useIsSocialVisibleStore.getState()).toBe(isVisible);
  useCustomerStore.setState({ customerId } as never);
  changeAccount({ tradingType: 'EQUITY' });
});

test('lists of profiles go on where they ended, and a page that fails says so', async () => {
  const groupId = getProfilesGroupId('marta', 'followers');
  const state: ProfilesGroup = { type: 'followers', fetchFailed: false };
  const release = holdGroup(profilesSlice, groupId, { state });
  const fetch = (isRefreshing: boolean) => dispatch(group.fetch(groupId, { profileId: 'marta', isRefreshing }));
  fetch(false);
  await waitFor(() => expect(read(groupId).ids).toHaveLength(10));
  fetch(false);
  await waitFor(() => expect(new Set(read(groupId).ids).size).toBe(20));
  const path = '/rest/social/v3/profiles/marta/followers';
  await session.service.control('answer', { path, status: 500, body: {} });
  fetch(false);
  await waitFor(() => expect(read(groupId)).toMatchObject({ ids: { length: 20 }, state: { fetchFailed: true, hasNext: true } }));
  await session.service.control('answer', { path });
  fetch(true);
  await waitFor(() => expect(read(groupId)).toMatchObject({ ids: { length: 10 }, state: { fetchFailed: false } }));
  release();
});

test('a list of whom the customer follows goes on where it ended, also when the last ones in it were unfollowed', async () => {
  const path = { customerUuid: 'marta' };
  const marta = await getFollowersCall.execute({ path, query: { limit: 14 } });
  const followers = marta.ok ? marta.data.data.followers.map(({ id }) => id) : [];
  for (const customerUuid of followers) await followProfileCall.execute({ path: { customerUuid } });
  const profileId = own.getData({})!.data.id;
  const groupId = getProfilesGroupId(profileId, 'following');
  const release = holdGroup(profilesSlice, groupId, { state: { type: 'following', fetchFailed: false } });
  dispatch(group.fetch(groupId, { profileId, isRefreshing: false }));
  await waitFor(() => expect(read(groupId).ids).toHaveLength(10));
  const last = read(groupId).ids.at(-1)!;
  dispatch(entity.unfollow(last));
  const getFollowedAt = () => getReduxState(({ profiles }: WithProfiles) => profiles.entities[last]?.data.followedAt);
  await waitFor(() => expect(getFollowedAt()).toBeFalsy());
  dispatch(group.fetch(groupId, { profileId, isRefreshing: false }));
  await waitFor(() => expect(read(groupId)).toMatchObject({ ids: expect.arrayContaining(followers), state: { hasNext: false } }));
  release();
  for (const customerUuid of followers) await unfollowProfileCall.execute({ path: { customerUuid } });
});

test('whoever was followed beside a post is followed on their page, too, which was asked for before', async () => {
  const profile = holdAnswer('/rest/social/v3/profiles/marta', true);
  const groupId = getSingleProfileGroupId('marta');
  const release = holdGroup(profilesSlice, groupId, { state: { type: 'singleProfile', fetchFailed: false } });
  dispatch(entity.fetch('marta'));
  await profile.isHeld();
  dispatch(entity.follow('marta'));
  await waitFor(() => expect(useGetSocialProfile.getData({ path: { customerId: 'marta' } })?.data.followedAt).toBeTruthy());
  expect(read(groupId).ids).toEqual([]);
  profile.letThrough();
  await waitFor(() => expect(read(groupId).ids).toEqual(['marta']));
  expect(getReduxState(({ profiles }: WithProfiles) => profiles.entities['marta']?.data.followedAt)).toBeTruthy();
  release();
});

test('following two people at once shows both as followed, and notifications that are refused are off again', async () => {
  renderInApp(<></>);
  const ids = ['kai', 'tom'];
  for (const id of ids) {
    holdGroup(profilesSlice, getSingleProfileGroupId(id), { state: { type: 'singleProfile', fetchFailed: false } });
    dispatch(entity.fetch(id));
  }
  const getFollowedAt = () => getReduxState(({ profiles }: WithProfiles) => ids.map((id) => profiles.entities[id]?.data.followedAt));
  await waitFor(() => expect(getFollowedAt()).toEqual([0, 0]));
  const profileId = own.getData({})!.data.id;
  const listId = getProfilesGroupId(profileId, 'following');
  holdGroup(profilesSlice, listId, { state: { type: 'following', fetchFailed: false } });
  dispatch(group.fetch(listId, { profileId, isRefreshing: false }));
  await waitFor(() => expect(read(listId).state?.hasNext).toBe(false));
  for (const id of ids) dispatch(entity.follow(id));
  await waitFor(() => expect(getFollowedAt().every((at) => at)).toBe(true));
  // The list that was read before has them, too.
  await waitFor(() => expect(read(listId).ids).toEqual(expect.arrayContaining(ids)));

  const path = '/rest/social-notification-manager/v2/subs/profile-follower';
  const isOn = () => read(getSingleProfileGroupId('kai')).state?.isSubscribedForNotifications;
  expect(isOn()).toBe(true);
  await session.service.control('answer', { path, status: 400, body: {} });
  dispatch(entity.disableNotifications('kai'));
  await screen.findByText('Something went wrong. Please try again.');
  expect(isOn()).toBe(true);
  closeAllAlerts();
  await session.service.control('answer', { path });
});

test('who is blocked once more, since an answer got lost, counts once', async () => {
  const count = async () => {
    const result = await own.execute({});
    return result.ok && result.data?.data.stats.blocked;
  };
  const before = await count();
  await useBlockUser.execute({ path: { id: 'moonrocket' } });
  expect(await count()).toBe(before);
});

test('who is blocked no more stays out of the list that was asked for before', async () => {
  renderInApp(<></>);
  const profileId = own.getData({})!.data.id;
  const groupId = getProfilesGroupId(profileId, 'blocked');
  const release = holdGroup(profilesSlice, groupId, { state: { type: 'blocked', fetchFailed: false } });
  const fetch = () => dispatch(group.fetch(groupId, { profileId, isRefreshing: true }));
  fetch();
  await waitFor(() => expect(read(groupId).ids).toEqual(['moonrocket']));
  const list = holdAnswer('/profile/blocked-profiles', true);
  fetch();
  await list.isHeld();
  dispatch(entity.unblock('moonrocket'));
  await pressButton('Unblock');
  await waitFor(() => expect(read(groupId).ids).toEqual([]));
  list.letThrough();
  await waitFor(() => expect(getReduxState(selectIsLoading(getFetchProfilesLoader(groupId)))).toBe(false));
  expect(read(groupId).ids).toEqual([]);
  release();
  await useBlockUser.execute({ path: { id: 'moonrocket' } });
});

test('a profile doesn’t open once its customer has gone on, though it took the community’s terms that long', async () => {
  await useAcceptSocialTerms.execute({});
  const open = jest.spyOn(socialProfileScreen, 'open').mockResolvedValue({ ok: false, error: 'NavigationFailed' });
  renderInApp(
    <ProfileOpener profileIdForNavigation="marta" loggingProps={{}}>
      <CoreText.ContentLight>Marta</CoreText.ContentLight>
    </ProfileOpener>,
  );
  for (const isHere of [false, true]) {
    useGetDidAcceptSocialTerms.reset();
    const answer = holdAnswer('/rest/social-settings/v1/disclaimers', true);
    await press(screen.getByText('Marta'));
    await answer.isHeld();
    if (!isHere) asPress(abandonPresses);
    answer.letThrough();
    await act(() => delay(500));
    expect(open).toHaveBeenCalledTimes(isHere ? 1 : 0);
  }
  open.mockRestore();
});
