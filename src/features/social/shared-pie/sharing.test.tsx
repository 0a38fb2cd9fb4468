import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { holdGroup } from '@/core/centralStore/useGroup';
import { closeLayers } from '@/core/layout/layers';
import { getOpenScreens } from '@/core/layout/places';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { instruments } from '@/features/instruments/registerInstruments';
import { fetchAllPies } from '@/features/pies/fetchPies';
import { usePersonalisePie } from '@/features/pies/pieEndpoints';
import { pies } from '@/features/pies/registerPies';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { followProfileCall } from '../profileEndpoints';
import { social } from '../registerSocial';
import { useGetSocialNotificationsEndpoint } from '../socialNotifications';
import { SocialNotificationsTypesPayload } from '../socialNotificationTypes';
import { useVoteForPie } from '../socialPieChoices';
import { registerPieCopy, useEditPie, useGetOwnPie, useGetSharedPieById, useSharePie, useUnsharePie } from '../socialPieEndpoints';
import { EmptySocialPiesGroup, type WithSocialPies, getProfilePiesGroupId, socialPiesSlice } from '../socialPiesSlice';
import { socialProfileScreen } from '../socialProfileScreen';
import { useAcceptSocialTerms } from '../socialTerms';
import { CommentsCountHeader } from './CommentsCountHeader';
import { editSocialPieDescriptionFlyout } from './editSocialPieDescriptionFlyout';
import { pieSocialScreen } from './pieSocialScreen';
import { PreviewComment } from './PreviewComment';

const session = setUpSession({ features: [instruments, pies, social] });
const answer = (path: string, status?: number) => session.service.control('answer', { path, ...(status && { status, body: {} }) });
const open = () => pieSocialScreen.open({ pieId: '1012', sourceUI: 'test' });
afterEach(() => {
  closeAllAlerts();
  closeLayers({ maxZIndex: 0, animated: false });
});

test('a pie is shared only by who has agreed to the terms, and isn’t called shared when the service refuses', async () => {
  await fetchAllPies(true);
  renderInApp(<></>);
  expect((await open()).ok).toBe(false);
  expect(getOpenScreens()).toEqual([]);
  await useAcceptSocialTerms.execute({});
  expect((await open()).ok).toBe(true);

  const path = '/rest/social/v4/pies/shared';
  await answer(path, 400);
  await press(await screen.findByTestId('share-pie'));
  await waitFor(() => expect(screen.queryAllByText(/went wrong/).length).toBeGreaterThan(0));
  expect(await screen.findByTestId('pie-not-shared')).toBeTruthy();
  closeAllAlerts();
  await answer(path);
  await press(screen.getByTestId('share-pie'));
  expect(await screen.findByText('zelvio.example/pies/1012')).toBeTruthy();
});

test('the customer’s own page lists the pies that they share now', async () => {
  await useGetOwnSocialProfile.execute({});
  const profileId = useGetOwnSocialProfile.getData({})!.data.id;
  const groupId = getProfilePiesGroupId(profileId);
  const { entity, group } = socialPiesSlice.actions;
  const release = holdGroup(socialPiesSlice, groupId, { state: EmptySocialPiesGroup });
  const isListed = () =>
    getReduxState(({ socialPies }: WithSocialPies) => socialPiesSlice.selectors.selectEntities(socialPies, groupId))?.some(
      ({ id }) => id === '1012',
    );
  dispatch(group.fetchProfilePies(groupId, { profileId, isRefreshing: true }));
  await waitFor(() => expect(isListed()).toBe(true));
  dispatch(entity.unshare('1012'));
  await waitFor(() => expect(isListed()).toBe(false));
  dispatch(entity.share('1012'));
  await waitFor(() => expect(isListed()).toBe(true));
  release();
});

test('a pie that gets another name has it on the customer’s own page, too', async () => {
  renderInApp(<></>);
  void socialProfileScreen.open({ id: useGetOwnSocialProfile.getData({})!.data.id, loggingProps: {} });
  // Each of the tabs draws the header they share.
  await press((await screen.findAllByRole('tab', { name: 'Pies' }))[0]!);
  await screen.findByTestId('social-pie-1012');
  await usePersonalisePie.execute({ path: { pieId: 1012 }, body: { name: 'House team' } });
  await waitFor(() => expect(screen.getByTestId('social-pie-1012').textContent).toContain('House team'));
});

test('sharing that is ended while it begins is ended at the service, too', async () => {
  renderInApp(<></>);
  void open();
  const path = '/rest/social/v4/pies/shared';
  const toggle = async (isShared: boolean) => {
    await press(await screen.findByTestId('share-pie'));
    await waitFor(() => expect(screen.queryByTestId('pie-not-shared') === null).toBe(isShared));
  };
  await toggle(false);
  const [share, unshare] = [jest.spyOn(useSharePie, 'execute'), jest.spyOn(useUnsharePie, 'execute')];
  await session.service.control('delay', { path, ms: 2500 });
  await toggle(true);
  await toggle(false);
  expect([share.mock.calls.length, unshare.mock.calls.length]).toEqual([1, 0]);
  await waitFor(() => expect(unshare).toHaveBeenCalled());
  await session.service.control('delay', { path, ms: 0 });
  await unshare.mock.results[0]!.value;
  expect(await useGetOwnPie.execute({ path: { id: '1012' }, query: {} }, { staleAfterMs: 0 })).toMatchObject({
    data: { data: { isShared: false } },
  });
  await toggle(true);
});

test('a description that can’t be saved stays in its field, and one that hasn’t changed isn’t sent', async () => {
  const edit = jest.spyOn(useEditPie, 'execute');
  renderInApp(<></>);
  void open();
  await press(await screen.findByTestId('pie-description-empty'));
  const field = await screen.findByLabelText<HTMLTextAreaElement>('Description', { selector: 'textarea' });
  fireEvent.change(field, { target: { value: 'a'.repeat(1001) } });
  await press(screen.getByTestId('save-pie-description'));
  expect(await screen.findByText('This doesn’t look right.')).toBeTruthy();
  expect(edit).not.toHaveBeenCalled();
  fireEvent.change(field, { target: { value: 'For a house by the sea' } });
  const path = '/rest/social/v4/pies/1012';
  await answer(path, 500);
  await press(screen.getByTestId('save-pie-description'));
  await waitFor(() => expect(screen.queryAllByText(/went wrong/).length).toBeGreaterThan(0));
  expect(field.value).toBe('For a house by the sea');
  closeAllAlerts();
  await answer(path);
  await session.service.control('delay', { path, ms: 700 });
  await press(screen.getByTestId('save-pie-description'));
  // What is written now would go with the field.
  expect(field.readOnly).toBe(true);
  await session.service.control('delay', { path, ms: 0 });
  await screen.findByTestId('pie-description');
  expect(edit).toHaveBeenCalledTimes(2);

  await waitFor(() => expect(screen.queryByTestId('save-pie-description')).toBeNull());
  await editSocialPieDescriptionFlyout.open({ pieId: '1012' });
  const again = await screen.findByLabelText('Description', { selector: 'textarea' });
  fireEvent.change(again, { target: { value: 'For a house by the sea ' } });
  await press(screen.getByTestId('save-pie-description'));
  await waitFor(() => expect(screen.queryByTestId('save-pie-description')).toBeNull());
  expect(edit).toHaveBeenCalledTimes(2);

  const reopen = async () => {
    await editSocialPieDescriptionFlyout.open({ pieId: '1012' });
    return screen.findByLabelText<HTMLTextAreaElement>('Description', { selector: 'textarea' });
  };
  fireEvent.change(await reopen(), { target: { value: 'For a house by the lake' } });
  await press(screen.getByTestId('flyout-backdrop'));
  await waitFor(() => expect(screen.queryByTestId('save-pie-description')).toBeNull());
  expect((await reopen()).value).toBe('For a house by the lake');
});

test.each([
  [undefined, 'Comments'],
  [0, 'Comments'],
  [1250, 'Comments · 1.3k'],
])('%s comments are titled %s', (comments, title) => {
  renderInApp(<CommentsCountHeader comments={comments} />);
  expect(screen.getByText(title)).toBeTruthy();
});

test('other people’s words are shown as they were typed', () => {
  const author = { id: 'tom', username: 'tom_w', avatarUrl: '' };
  const comment = { id: '1', author, text: '<b>Which</b> sea?', timestamp: 0 };
  renderInApp(<PreviewComment comment={comment} avatarSize={30} commentTextNumberOfLines={3} />);
  expect(screen.getByText('<b>Which</b> sea?')).toBeTruthy();
});

test('a pie that is shared again still has its copies, and everybody’s votes', async () => {
  const id = '1012';
  await registerPieCopy.execute({ path: { id }, query: { newPieId: '1011' } });
  await useVoteForPie.execute({ body: { targetId: id, direction: 'up' } });
  await useUnsharePie.execute({ body: { id } });
  expect(await useGetOwnPie.execute({ path: { id }, query: {} }, { staleAfterMs: 0 })).toMatchObject({ data: { data: { copies: 1 } } });
  await useSharePie.execute({ body: { id } });
  await session.logIn('juno@example.com');
  expect(await useGetSharedPieById.execute({ query: { id } })).toMatchObject({ data: { data: { copies: 1, voteRating: 1 } } });
});

test('who follows somebody hears which pies they share, and the other who has followed them', async () => {
  const body = { id: '1011' };
  const getLatest = () => useGetSocialNotificationsEndpoint.endpoint.execute({ ...SocialNotificationsTypesPayload, query: { limit: 1 } });
  await session.logIn('juno@example.com');
  await followProfileCall.execute({ path: { customerUuid: '00000000-0000-4000-8000-000000000001' } });
  await session.logIn('ada@example.com');
  expect(await getLatest()).toMatchObject({ data: { data: [{ type: 'new-profile-follower', data: { followerUsername: 'juno' } }] } });
  await useSharePie.execute({ body });
  await session.logIn('juno@example.com');
  const data = { profileUsername: 'ada', pieId: body.id };
  expect(await getLatest()).toMatchObject({ data: { data: [{ type: 'followed-profile-pie-shared', data }] } });
});
