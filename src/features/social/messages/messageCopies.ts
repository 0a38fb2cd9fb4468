import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { CommunityPostCategorySchema } from '@/core/schemas/socialCommunities';
import type { Comment, FeedMessage, Message, Post } from '@/core/schemas/socialMessages';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { useGetCommunity } from '../communityEndpoints';
import {
  useGetCommunitiesHotConversationPosts as useHotPosts,
  useGetInstrumentScreenCommunityPosts as useInstrumentPosts,
  useGetSocialMessageById,
} from '../messageEndpoints';
import { HomeFeedMessagesGroupId, getCommunityPostsGroupName, getProfilePostsGroupName } from '../messageGroups';
import { useGetOwnSocialProfile } from '../ownSocialProfile';
import { profileSlice } from '../profile/profileSlice';
import { profilesSlice } from '../profile/profilesSlice';
import { getMessage, getRepostedMessages } from '../socialMessages';
import { useGetOwnPie } from '../socialPieEndpoints';
import { socialPiesSlice } from '../socialPiesSlice';
import { type Vote, applyRepost, applyResponse, applyVote, changeAuthors, getBase, removeResponse, weighVote } from './messageChanges';
import { type WithMessages, messagesSlice } from './messagesSlice';
import { getWish, noteSettled } from './settleWish';

// A message may be on display in several places: in the store, in two lists beside it, by its own id, and in reposts of it.
// Whoever changes one changes it here.

const { entity, group } = messagesSlice.actions;
type Change = (message: Message) => void;
type IsMeant = (message: Message) => boolean;

const isAbout =
  (id: string): IsMeant =>
  (message) =>
    getBase(message).id === id;

const findStored = (id: string): string[] =>
  getReduxState((state: WithMessages) => [
    ...(id in state.messages.entities ? [id] : []),
    ...getRepostedMessages(state, id).map(({ data }) => data.id),
  ]);

/** Of what is cached beside the store. Entries without such a message are left alone. */
function changeListed(isMeant: IsMeant, change: (message: FeedMessage) => void): void {
  const recipe = ({ data }: { data: FeedMessage[] }) => data.filter(isMeant).forEach(change);
  useHotPosts.updateData(() => !!useHotPosts.getData({})?.data.some(isMeant), recipe);
  useInstrumentPosts.updateData((payload) => !!useInstrumentPosts.getData(payload)?.data.some(isMeant), recipe);
}
function changeCachedById(isMeant: IsMeant, change: Change): void {
  const isThere = (payload: { path: { id: string } }) => {
    const message = useGetSocialMessageById.getData(payload)?.data;
    return !!message && isMeant(message);
  };
  useGetSocialMessageById.updateData(isThere, ({ data }) => change(data));
}

/** Of that post or comment, wherever it is on display. */
export function findCopy(id: string): Post | Comment | undefined {
  const cached = useGetSocialMessageById.getData({ path: { id } })?.data;
  const message = getMessage(findStored(id)[0] ?? '') ?? cached ?? useHotPosts.getData({})?.data.find(isAbout(id));
  return message && getBase(message);
}

/** `shown` is what stands there now. */
export function showVote(id: string, vote: Vote, shown: Vote): void {
  const storedIds = findStored(id);
  for (const storedId of storedIds) dispatch(entity.voted(storedId, vote));
  changeCachedById(isAbout(id), (message) => applyVote(message, vote));
  const stored = getMessage(storedIds[0] ?? '');
  changeListed(isAbout(id), (message) => {
    const base = getBase(message);
    base.voteRating = stored ? getBase(stored).voteRating : base.voteRating + weighVote(vote) - weighVote(shown);
  });
}

export function showRepost(id: string, isReposted: boolean): void {
  for (const storedId of findStored(id)) dispatch(entity.reposted(storedId, isReposted));
  for (const change of [changeCachedById, changeListed]) change(isAbout(id), (message) => applyRepost(message, isReposted));
}

const getParentId = ({ domain, canNest }: Comment, parentCommentId: string | undefined): string | undefined =>
  canNest ? (domain.type === 'pie' ? undefined : domain.postId) : parentCommentId;

/** Its page would put the former comments back. */
const outdateOwnPie = (id: string): void => useGetOwnPie.invalidate({ path: { id }, query: {} });

/** Counts a comment beneath its post or pie, or a reply beneath its comment. */
export function showResponse(response: Comment, parentCommentId?: string): void {
  if (response.domain.type === 'pie') {
    const { pieId } = response.domain;
    dispatch(socialPiesSlice.actions.entity.addComment(pieId, response));
    outdateOwnPie(pieId);
  }
  const parentId = getParentId(response, parentCommentId);
  if (!parentId) return;
  for (const storedId of findStored(parentId)) dispatch(entity.addResponse(storedId, response));
  for (const change of [changeCachedById, changeListed]) change(isAbout(parentId), (message) => applyResponse(message, response));
}

const findGroups = (id: string): [groupId: string, sole: boolean][] =>
  getReduxState(({ messages }: WithMessages) =>
    Object.entries(messages.groups).flatMap(([groupId, { data }]) =>
      data.entities.includes(id) ? [[groupId, data.streamType === 'nested-comments']] : [],
    ),
  );

/** Counts a post where its community and its author stand. */
export function countPost({ domain, author }: FeedMessage, by: 1 | -1): void {
  dispatch(profilesSlice.actions.entity.changePostsCount(author.id, by));
  if (domain.type === 'community')
    useGetCommunity.updateData(
      { path: { communityId: domain.communityId } },
      ({ data }) => void (data.posts = Math.max(0, data.posts + by)),
    );
  useGetOwnSocialProfile.updateData({}, ({ data }) => {
    if (data.id === author.id) data.stats.posts = Math.max(0, data.stats.posts + by);
  });
}

const toDeletionKey = (id: string) => `deletion of ${id}`;
/** By whom, where only the words are gone. The service, asked at that time, may have answered before it knew. */
export const getDeletion = (id: string, askedAt: number) => getWish<string | undefined>(toDeletionKey(id), askedAt);

function removeFromGroups(id: string): void {
  for (const [groupId] of findGroups(id)) {
    dispatch(group.removeOne(groupId, id));
    // What follows has moved up there, too.
    dispatch(group.incrementOffsetWith(groupId, -1));
  }
}

/** To a group that somebody shows. What has no order of its own begins with the newest. */
export function addNewest(groupId: string, message: Message): boolean {
  const held = getReduxState(({ messages }: WithMessages) => messages.groups[groupId]?.data);
  if (!held) return false;
  const isNew = !held.entities.includes(message.id);
  dispatch((held.sortBy ? group.addOne : group.addOneAtStart)(groupId, message));
  if (isNew) dispatch(group.consumedNewest(groupId, message));
  return isNew;
}

/** What the customer has just published, in the feeds where others see it too. */
export function showInFeeds(message: FeedMessage, ...alsoIn: string[]): void {
  const { domain, author } = message;
  const feeds = [HomeFeedMessagesGroupId, getProfilePostsGroupName(author.id), ...alsoIn];
  if (domain.type === 'community') {
    const { communityId } = domain;
    // In every order: whoever has written it looks for it where they are.
    feeds.push(...CommunityPostCategorySchema.options.map((category) => getCommunityPostsGroupName(communityId, category)));
    useInstrumentPosts.invalidate(({ body }) => body.communityId === communityId);
  }
  for (const groupId of new Set(feeds)) addNewest(groupId, message);
  countPost(message, 1);
}

/** The customer shows the post to their followers no more. */
export function removeOwnReposts(id: string): void {
  const ownId = useGetOwnSocialProfile.getData({})?.data.id;
  const reposts = getReduxState((state: WithMessages) => getRepostedMessages(state, id));
  for (const { data } of reposts) {
    if (data.type !== 'repost' || data.author.id !== ownId) continue;
    noteSettled(toDeletionKey(data.id), undefined);
    removeFromGroups(data.id);
    countPost(data, -1);
  }
}

const isListed = (answer: { data: FeedMessage[] } | null, id: string): boolean => !!answer?.data.some(isAbout(id));

/** Takes a message away everywhere. A comment that was answered stays in its place, without what it said. */
export function showDeletion(message: Message, deletedBy: string): void {
  const { id } = message;
  const isAnswered = message.type === 'comment' && message.responses > 0;
  noteSettled(toDeletionKey(id), isAnswered ? deletedBy : undefined);
  if (isAnswered) {
    dispatch(entity.deleted(id, deletedBy));
    changeCachedById(isAbout(id), (copy) => void (getBase(copy).deletedBy = deletedBy));
    return;
  }
  if (message.type === 'comment') {
    const parentCommentId = findGroups(id).find(([, isReplies]) => isReplies)?.[0];
    const parentId = getParentId(message, parentCommentId);
    for (const storedId of findStored(parentId ?? '')) dispatch(entity.removeResponse(storedId, id));
    if (message.domain.type === 'pie') {
      const { pieId } = message.domain;
      dispatch(socialPiesSlice.actions.entity.removeComment(pieId, id));
      outdateOwnPie(pieId);
    }
    if (parentId) for (const change of [changeCachedById, changeListed]) change(isAbout(parentId), (parent) => removeResponse(parent, id));
  }
  if (message.type === 'post') countPost(message, -1);
  for (const storedId of message.type === 'repost' ? [id] : findStored(id)) removeFromGroups(storedId);
  const recipe = ({ data, ...answer }: { data: FeedMessage[] }) => ({ ...answer, data: data.filter((listed) => !isAbout(id)(listed)) });
  useHotPosts.updateData(() => isListed(useHotPosts.getData({}), id), recipe as never);
  useInstrumentPosts.updateData((payload) => isListed(useInstrumentPosts.getData(payload), id), recipe as never);
  useGetSocialMessageById.reset({ path: { id } });
}

/** What the service has just said of a message counts for its copies too: it may have been removed, or voted for elsewhere. */
export function spreadMessage(message: Message): void {
  const base = getBase(message);
  const take = (copy: Message) => {
    const { voteRating, responses, deletedBy } = base;
    Object.assign(getBase(copy), { voteRating, responses, deletedBy }, base.type === 'post' && { previewComment: base.previewComment });
  };
  for (const storedId of findStored(base.id)) {
    const stored = getMessage(storedId);
    if (stored?.type === 'repost') dispatch(entity.update(storedId, { ...stored, originalMessage: base as Post }));
    else if (stored) dispatch(entity.update(storedId, base));
  }
  changeListed(isAbout(base.id), take);
}

/** Somebody, as the customer sees them from now on, wherever they have written. */
export function showAuthor(
  id: string,
  event: ReturnType<(typeof profileSlice.actions)[keyof typeof profileSlice.actions]>,
  change: (author: PublicProfile) => void,
): void {
  dispatch(event);
  const isMeant = (author: { id: string }) => author.id === id;
  const isTheirs: IsMeant = (message) => {
    let isFound = false;
    changeAuthors(message, isMeant, () => void (isFound = true));
    return isFound;
  };
  for (const changeAll of [changeListed, changeCachedById]) changeAll(isTheirs, (message) => changeAuthors(message, isMeant, change));
}
