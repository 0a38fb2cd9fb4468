/*
 * Checks when a feed has more to load, how failures are shown, and what happens on the page of a
 * single post. The rendering tests share one session, whose service gives a forced answer for a
 * path until the same path is sent again without a status. So the order of the control calls
 * matters, and a test that forces a failure also lifts it before the next one runs.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { dispatch } from '@/core/centralStore/centralStore';
import { delay } from '@/core/util/time';
import { instruments } from '@/features/instruments/registerInstruments';
import { press, renderInApp, setUpSession } from '@/store/testing';
import { getCommunityPostsGroupName } from '../messageGroups';
import type { MessagesGroup } from '../messages/messagesSlice';
import { profileSlice } from '../profile/profileSlice';
import { social } from '../registerSocial';
import { SharedPieScreenContent } from '../SharedPieScreenContent';
import { useAcceptSocialTerms } from '../socialTerms';
import { MessagesList } from './MessagesList';
import { PostScreenContent } from './PostScreenContent';
import { getHasNextMessages } from './useMessages';

const session = setUpSession({ features: [instruments, social] });
// Accepted once, before the tests render anything. The result is dropped, so that the hook hands
// nothing back to the test runner.
beforeAll(async () => void (await useAcceptSocialTerms.execute({})));

// The home feed goes by its flag, the others by their count, and a missing value means the end:
// remaining 0 gives false, remaining 3 gives true.
test.each<[MessagesGroup | undefined, boolean]>([
  [undefined, false],
  [{ streamType: 'home-feed' }, false],
  [{ streamType: 'home-feed', hasNext: true }, true],
  [{ streamType: 'profile-posts-feed', remaining: 0 }, false],
  [{ streamType: 'community-posts-hot', remaining: 3 }, true],
])('of %j there is more: %s', (state, hasNext) => expect(getHasNextMessages(state)).toBe(hasNext));

test('a feed that can’t be loaded can be tried again, and shows nothing of who is blocked', async () => {
  const path = '/rest/social/v7/messages/get';
  // The failure is set before the list is rendered, so that its first request already meets it.
  await session.service.control('answer', { path, status: 500, body: {} });
  const feed = { groupId: getCommunityPostsGroupName('dividends', 'new'), communityId: 'dividends', category: 'new' } as const;
  const { unmount } = renderInApp(<MessagesList {...feed} streamType="community-posts-new" sourceUI="test" />);
  const retry = await screen.findByTestId('retry-button');
  // Must come before the press on retry, which would otherwise run into the forced failure again.
  await session.service.control('answer', { path });
  fireEvent.click(retry);

  const title = 'How many food companies are too many?';
  expect(await screen.findByText(title)).toBeTruthy();
  expect(screen.getByText('Posts are customers’ opinions, not advice.')).toBeTruthy();
  // Asked after the title has appeared: on a list still empty, the absence of these words would
  // prove nothing.
  expect(screen.queryByText('EASY MONEY')).toBeNull();
  // Blocking goes straight to the store. The list stays mounted, and has to drop the post and
  // bring it back by itself.
  dispatch(profileSlice.actions.userBlocked('oak'));
  await waitFor(() => expect(screen.queryByText(title)).toBeNull());
  dispatch(profileSlice.actions.userUnblocked('oak'));
  expect(await screen.findByText(title)).toBeTruthy();
  unmount();
});

const placeOfPost = { type: 'community', communityId: 'dividends', postId: 'post-19' } as const;
test.each([
  [
    'post',
    '/rest/social/v7/messages/post-19',
    <PostScreenContent key="post" postDomainType="community" commentsDomain={placeOfPost} shouldFocusInput={false} sourceUI="test" />,
  ],
  ['pie', '/rest/social/v4/pies/shared', <SharedPieScreenContent key="pie" pieId="90002" shouldGoToComments={false} source="test" />],
])('a %s that can’t be loaded says so in its place, where it is tried again, and not in alerts each time', async (_name, path, page) => {
  await session.service.control('answer', { path, status: 500, body: {} });
  const { unmount } = renderInApp(page);
  await screen.findByTestId('retry-button');
  // An alert may come a little later than the retry button, so an immediate check could miss it.
  await delay(300);
  expect(screen.queryByText(/went wrong/)).toBeNull();
  unmount();
  // Lifts the failure, since the session goes on into the tests that follow.
  await session.service.control('answer', { path });
});

test('a post that was opened without its place is commented where it stands; one of somebody blocked is shown on demand', async () => {
  const open = (postId: string) => (
    <PostScreenContent
      postDomainType="community"
      commentsDomain={{ type: 'community', communityId: '', postId }}
      shouldFocusInput={false}
      sourceUI="website-shared-post"
    />
  );
  // One mounted tree serves all the posts below. The rerenders change nothing but postId, so the
  // page has to follow its props without being mounted afresh.
  const { rerender, unmount } = renderInApp(open('post-19'));
  expect(await screen.findByText('Welcome! The mistakes are the best part.')).toBeTruthy();
  const input = screen.getByTestId('message-input');
  fireEvent.change(input, { target: { value: 'Thank you, Marta.' } });
  fireEvent.click(screen.getByTestId('message-submit-button'));
  // The textarea is left out because it can still hold the same words; what counts is the comment
  // that was posted.
  expect(await screen.findByText('Thank you, Marta.', { ignore: 'textarea' })).toBeTruthy();

  rerender(open('post-14'));
  fireEvent.click(await screen.findByTestId('view-blocked-message'));
  expect(await screen.findByText('EASY MONEY')).toBeTruthy();

  rerender(open('post-that-was-deleted'));
  const page = within(await screen.findByTestId('post-gone'));
  // The notice is looked for within the page, the retry button on the whole screen. Comparing both
  // in one array makes a failure show the two results together.
  expect([page.queryByText('This isn’t there any more') !== null, screen.queryByTestId('retry-button')]).toEqual([true, null]);

  // A repost, of which a notification tells: its page is the original's, with its menu.
  rerender(open('post-3'));
  // Opened as post-3, found as post-13: the test id carries the original's id, and searching
  // within it keeps the press off the menus of other messages.
  await press(within(await screen.findByTestId('post-post-13')).getByTestId('more-button'));
  expect(await screen.findByText('Report')).toBeTruthy();
  unmount();
});
