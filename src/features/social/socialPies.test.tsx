/*
 * Tests the social pies from the bare reckoning of votes up to whole screens: the community's
 * terms, the page of a shared pie and the library. The screens run in the app against the
 * session's service. `control` changes what that service answers, and holdAnswer keeps an answer
 * back so that something can happen in the meantime. Many steps depend on that order: hold or
 * change the answer first, then act, then let it through or restore it.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPiesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import { closeLayers } from '@/core/layout/layers';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { useIsPressCovered } from '@/core/util/unansweredPresses';
import { instruments } from '@/features/instruments/registerInstruments';
import { holdAnswer, press, renderInApp, setUpSession } from '@/store/testing';
import { profileSlice } from './profile/profileSlice';
import { profilesSlice } from './profile/profilesSlice';
import { social } from './registerSocial';
import { countVisibleSlices } from './shared-pie/SocialPieTile';
import { SharedPieScreenContent } from './SharedPieScreenContent';
import { applyVote } from './socialPieChoices';
import { SocialPieLibraryTab } from './SocialPieLibraryTab';
import { getSocialPie } from './socialPies';
import { EmptySocialPiesGroup, LIBRARY_GROUP_NAME, type WithSocialPies, getTopPiesGroupId, socialPiesSlice } from './socialPiesSlice';
import { ensureCustomerHasAcceptedSocialDisclaimer } from './socialTerms';

const session = setUpSession({ features: [instruments, social] });

// Each row gives the own vote before, the vote after and the rating expected. In the third, 10
// loses the 'up' and gains a 'down': 10 - 1 - 1 = 8.
test.each([
  [undefined, 'up', 11],
  ['up', 'up', 10],
  ['up', 'down', 8],
  ['down', undefined, 11],
  [undefined, undefined, 10],
] as const)('a pie with 10 votes, one of them the customer’s own, %s, has after %s %i', (userVote, next, voteRating) => {
  expect(applyVote({ voteRating: 10, userVote }, next)).toEqual({ voteRating, userVote: next });
});

// 266 points hold seven slices, yet of eight only six are shown: when not all fit, one more place
// is given up. At 40 points not even one of two is left.
test.each([
  [7, 266, 7],
  [8, 266, 6],
  [2, 40, 0],
])('of %i slices, a row of %i points shows %i', (count, width, visible) => expect(countVisibleSlices(count, width)).toBe(visible));

test('whoever hasn’t agreed to the community’s terms is asked once, and may leave', async () => {
  renderInApp(<></>);
  // Held back so that the time before the service has answered can be looked at.
  const terms = holdAnswer('/rest/social-settings/v1/disclaimers', true);
  // Not awaited here: the promise settles only after the terms have been accepted or left.
  const refused = ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'test' });
  await waitFor(() => expect(useIsPressCovered.getState()).toBe(true));
  await terms.isHeld();
  terms.letThrough();
  await screen.findByTestId('social-terms');
  // With the terms on display the cover has to be gone, or they couldn't be pressed.
  expect(useIsPressCovered.getState()).toBe(false);
  // Closing the layers without accepting is an answer too, and must settle the promise with false
  // instead of leaving it open.
  closeLayers({ maxZIndex: 0 });
  expect(await refused).toBe(false);
  // A refusal isn't remembered, so the terms appear once more.
  const accepted = ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'test' });
  await press(await screen.findByTestId('accept-social-terms-button'));
  expect(await accepted).toBe(true);
  await waitFor(() => expect(screen.queryByTestId('social-terms')).toBeNull());
  // Nothing is pressed this time: the promise can only settle if the acceptance has been kept.
  expect(await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI: 'test' })).toBe(true);
});

test('a shared pie can be saved and voted on, and a vote that is refused is taken back', async () => {
  renderInApp(<SharedPieScreenContent pieId="90001" shouldGoToComments={false} source="test" />);
  expect(await screen.findByText('marta.l')).toBeTruthy();
  // The one comment on display.
  expect(await screen.findByText('oakandbarley')).toBeTruthy();
  // Blocking the author has to take the comment off the page without loading it anew.
  dispatch(profileSlice.actions.userBlocked('oak'));
  await waitFor(() => expect(screen.queryByText('oakandbarley')).toBeNull());
  const saving = { path: '/rest/social/v3/pies/saved' };
  await session.service.control('answer', { ...saving, status: 504, body: {} });
  await press(screen.getByTestId('save-social-pie'));
  // Saved twice it is the same: there is nothing to check first.
  expect(await screen.findByText('Something went wrong. Please try again.')).toBeTruthy();
  closeAllAlerts();
  // Without status and body the service answers that path as usual again.
  await session.service.control('answer', saving);
  await press(screen.getByTestId('save-social-pie'));
  await waitFor(() => expect(screen.getByTestId('save-social-pie').textContent).toBe('Saved'));

  // A function, because the text has to be read from the page anew at each check.
  const rating = () => screen.getByTestId('vote-rating').textContent;
  expect(rating()).toBe('214');
  await press(screen.getByTestId('vote-up'));
  await waitFor(() => expect(rating()).toBe('215'));
  await session.service.control('answer', { path: '/rest/social/v1/votes', status: 500, body: {} });
  await press(screen.getByTestId('vote-down'));
  // The refused vote first has to be seen, 215 - 1 - 1 = 213, and only then the return to 215.
  // Without this wait the next one could pass before the press has had any effect.
  await waitFor(() => expect(rating()).toBe('213'));
  await waitFor(() => expect(rating()).toBe('215'));
  closeAllAlerts();
});

test('a pie that nobody shares any more isn’t offered to be tried again', async () => {
  renderInApp(<SharedPieScreenContent pieId="404404" shouldGoToComments={false} source="test" />);
  expect(await screen.findByTestId('post-gone')).toBeTruthy();
  closeAllAlerts();
});

test('a shared pie that is opened again is as the customer has left it', async () => {
  // Opened twice in this test. The second time is a new mount, so what it shows can't come from
  // the state of the first component.
  const open = () => renderInApp(<SharedPieScreenContent pieId="90003" shouldGoToComments={false} source="test" />);
  const isFollowed = () => screen.getByTestId('follow-profile-button').getAttribute('aria-pressed');
  const { unmount } = open();
  await screen.findByTestId('follow-profile-button');
  expect(isFollowed()).toBe('false');
  await press(screen.getByTestId('follow-profile-button'));
  await waitFor(() => expect(isFollowed()).toBe('true'));
  unmount();
  open();
  await screen.findByTestId('follow-profile-button');
  // Checked without waiting: the button has to be right from its first appearance, not just after
  // a later answer.
  expect(isFollowed()).toBe('true');
});

test('what is done with a pie while its lists are read anew stays done', async () => {
  renderInApp(<SocialPieLibraryTab mode="full" isSelected onPiePress={() => {}} />);
  // The pattern fits both 'Save' and 'Saved', so the same button is found before and after the
  // press.
  const getButton = () => within(screen.getByTestId('social-pie-90005')).getByText(/^Saved?$/);
  await waitFor(getButton);
  const groupId = getTopPiesGroupId('copied');
  const getMaker = () => getReduxState((state: WithSocialPies) => getSocialPie(state, '90005')?.creator);
  // The list is asked for before the pie is saved and its maker followed, and answers only
  // afterwards.
  const list = holdAnswer('/rest/social/v4/pies/library/top', true);
  dispatch(socialPiesSlice.actions.group.fetchTopPies(groupId, { isRefreshing: true }));
  // Makes sure the request is under way before anything is pressed; otherwise it might be made
  // after the save, and the test would prove nothing.
  await list.isHeld();
  await press(getButton());
  await waitFor(() => expect(getButton().textContent).toBe('Saved'));
  expect(getMaker()?.followedAt).toBeFalsy();
  dispatch(profilesSlice.actions.entity.follow(getMaker()!.id));
  await waitFor(() => expect(getMaker()?.followedAt).toBeTruthy());
  list.letThrough();
  // Waits until the late answer has been taken in. Checked earlier, the next lines would only see
  // the state from before it.
  await waitFor(() => expect(getReduxState(selectIsLoading(getFetchSocialPiesLoader(groupId)))).toBe(false));
  expect(getButton().textContent).toBe('Saved');
  expect(getMaker()?.followedAt).toBeTruthy();

  const saved = holdAnswer('/rest/social/v4/pies/library/saved', true);
  // Keeps the library's group in the state, empty to begin with, until `release` at the end.
  const release = holdGroup(socialPiesSlice, LIBRARY_GROUP_NAME, { state: EmptySocialPiesGroup });
  dispatch(socialPiesSlice.actions.group.fetchSavedPies(LIBRARY_GROUP_NAME));
  await saved.isHeld();
  // The other way round: the pie is removed while a list of saved pies is on its way, and that
  // list mustn't bring it back.
  await press(getButton());
  await waitFor(() => expect(getButton().textContent).toBe('Save'));
  saved.letThrough();
  await waitFor(() => expect(getReduxState(selectIsLoading(getFetchSocialPiesLoader(LIBRARY_GROUP_NAME)))).toBe(false));
  const getListed = ({ socialPies }: WithSocialPies) => socialPies.groups[LIBRARY_GROUP_NAME]?.data.entities;
  expect(getReduxState(getListed)).not.toContain('90005');
  release();
});

test('who saves a pie while the others can’t be loaded is still offered those', async () => {
  const saved = { path: '/rest/social/v4/pies/library/saved' };
  // The saved pies fail to load, which makes the library offer another try.
  await session.service.control('answer', { ...saved, status: 500, body: {} });
  renderInApp(<SocialPieLibraryTab mode="full" isSelected onPiePress={() => {}} />);
  await press(await screen.findByTestId('saved-library'));
  const retry = await screen.findByText('Try again');
  await press(screen.getByTestId('library-copied'));
  // findAllByText fails when it finds nothing, so there is a first element here.
  await press((await screen.findAllByText('Save'))[0]!);
  // Watches the very button found before, not its text, which may be on the page again in a new
  // element.
  await waitFor(() => expect(retry.isConnected).toBe(false));
  await session.service.control('answer', saved);
  // One saved pie mustn't pass for the whole list: the retry is still offered, and goes once
  // loading succeeds.
  await press(await screen.findByText('Try again'));
  await waitFor(() => expect(screen.queryByText('Try again')).toBeNull());
});
