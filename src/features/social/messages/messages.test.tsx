/*
 * Exercises the messages of the social feature through the store and against a service whose
 * answers, delays and contents the tests steer. A typical test holds a group so that it has
 * messages, votes, reposts, submits or deletes, and then compares what the store shows with what
 * the service has. Many of them hold an answer back or make it fail, because the order in which
 * wishes and answers arrive is what is being checked. The service and the store are shared state,
 * so overrides set through the session stay in force until they are put back, and groups stay held
 * until their release is called.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { getFetchMessagesLoader, getPostMessageLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { holdGroup } from '@/core/centralStore/useGroup';
import type { Message, Post } from '@/core/schemas/socialMessages';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { holdAnswer, renderInApp, setUpSession } from '@/store/testing';
import { openCommunityMoreMenu } from '../communities/openCommunityMoreMenu';
import { fetchAndConsumeMessage } from '../fetchAndConsumeMessage';
import { fetchAndConsumeSharedPie } from '../fetchSocialPies';
import { getGroupNameAndMessageId } from '../getGroupNameAndMessageId';
import {
  getMessageCall,
  getMessagesCall,
  removeRepostCall,
  reportMessageCall,
  sendCommentCall,
  sendPostCall,
  useGetCommunitiesHotConversationPosts,
  useGetInstrumentScreenCommunityPosts,
} from '../messageEndpoints';
import { HomeFeedMessagesGroupId, OldestFirst, getCommentsGroupId, getCommunityPostsGroupName } from '../messageGroups';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { profilesSlice } from '../profile/profilesSlice';
import { useGetBlockedUsers } from '../profileEndpoints';
import { social } from '../registerSocial';
import { getMessage, getMessagesGroup } from '../socialMessages';
import { useGetSocialNotificationsEndpoint } from '../socialNotifications';
import { SocialNotificationsTypesPayload } from '../socialNotificationTypes';
import { getSocialPie } from '../socialPies';
import type { WithSocialPies } from '../socialPiesSlice';
import { useIsSubscribedForSocialNotifications } from '../socialSubscriptions';
import { repostMessage, voteForMessage, withOwnChoices } from './choices';
import { type MessagesGroup, type WithMessages, messagesSlice } from './messagesSlice';
import { submitMessage } from './submitMessage';

/**
 * The service is steered by path. An 'answer' that names a status holds for every later request to
 * that path until the same path is given without a status; a 'delay' ends with 0 ms. A test that
 * leaves one in place changes what the following steps get.
 */
const session = setUpSession({ features: [social] });
const { entity, group } = messagesSlice.actions;

/**
 * Gives the messages of a group in the order of display, so index 0 is the top of the list. A
 * group that the store doesn't know reads as an empty list, which means that emptiness alone
 * doesn't prove that a group was loaded.
 */
const read = (groupId: string): Message[] =>
  getReduxState(({ messages }: WithMessages) => messagesSlice.selectors.selectEntities(messages, groupId) ?? []);
/**
 * Spread and altered where a test needs another kind of fetch: replaceAll is true where a thread
 * is read anew, and fromBeginning is false for the page that follows.
 */
const firstPage = { fromBeginning: true, replaceAll: false, showAlertOnError: false };

/**
 * Fits only buttons whose press makes their own text go away, since it waits for that at the end.
 * The text has to match in full and be there once: 'Block' doesn't find 'Block who wrote this',
 * and two matches would make the search throw.
 */
async function press(text: string): Promise<void> {
  const button = await screen.findByText(text);
  // What has just appeared takes no touches.
  await new Promise((resolve) => setTimeout(resolve, 500));
  fireEvent.click(button);
  // Without this, the next step could still meet the old menu or dialog, for example where 'Block
  // who wrote this' is followed at once by 'Block'.
  await waitFor(() => expect(screen.queryByText(text)).toBeNull());
}

/**
 * Holds a group, has its first page fetched and comes back when there is something in it. The
 * state tells which stream to ask for. It is no use for a group that stays empty, as the wait
 * would time out; tests that need such a group call holdGroup themselves. The caller owns the
 * release that it returns.
 */
async function hold(groupId: string, state: MessagesGroup): Promise<() => void> {
  const release = holdGroup(messagesSlice, groupId, { state });
  dispatch(group.fetch(groupId, firstPage));
  // The wait is for content and not for this very fetch: messages that the group already has end
  // it at once.
  await waitFor(() => expect(read(groupId).length).toBeGreaterThan(0));
  return release;
}

/**
 * Used both to execute the endpoint and to look up its kept answer with getData, so both have to
 * name the same request. Were the two payloads to differ, getData would look for another answer.
 */
const instrumentPosts = {
  body: { communityId: 'dividends', streamType: 'community-posts-instrument', sortOrder: 'desc', limit: 8 },
} as const;
/**
 * Votes, reposts and counts belong to the original, so a repost is looked through: for 'post-3'
 * this gives 'post-13'. The result is undefined when the store has no such message.
 */
const getBase = (id: string) => {
  const message = getMessage(id);
  return message?.type === 'repost' ? message.originalMessage : message;
};
/**
 * Asks the endpoint instead of reading the store, to tell what the service has taken in from what
 * is merely on display. A failed request gives undefined, which lets the expectation that follows
 * fail.
 */
const askService = async (id: string) => {
  const result = await getMessageCall.execute({ path: { id } });
  return result.ok ? result.data.data : undefined;
};

const profile = { id: 'kai', username: 'kai', avatarUrl: '' };
const written = { author: profile, timestamp: 1, text: '', voteRating: 10, responses: 3 };
const domain = { type: 'profile', profileId: 'kai' } as const;
/**
 * The table below counts from these numbers: a rating of 10 and 2 reposts.
 */
const post: Post = { ...written, id: 'p', type: 'post', title: '', domain, repostsCount: 2 };
const repost: Message = { id: 'r', type: 'repost', author: profile, timestamp: 2, domain, originalMessage: post };

// The reducer works from the vote that is already there. The same vote again leaves 10; from down
// to up takes back the -1 and adds 1, so 10 becomes 12; taking back an up gives 9. A vote for 'r'
// lands in the original inside it, 10 to 9. The second of two equal reposts adds nothing, so 2
// becomes 3 and not 4.
test.each<[string, Message, { type: string }[], object]>([
  ['the same vote again', { ...post, userVote: 'up' }, [entity.voted('p', 'up')], { voteRating: 10, userVote: 'up' }],
  ['the other vote', { ...post, userVote: 'down' }, [entity.voted('p', 'up')], { voteRating: 12, userVote: 'up' }],
  ['a vote taken back', { ...post, userVote: 'up' }, [entity.voted('p', undefined)], { voteRating: 9, userVote: undefined }],
  ['a vote for a repost', repost, [entity.voted('r', 'down')], { originalMessage: { voteRating: 9, userVote: 'down' } }],
  ['reposting twice', post, [entity.reposted('p', true), entity.reposted('p', true)], { repostsCount: 3, userRepost: true }],
])('%s changes just what it says', (_what, message, actions, expected) => {
  // Runs the reducer alone, without store or service. The group and the message have to be in the
  // state before the actions under test, which find the message by its id.
  const add = [group.createIfNotExists('g', { state: {} }), group.ref('g'), group.addOne('g', message)];
  const state = [...add, ...actions].reduce(messagesSlice.reducer, undefined as never);
  expect(messagesSlice.selectors.selectEntity(state, message.id)).toMatchObject(expected);
});

// The same post is on display in three places here: the held feed and the kept answers of two
// endpoints. They are compared as differences from the rating at the start, so the test doesn't
// depend on what the service begins with.
test('a vote shows in every copy; the last wish wins, with one request at a time; a refusal brings back what was there', async () => {
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  await useGetInstrumentScreenCommunityPosts.execute(instrumentPosts);
  await useGetCommunitiesHotConversationPosts.execute({});
  const before = (getBase('post-1') as Post).voteRating;
  const getListed = () =>
    [useGetInstrumentScreenCommunityPosts.getData(instrumentPosts), useGetCommunitiesHotConversationPosts.getData({})].map(
      (answer) => (answer!.data.find(({ id }) => id === 'post-1') as Post).voteRating - before,
    );

  // The delay keeps the first request under way while the other two wishes are made.
  await session.service.control('delay', { path: '/rest/social/v1/votes', ms: 100 });
  const settled = Promise.all([voteForMessage('post-1', 'up'), voteForMessage('post-1', undefined), voteForMessage('post-1', 'down')]);
  // Nothing has been awaited since the three calls, so this sees what they change at once, before
  // an answer. Up gives +1, none goes back to 0 and down gives -1, in the feed and in both lists.
  expect([getBase('post-1')?.voteRating, ...getListed()]).toEqual([before - 1, -1, -1]);
  // What the service says meanwhile is older.
  expect(withOwnChoices((await askService('post-1'))!, Date.now())).toMatchObject({ userVote: 'down', voteRating: before - 1 });
  await settled;
  expect(await askService('post-1')).toMatchObject({ userVote: 'down', voteRating: before - 1 });

  // The customer's down vote is settled by now. The refused up is shown first and then has to give
  // way to that down vote, so all three places are back at -1 and not at 0.
  await session.service.control('answer', { path: '/rest/social/v1/votes', status: 400, body: {} });
  await voteForMessage('post-1', 'up');
  expect([getBase('post-1')?.voteRating, ...getListed()]).toEqual([before - 1, -1, -1]);
  closeAllAlerts();
  await session.service.control('answer', { path: '/rest/social/v1/votes' });
  await session.service.control('delay', { path: '/rest/social/v1/votes', ms: 0 });

  // A repost shows its original's votes, and counts there.
  await voteForMessage('post-3', 'up');
  // The vote was made with the id of the repost, yet it is the original that carries it, here and
  // at the service.
  expect(getBase('post-3')).toMatchObject({ id: 'post-13', userVote: 'up' });
  expect(await askService('post-13')).toMatchObject({ userVote: 'up' });
  await repostMessage('post-3', true);
  expect(read(HomeFeedMessagesGroupId)[0]).toMatchObject({ type: 'repost', originalMessage: { id: 'post-13', userRepost: true } });
  // Reposted through 'post-3' and taken back through 'post-13': both ids lead to the same
  // original. The new repost that stood at the top goes, and a plain post is first again.
  await repostMessage('post-13', false);
  expect(read(HomeFeedMessagesGroupId)[0]?.type).toBe('post');
  release();
});

// Blocked authors' posts stay in the group, but a page made up of nothing else would leave the
// customer with nothing to see. Just one fetch is dispatched, by hold; the second page has to be
// asked for without further ado.
test('a feed goes on to what others have written where a whole page is from people whom the customer has blocked', async () => {
  const by = (id: string, isBlocked: boolean): Post => ({ ...post, id, author: { ...profile, id: `author of ${id}`, isBlocked } });
  // The first request has no 'below' and gets a blocked author's post with 1 remaining; the next
  // one has it and gets an unblocked author's post with 0 remaining, which ends the search.
  const fetch = jest.spyOn(getMessagesCall, 'execute').mockImplementation(async ({ body: { below } }) => ({
    ok: true,
    data: { data: [by(below ? 'later' : 'first', !below)], pagination: { remaining: below ? 0 : 1 } },
  }));
  const groupId = getCommunityPostsGroupName('small', 'top');
  const release = await hold(groupId, { streamType: 'community-posts-top', communityId: 'small' });
  await waitFor(() => expect(read(groupId).map(({ id }) => id)).toEqual(['first', 'later']));
  fetch.mockRestore();
  release();
});

test('a feed that was asked for before a vote, and comes after it, leaves it on display', async () => {
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  const path = '/rest/social/v7/messages/get';
  // Long enough for the vote to be made and answered while the feed is still on its way.
  await session.service.control('delay', { path, ms: 2000 });
  const fetch = jest.spyOn(getMessagesCall, 'execute');
  dispatch(group.fetch(HomeFeedMessagesGroupId, firstPage));
  await waitFor(() => expect(fetch).toHaveBeenCalledTimes(1));
  // Gives the request time to get out before the vote, so that the feed is the older of the two.
  await new Promise((resolve) => setTimeout(resolve, 500));
  await voteForMessage('post-10', 'up');
  await fetch.mock.results[0]!.value;
  // The answer is there, but the store takes it in afterwards. Without this turn the check could
  // pass before the late feed has had its chance to overwrite the vote.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(getBase('post-10')).toMatchObject({ userVote: 'up' });
  await session.service.control('delay', { path, ms: 0 });
  release();
});

test('votes and reposts that are made at the same time leave each other on display', async () => {
  renderInApp(<></>);
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  const votes = { path: '/rest/social/v1/votes' };
  // The vote fails, after which the message itself is asked for to learn what holds. That answer
  // is kept back until the repost has gone through, so it knows nothing of the repost when it
  // arrives and must not wipe it out.
  await session.service.control('answer', { ...votes, status: 500, body: {} });
  const answer = holdAnswer('/rest/social/v7/messages/post-10', true);
  const vote = voteForMessage('post-10', 'down');
  await answer.isHeld();
  await repostMessage('post-10', true);
  answer.letThrough();
  await vote;
  expect((getMessage('post-10') as Post).userRepost).toBe(true);
  closeAllAlerts();
  await session.service.control('answer', votes);
  // Takes the repost back, as the next part needs to make a new one of the same post.
  await repostMessage('post-10', false);

  // A new repost shows what has been voted since it was asked for.
  const reposted = holdAnswer('/rest/social/v7/messages/post-10/reposts');
  const repost = repostMessage('post-10', true);
  await reposted.isHeld();
  await voteForMessage('post-10', 'down');
  reposted.letThrough();
  await repost;
  expect(read(HomeFeedMessagesGroupId)[0]).toMatchObject({ type: 'repost', originalMessage: { id: 'post-10', userVote: 'down' } });

  // It is taken back, and only the answer gets lost.
  await removeRepostCall.execute({ path: { id: 'post-10' } });
  const reposts = { path: '/rest/social/v7/messages/post-10/reposts' };
  // The call before this removed the repost at the service without the store's knowledge. The
  // app's own attempt now gets a 504, and the repost still has to leave the feed instead of being
  // put back as after a refusal.
  await session.service.control('answer', { ...reposts, status: 504, body: {} });
  await repostMessage('post-10', false);
  expect(read(HomeFeedMessagesGroupId)[0]?.type).toBe('post');
  await session.service.control('answer', reposts);
  await voteForMessage('post-10', undefined);
  release();
});

test('a feed that was asked for before somebody was blocked and a post deleted, and comes after it, brings neither back', async () => {
  renderInApp(<></>);
  const domain = { type: 'community', communityId: 'dividends' } as const;
  // Sent through the endpoint and not through submitMessage, so the post reaches the store with
  // the feed that is loaded next.
  const sent = await sendPostCall.execute({ body: { domain, title: 'Wrong', text: 'Sold by mistake' } });
  const { id } = sent.ok ? sent.data.data : post;
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  expect(getMessage(id)).toBeDefined();
  // This answer is held while the block and the deletion go through, which makes it older than
  // both when it is let in.
  const answer = holdAnswer('/rest/social/v7/messages/get');
  dispatch(group.fetch(HomeFeedMessagesGroupId, firstPage));
  await answer.isHeld();
  dispatch(profilesSlice.actions.entity.block('tidewatcher'));
  await press('Block');
  dispatch(entity.delete(id));
  await press('Delete');
  await waitFor(() => expect(getMessage(id)).toBeUndefined());
  answer.letThrough();
  // The old feed has been taken in only when its loader is at rest. Checked any sooner, the
  // deleted post would be missing simply because nothing had arrived.
  await waitFor(() => expect(getReduxState(selectIsLoading(getFetchMessagesLoader(HomeFeedMessagesGroupId)))).toBe(false));
  expect(getMessage(id)).toBeUndefined();
  expect(getMessage('post-10')?.author.isBlocked).toBe(true);
  dispatch(profilesSlice.actions.entity.unblock('tidewatcher'));
  await press('Unblock');
  await waitFor(() => expect(getMessage('post-10')?.author.isBlocked).toBeUndefined());
  release();
});

test('what the customer writes while its thread is read anew stays there', async () => {
  const domain = { type: 'community', communityId: 'FLNT', postId: 'post-10' } as const;
  const groupId = getCommentsGroupId(domain);
  const release = await hold(groupId, { streamType: 'post-comments', postId: 'post-10' });
  const answer = holdAnswer('/rest/social/v7/messages/get');
  // With replaceAll the answer takes the place of what the group holds. The comment is written
  // while that answer is held back, so the answer lacks it, and it has to be kept at the top all
  // the same.
  dispatch(group.fetch(groupId, { ...firstPage, replaceAll: true }));
  await answer.isHeld();
  expect(await submitMessage(groupId, { type: 'comment', domain, text: 'Meanwhile' })).toBe(true);
  answer.letThrough();
  await waitFor(() => expect(getReduxState(selectIsLoading(getFetchMessagesLoader(groupId)))).toBe(false));
  expect(read(groupId)[0]).toMatchObject({ text: 'Meanwhile' });
  release();
});

test('a comment joins its thread and is counted; one that fails is left to whoever wrote it', async () => {
  renderInApp(<></>);
  const thread = { type: 'community', communityId: 'dividends', postId: 'post-1' } as const;
  const groupId = getCommentsGroupId(thread);
  // Three groups are needed: the feed for the post and its count, the thread for comments, and the
  // replies of 'comment-1', whose group goes by the comment's id. That last one is held without a
  // fetch, because it starts out empty and hold would wait in vain.
  const releases = [
    await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' }),
    await hold(groupId, { streamType: 'post-comments', postId: 'post-1' }),
    holdGroup(messagesSlice, 'comment-1', { state: { streamType: 'nested-comments', parentCommentId: 'comment-1' }, sortBy: OldestFirst }),
  ];
  const before = getBase('post-1')!.responses;
  const comment = { type: 'comment', domain: thread, text: 'I keep two.' } as const;

  const path = '/rest/social/v7/messages/comments';
  // A plain failure gives false and leaves the count of responses as it was; the text is then for
  // the caller to keep.
  await session.service.control('answer', { path, status: 500, body: {} });
  expect(await submitMessage(groupId, comment)).toBe(false);
  closeAllAlerts();
  await session.service.control('answer', { path });
  expect(getBase('post-1')!.responses).toBe(before);

  // No answer came, but the service has it.
  await session.service.control('answer', { path, status: 504, body: {} });
  const lost = { ...comment, text: 'I keep all of them.' };
  // Puts the comment at the service under the customer's own id, as if the request had got through
  // and just its answer were lost. After the 504, submitMessage finds it in the thread and reports
  // success.
  await session.service.control('comment', { on: 'post-1', by: useGetOwnSocialProfile.getData({})!.data.id, text: lost.text });
  expect(await submitMessage(groupId, lost)).toBe(true);
  expect(read(groupId)[0]).toMatchObject({ text: lost.text });
  // It has arrived, but nobody could say so before the customer tried again.
  const reading = '/rest/social/v7/messages/get';
  const unsure = { ...comment, text: 'I keep none.' };
  // Now the thread can't be read either, so after the 504 it stays open whether the comment has
  // arrived. The result is false, and the doubt has to be remembered for the next attempt.
  await session.service.control('answer', { path: reading, status: 503, body: {} });
  expect(await submitMessage(groupId, unsure)).toBe(false);
  closeAllAlerts();
  await session.service.control('comment', { on: 'post-1', by: useGetOwnSocialProfile.getData({})!.data.id, text: unsure.text });
  await session.service.control('answer', { path });
  // Sending would work again, but reading the thread doesn't yet. A comment that may be there
  // already isn't sent a second time, so this attempt fails too.
  expect(await submitMessage(groupId, unsure)).toBe(false);
  closeAllAlerts();
  await session.service.control('answer', { path: reading });
  expect(await submitMessage(groupId, unsure)).toBe(true);
  // The third attempt could read the thread and found the comment, so it is there once although
  // the customer pressed three times.
  expect(read(groupId).filter((message) => message.type === 'comment' && message.text === unsure.text)).toHaveLength(1);
  expect((await askService('post-1')) as Post).toMatchObject({ responses: before + 2 });

  // The words have changed since, and only one of the two is wanted.
  await session.service.control('answer', { path: reading, status: 503, body: {} });
  await session.service.control('answer', { path, status: 504, body: {} });
  const early = { ...comment, text: 'I keep tow.' };
  expect(await submitMessage(groupId, early)).toBe(false);
  closeAllAlerts();
  await session.service.control('comment', { on: 'post-1', by: useGetOwnSocialProfile.getData({})!.data.id, text: early.text });
  await session.service.control('answer', { path });
  await session.service.control('answer', { path: reading });
  // The earlier words turn up in the thread, and the new ones differ from them. Nothing further is
  // sent: the customer is told, sees the early comment at the top and decides whether to send
  // again.
  expect(await submitMessage(groupId, comment)).toBe(false);
  expect(await screen.findByText(/has arrived after all/)).toBeTruthy();
  closeAllAlerts();
  expect(read(groupId)[0]).toMatchObject({ text: early.text });

  // A second press changes nothing.
  const sending = submitMessage(groupId, comment);
  expect(getReduxState(selectIsLoading(getPostMessageLoader(thread)))).toBe(true);
  // The array calls submitMessage a second time while the first is still under way. The second
  // gives false without sending, the first true.
  expect(await Promise.all([submitMessage(groupId, comment), sending])).toEqual([false, true]);
  expect(read(groupId)[0]).toMatchObject({ text: 'I keep two.', canNest: true });
  // Four have been added since the start: the lost one, the unsure one, the early one and this.
  // The earlier attempt with these same words doesn't count, as it was not sent.
  expect(getBase('post-1')).toMatchObject({ responses: before + 4, previewComment: { text: 'I keep two.' } });

  // The commentId decides where the reply goes: into the group of 'comment-1' and not into the
  // thread. It raises the count of that comment and can't be nested any further.
  const replyingToInfo = { commentId: 'comment-1', username: 'ada', replyingToMessageId: 'comment-1', isReplierReplyingToSelf: true };
  const { responses } = getBase('comment-1')!;
  expect(await submitMessage(groupId, { ...comment, text: 'And you?', replyingToInfo })).toBe(true);
  expect(read('comment-1')).toMatchObject([{ text: 'And you?', canNest: false }]);
  expect(getBase('comment-1')!.responses).toBe(responses + 1);

  // Somebody else’s, of which a push tells.
  const told = await (await (session.service.control('comment', { on: 'post-1', text: 'Me too.' }) as Promise<Response>)).json();
  const counted = getBase('post-1')!.responses;
  // What a push carries is turned into a group and a message id, and that one message is fetched.
  // Its arrival raises the count and makes it the preview, just as the customer's own comment did.
  await fetchAndConsumeMessage(getGroupNameAndMessageId(told)!);
  expect(read(groupId)[0]).toMatchObject({ text: 'Me too.' });
  expect(getBase('post-1')).toMatchObject({ responses: counted + 1, previewComment: { text: 'Me too.' } });

  // One that was answered stays in its place.
  const [own] = read(groupId).filter(({ author }) => author.username === 'ada');
  // The first has no replies and vanishes. 'comment-1' has one by now, so it stays as an empty
  // place that says who deleted it, and its reply keeps something to hang on.
  for (const id of [own!.id, 'comment-1']) {
    dispatch(entity.delete(id));
    await press('Delete');
  }
  await waitFor(() => expect([getMessage(own!.id), getMessage('comment-1')]).toMatchObject([undefined, { deletedBy: 'ada' }]));
  // The count was noted before the pushed comment, which added 1; the unanswered comment took 1
  // away again. The answered one that was deleted still counts.
  expect(getBase('post-1')!.responses).toBe(counted);
  // What it said is gone already.
  dispatch(entity.openMoreMenu('comment-1'));
  expect(await screen.findByText('Tell me of replies')).toBeTruthy();
  expect(screen.queryByText('Delete')).toBeNull();
  await press('Cancel');
  // After the one that stood for all of them in lists, another one does.
  await submitMessage(groupId, { ...comment, text: 'Or three.' });
  expect(getBase('post-1')).toMatchObject({ previewComment: { text: 'Or three.' } });
  dispatch(entity.delete(read(groupId)[0]!.id));
  await press('Delete');
  await waitFor(() => expect(getBase('post-1')).toMatchObject({ previewComment: { text: lost.text } }));
  // So does one that was answered since it was loaded.
  await submitMessage(groupId, { ...comment, text: 'Or four.' });
  const { id } = read(groupId)[0]!;
  // The store isn't told of this reply and takes the comment for unanswered. The deletion must
  // still leave it in place, with the 1 response that the service knows of.
  await session.service.control('comment', { on: id, text: 'Four!' });
  dispatch(entity.delete(id));
  await press('Delete');
  await waitFor(() => expect(getMessage(id)).toMatchObject({ deletedBy: 'ada', responses: 1 }));
  releases.forEach((release) => release());
});

test('after one’s own comment, another stands for all that is said of a pie', async () => {
  renderInApp(<></>);
  const domain = { type: 'pie', pieId: '90001' } as const;
  const groupId = getCommentsGroupId(domain);
  const release = await hold(groupId, { streamType: 'pie-comments', pieId: '90001' });
  // Somebody is about to copy it, without what they can't hold.
  const { previewComment: earlier, comments } = (await fetchAndConsumeSharedPie({ id: '90001', originalPieSlices: [] }))!;
  const getPie = () => getReduxState((state: WithSocialPies) => getSocialPie(state, '90001'));
  // Reads the store anew at every call, since the preview is expected to change twice: to the
  // customer's comment and back to the earlier one.
  const getShown = () => getPie()?.previewComment;
  await submitMessage(groupId, { type: 'comment', domain, text: 'Mine.' });
  expect(getShown()?.text).toBe('Mine.');
  // Unnoticed, somebody has answered it: both still count.
  await session.service.control('comment', { on: getShown()!.id, text: 'Why?' });
  const told = await useGetSocialNotificationsEndpoint.endpoint.execute({ ...SocialNotificationsTypesPayload, query: { limit: 1 } });
  expect(told).toMatchObject({ data: { data: [{ type: 'pie-reply', data: { pieName: 'Bread and wind', text: 'Why?' } }] } });
  dispatch(entity.delete(getShown()!.id));
  await press('Delete');
  await waitFor(() => expect(getShown()).toEqual(earlier));
  // Two more than at the start: the deleted comment, which keeps its place because it was
  // answered, and the answer. The slices are still the empty ones the pie was fetched with, so
  // bringing the preview up to date must leave them alone.
  expect(getPie()).toMatchObject({ slices: [], comments: comments + 2 });
  release();
});

test('a post shows at once in the order in which its community is on display, and on the page of its instrument', async () => {
  const groupId = getCommunityPostsGroupName('dividends', 'top');
  const release = await hold(groupId, { streamType: 'community-posts-top', communityId: 'dividends' });
  await useGetInstrumentScreenCommunityPosts.execute(instrumentPosts);
  dispatch(group.initDraftMessage(groupId, 'post'));
  // submitMessage is given just the title below; the words of the post are in the draft of the
  // group, which therefore has to be begun first.
  dispatch(group.setDraftMessageText(groupId, 'They come every quarter.'));
  const domain = { type: 'community', communityId: 'dividends' } as const;
  expect(await submitMessage(groupId, { type: 'post', domain, title: 'When?' })).toBe(true);
  const written = { type: 'post', title: 'When?' };
  expect(read(groupId)[0]).toMatchObject(written);
  // The same request as before the post was written. An answer kept from then would lack the post,
  // so it must not be served unchanged.
  const listed = await useGetInstrumentScreenCommunityPosts.execute(instrumentPosts);
  expect(listed.ok && listed.data?.data[0]).toMatchObject(written);
  release();
});

test('who comments on what has been deleted meanwhile is told so', async () => {
  renderInApp(<></>);
  const domain = { type: 'profile', profileId: 'somebody', postId: 'a-post-that-is-gone' } as const;
  expect(await submitMessage(getCommentsGroupId(domain), { type: 'comment', domain, text: 'Still there?' })).toBe(false);
  expect(await screen.findByText('This isn’t there any more')).toBeTruthy();
  closeAllAlerts();
});

/**
 * Keeps the notifications in use by a mounted component and puts them on the page as text, so that
 * the test can see what drops out of them and comes back.
 */
function Told() {
  const { data } = useGetSocialNotificationsEndpoint(SocialNotificationsTypesPayload);
  return <div data-testid="told">{JSON.stringify(data)}</div>;
}

test('who is blocked, followed or left is so in every message of theirs, and in what the customer is told', async () => {
  renderInApp(<Told />);
  const isToldOf = (text: string) => screen.getByTestId('told').textContent.includes(text);
  await waitFor(() => expect(isToldOf('I’d keep the fund')).toBe(true));
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  const getAuthor = () => (getMessage('post-10') as Message).author;
  // An unblocked author has no isBlocked at all, hence undefined and not false. The customer has
  // blocked one other person from the start, which is why the own profile counts 2 and then 1.
  for (const [button, isBlocked] of [
    ['Block', true],
    ['Unblock', undefined],
  ] as const) {
    dispatch(profilesSlice.actions.entity[isBlocked ? 'block' : 'unblock']('tidewatcher'));
    await press(button);
    await waitFor(() => expect(getAuthor().isBlocked).toBe(isBlocked));
    await waitFor(() => expect(isToldOf('I’d keep the fund')).toBe(!isBlocked));
    expect(useGetOwnSocialProfile.getData({})?.data.stats.blocked).toBe(isBlocked ? 2 : 1);
  }

  const { following } = useGetOwnSocialProfile.getData({})!.data.stats;
  dispatch(profilesSlice.actions.entity.unfollow('tidewatcher'));
  await waitFor(() => expect(getAuthor().followedAt).toBeFalsy());
  await waitFor(() => expect(useGetOwnSocialProfile.getData({})?.data.stats.following).toBe(following - 1));
  // The feed does without what they have reposted, until they are followed again.
  await waitFor(() => expect(getMessage('post-3')).toBeUndefined());
  dispatch(profilesSlice.actions.entity.follow('tidewatcher'));
  await waitFor(() => expect(getAuthor().followedAt).toBeGreaterThan(0));
  expect(useGetOwnSocialProfile.getData({})?.data.stats.following).toBe(following);
  await waitFor(() => expect(getMessage('post-3')).toBeDefined());
  release();
});

test('of a repost, the original is reported and whoever wrote it is blocked', async () => {
  renderInApp(<></>);
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  const report = jest.spyOn(reportMessageCall, 'execute');
  dispatch(entity.openMoreMenu('post-3'));
  await press('Report');
  expect(await screen.findByText('Thank you. We’ll look at this post.')).toBeTruthy();
  // The menu was opened on the repost, but the id that goes to the service is that of the
  // original.
  expect(report).toHaveBeenCalledWith({ path: { id: 'post-13' } });
  dispatch(entity.openMoreMenu('post-3'));
  await press('Block who wrote this');
  await press('Block');
  await waitFor(() => expect(getMessage('post-3')).toMatchObject({ originalMessage: { author: { id: 'ines.moreau', isBlocked: true } } }));
  // Whoever reposted it has nothing to do with the block; it falls on the author of the original
  // alone.
  expect(getMessage('post-3')?.author.isBlocked).toBeFalsy();
  dispatch(entity.openMoreMenu('post-3'));
  await press('Unblock who wrote this');
  await press('Unblock');
  await waitFor(() => expect(getBase('post-3')?.author.isBlocked).toBeFalsy());
  release();
});

test.each<[string, () => unknown]>([
  ['a post', () => dispatch(entity.openMoreMenu('post-3'))],
  ['a community', () => openCommunityMoreMenu('wind')],
])('the menu of %s doesn’t open over what its customer has gone on to', async (_what, open) => {
  renderInApp(<></>);
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  const path = '/rest/social-notification-manager/v2/subs';
  // Forgets the kept answer about subscriptions. Both menus wait for it before they open, and with
  // an answer at hand there would be no gap in which the customer could go on to something else.
  useIsSubscribedForSocialNotifications.reset();
  await session.service.control('delay', { path, ms: 500 });
  asPress(() => void open());
  // The answer takes 500 ms. The press is abandoned after 200, and the check comes after 800 more,
  // at about 1000, when a menu that ignored this would long have opened.
  await new Promise((resolve) => setTimeout(resolve, 200));
  asPress(() => abandonPresses());
  await new Promise((resolve) => setTimeout(resolve, 800));
  expect(screen.queryByText('Cancel')).toBeNull();
  await session.service.control('delay', { path, ms: 0 });
  release();
});

test('who is blocked can be unblocked while the own profile is missing', async () => {
  renderInApp(<></>);
  const readBlocked = async () => {
    // With staleAfterMs at 0 the list is asked for anew on every try of waitFor; a kept one would
    // go on showing the state before the block.
    const result = await useGetBlockedUsers.execute({ query: { limit: 20, offset: 0 } }, { staleAfterMs: 0 });
    return result.ok ? result.data?.data.blocked.map(({ id }) => id) : undefined;
  };
  dispatch(profilesSlice.actions.entity.block('tidewatcher'));
  await press('Block');
  await waitFor(async () => expect(await readBlocked()).toContain('tidewatcher'));
  useGetOwnSocialProfile.reset();
  dispatch(profilesSlice.actions.entity.unblock('tidewatcher'));
  await press('Unblock');
  await waitFor(async () => expect(await readBlocked()).not.toContain('tidewatcher'));
  // Loads the own profile again, which was forgotten above to show that unblocking works without
  // it.
  await useGetOwnSocialProfile.execute({});
});

test('what was removed since is so in every copy, and what is gone goes everywhere', async () => {
  const release = await hold(HomeFeedMessagesGroupId, { streamType: 'home-feed' });
  // Opens a message in a group of its own, apart from the feed. Whatever this fetch finds out has
  // to reach the copies in other groups as well.
  const open = (id: string) => {
    const close = holdGroup(messagesSlice, `opened ${id}`, { state: {} });
    dispatch(group.fetchOne(`opened ${id}`, id));
    return close;
  };
  // Changes the service alone; the store learns of it when the post is opened. The copy inside the
  // repost 'post-3' then has to lose its text too.
  await session.service.control('remove-message', { id: 'post-13' });
  const closers = [open('post-13')];
  await waitFor(() => expect(getMessage('post-3')).toMatchObject({ type: 'repost', originalMessage: { deletedBy: 'Zelvio', text: '' } }));

  // A 404 means that the message is gone altogether, so unlike a removed one it leaves no place
  // behind in the feed.
  await session.service.control('answer', { path: '/rest/social/v7/messages/post-2', status: 404, body: {} });
  expect(read(HomeFeedMessagesGroupId).map(({ id }) => id)).toContain('post-2');
  closers.push(open('post-2'));
  await waitFor(() => expect(read(HomeFeedMessagesGroupId).map(({ id }) => id)).not.toContain('post-2'));
  for (const close of [release, ...closers]) close();
});

test('what a newer service adds to a post costs neither its words nor the list', async () => {
  const path = '/rest/social/v7/messages/hot-community-posts';
  const author = { ...profile, decorations: ['partner', 'verified'] };
  const newer = { ...post, author, text: 'Still here.', linkPreviewData: { id: 1, url: 'https://x.example', type: 'video' } };
  // The first entry has a type that isn't known here and is dropped. The second is known but has
  // an unfamiliar decoration and kind of link preview; it keeps its text and loses the decoration.
  // As lists are compared with their length, the expectation also proves that a single post is
  // left.
  await session.service.control('answer', { path, status: 200, body: { data: [{ ...post, type: 'poll' }, newer] } });
  const result = await useGetCommunitiesHotConversationPosts.execute({}, { staleAfterMs: 0 });
  await session.service.control('answer', { path });
  expect(result.ok && result.data?.data).toMatchObject([{ text: 'Still here.', author: { decorations: ['verified'] } }]);
});

test('the first link of a post that has a preview gets one, and none that was removed comes back', async () => {
  const groupId = 'draft';
  const release = holdGroup(messagesSlice, groupId, { state: {} });
  const getDraft = () => getMessagesGroup(groupId)?.draftMessage;
  const fees = 'https://kitchen-table.example/fees';
  const type = (text: string) => dispatch(group.setDraftMessageText(groupId, text));
  const seeDraft = (draft: object) => waitFor(() => expect(getDraft()).toMatchObject(draft));
  dispatch(group.initDraftMessage(groupId, 'post'));
  type(`Compare https://nowhere.example and ${fees}`);
  // A link that turns out to have no preview goes on the blacklist, and the next one in the text
  // gets its turn.
  await seeDraft({ linkPreview: { urlInText: fees }, linkPreviewUrlBlacklist: ['https://nowhere.example'] });
  dispatch(group.requestRemoveDraftMessageLinkPreview(groupId));
  type(`Read ${fees}`);
  // Removing the preview puts its link on the blacklist. The other link has left the text, and
  // with it the list.
  await seeDraft({ linkPreviewUrlBlacklist: [fees] });
  // A preview would come a little later than the text, so its absence means something only after a
  // pause.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(getDraft()?.linkPreview).toBeUndefined();
  // Once the link is no longer in the text, its entry is dropped. Typing it again counts as a new
  // wish and brings the preview back.
  type('Read');
  await seeDraft({ linkPreviewUrlBlacklist: [] });
  type(`Read ${fees}`);
  await seeDraft({ linkPreview: { urlInText: fees } });
  release();
});

test('the next page begins after the last one, and a new account finds nothing', async () => {
  const groupId = getCommentsGroupId({ type: 'community', communityId: 'first-steps', postId: 'post-11' });
  await hold(groupId, { streamType: 'post-comments', postId: 'post-11' });
  // Read after the first page of 20. The second page brings the group to 40 messages and leaves 20
  // fewer to come.
  const { remaining = 0 } = getMessagesGroup(groupId)!;
  dispatch(group.fetch(groupId, { ...firstPage, fromBeginning: false }));
  await waitFor(() => expect(read(groupId)).toHaveLength(40));
  expect(getMessagesGroup(groupId)?.remaining).toBe(remaining - 20);
  // What fails of the one before isn't told to the next.
  renderInApp(<></>);
  const path = '/rest/social/v7/messages/comments';
  const send = sendCommentCall.execute;
  // Lets the real request finish and then changes the account before submitMessage gets to see the
  // answer. The 504 thus belongs to a customer who is no longer there, and neither an alert nor
  // the old group may be left for the new one.
  jest.spyOn(sendCommentCall, 'execute').mockImplementationOnce(async (payload) => {
    const answer = await send(payload);
    await session.logIn('bruno@example.com');
    return answer;
  });
  await session.service.control('answer', { path, status: 504, body: {} });
  const thread = { type: 'community', communityId: 'first-steps', postId: 'post-11' } as const;
  expect(await submitMessage(groupId, { type: 'comment', domain: thread, text: 'Thank you.' })).toBe(false);
  await session.service.control('answer', { path });
  // An alert might come with some delay, so the test gives it time before it takes the silence as
  // proof.
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(screen.queryByTestId('modal-alert-button-0')).toBeNull();
  expect(getMessagesGroup(groupId)).toBeUndefined();
});
