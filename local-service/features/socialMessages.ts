/*
 * Answers the app's calls about posts, comments and reposts from the one map of messages that
 * `getSocial` keeps for the service. Lists and counts go through `getStanding`, which holds back
 * what is dated in the future, while `find` looks up an id in the whole map. `show` turns a stored
 * message into what one viewer sees, with their own vote and the author as they know them. A
 * customer's post or comment is stored first and then gets an answer dated ahead, which later
 * reads reveal without a timer. `getAnswers` and `voteForMessage` work on the same map for callers
 * outside.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { CommentsDomain, MessageSchema, PostSchema, SocialImage, VoteDirection } from '@/core/schemas/socialMessages';
import { Time } from '@/core/util/time';
import { useGetCommunity } from '@/features/social/communityEndpoints';
import {
  deleteMessageCall,
  getLinkPreviewCall,
  getMessageCall,
  getMessagesCall,
  removeRepostCall,
  reportMessageCall,
  repostMessageCall,
  sendCommentCall,
  sendPostCall,
  useGetCommunitiesHotConversationPosts,
  useGetInstrumentScreenCommunityPosts,
} from '@/features/social/messageEndpoints';
import type { Customer } from '../customers';
import { Refusal, type Service } from '../service';
import { getSocial } from './socialModel';
import { type StoredMessage, linkPreviews } from './socialPosts';

type Message = z.input<typeof MessageSchema>;
type FeedMessage = z.input<typeof PostSchema>;
type Post = Extract<StoredMessage, { type: 'post' }>;
type Comment = Extract<StoredMessage, { type: 'comment' }>;

/**
 * Two comments belong to one thread if their keys are equal. The prefix keeps a pie and a post
 * apart even if they share an id: `pie 7` and `7`.
 */
const keyOf = (domain: CommentsDomain): string => (domain.type === 'pie' ? `pie ${domain.pieId}` : domain.postId);
const weigh = (vote: VoteDirection): number => (vote === 'up' ? 1 : -1);
/**
 * Votes are kept by uuid, so each customer counts once. With `otherVotes` at 12, two votes up and
 * one down give 12 + 1 + 1 - 1 = 13.
 */
const rate = ({ otherVotes, votes }: StoredMessage): number => [...votes.values()].reduce((sum, vote) => sum + weigh(vote), otherVotes);
const newestFirst = (one: StoredMessage, other: StoredMessage) => other.at - one.at;
/**
 * Sorting is stable, so messages with equal ratings stay in the order in which they came.
 */
const bestFirst = (one: StoredMessage, other: StoredMessage) => rate(other) - rate(one);

/** What somebody answers a customer who has written something, and how soon. */
const ANSWER_AFTER = 15 * Time.SECOND;
const answers = ['I’ve thought about that for a while, and I agree.', 'Where did you read that?', 'Thank you for writing this down.'];

/** For tests alone: somebody comments on a message. Answers what a push would tell the customer's phone. */
const commentFromOutside = createEndpoint({
  access: 'write',
  route: {
    name: 'comment',
    method: 'POST',
    path: '/control/comment',
    payload: { body: z.object({ on: z.string(), by: z.string().optional(), text: z.string() }) },
    response: z.object({ screen: z.string(), payload: z.record(z.string(), z.unknown()) }),
  },
});

/** For tests alone: the service takes a message out. */
const removeFromOutside = createEndpoint({
  access: 'write',
  route: { name: 'remove-message', method: 'POST', path: '/control/remove-message', payload: { body: z.object({ id: z.string() }) } },
});

/** Answers are there before their time has come. */
const getStanding = (service: Service): StoredMessage[] =>
  [...getSocial(service).messages.values()].filter(({ at }) => at <= service.now());

/** What others have answered that customer since the service started. */
export function getAnswers(service: Service, { uuid }: Customer, since: number) {
  // The answered message is looked up in the map by its id, whereas the answers themselves come
  // from `getStanding`. An answer dated ahead is therefore left out until its time comes.
  const { messages } = getSocial(service);
  return getStanding(service).flatMap((answer) => {
    // `since` itself is excluded, and nobody is told of their own comments.
    if (answer.type !== 'comment' || answer.at <= since || answer.authorId === uuid) return [];
    const { domain, parentCommentId } = answer;
    // A reply counts as an answer to its parent comment, not to the post above it. The author of
    // the post hears of direct comments only.
    const answered = parentCommentId ?? (domain.type === 'pie' ? '' : domain.postId);
    return messages.get(answered)?.authorId === uuid ? [{ answer, domain }] : [];
  });
}

/** What people write in the community. */
export function answerSocialMessages(service: Service): void {
  const { now } = service;
  const social = getSocial(service);
  const { messages, communities } = social;

  // Reads the clock and the map anew at each call, so nothing derived from it may be kept between
  // requests.
  const all = () => getStanding(service);
  // Also finds messages that are marked as deleted or whose time is still to come. An unknown id
  // throws, which ends the calling handler at that point, so look ids up before storing anything.
  const find = (id: string): StoredMessage => {
    const message = messages.get(id);
    if (!message) throw new Refusal(404, { code: 'MessageNotFound' });
    return message;
  };
  // Holds replies as well as direct comments. Callers that want the top level alone must filter by
  // `parentCommentId`, as `getPostComments` does.
  const getComments = (domain: CommentsDomain): Comment[] =>
    all().filter((message): message is Comment => message.type === 'comment' && keyOf(message.domain) === keyOf(domain));
  const getReplies = (commentId: string): Comment[] =>
    all().filter((message): message is Comment => message.type === 'comment' && message.parentCommentId === commentId);
  // A comment's domain is that of its post with `postId` added, so the same shape is built here to
  // get the same key.
  const getPostComments = ({ id, domain }: Post) =>
    getComments({ ...domain, postId: id } as CommentsDomain).filter((one) => !one.parentCommentId);
  const findReposts = (id: string) => all().filter((message) => message.type === 'repost' && message.originalId === id);

  // As a customer sees it

  function showWritten(viewer: Customer, message: Post | Comment) {
    // Once `deletedBy` is set, the text is blanked and images and link are left out, while author,
    // time and votes still go to the viewer. The stored message keeps its text, so anything that
    // shows a message must check `deletedBy` too.
    const { id, authorId, at, text, images, link, deletedBy, votes } = message;
    return {
      ...{ id, timestamp: at, voteRating: rate(message), userVote: votes.get(viewer.uuid) },
      author: social.showProfile(viewer, authorId),
      ...(deletedBy ? { text: '', deletedBy } : { text, images, linkPreviewData: link }),
    };
  }
  function showPost(viewer: Customer, post: Post): Extract<Message, { type: 'post' }> {
    const { id, title, domain, deletedBy } = post;
    const comments = getPostComments(post);
    // Deleted comments can't be the preview but still count as responses. Of three comments with
    // one deleted, `responses` is 3 and the best is chosen from two. Without a candidate there is
    // no preview.
    const best = comments.filter((comment) => !comment.deletedBy).toSorted(bestFirst)[0];
    const reposts = findReposts(id);
    return {
      ...showWritten(viewer, post),
      type: 'post',
      title: deletedBy ? '' : title,
      domain: domain.type === 'community' ? { ...domain, communityName: communities.get(domain.communityId)?.name ?? '' } : domain,
      responses: comments.length,
      repostsCount: reposts.length,
      userRepost: reposts.some(({ authorId }) => authorId === viewer.uuid),
      previewComment: best && { id: best.id, author: social.showProfile(viewer, best.authorId), text: best.text, timestamp: best.at },
    };
  }
  function show(viewer: Customer, message: StoredMessage): Message {
    if (message.type === 'post') return showPost(viewer, message);
    if (message.type === 'repost') {
      const { id, authorId, at, domain, originalId } = message;
      const author = social.showProfile(viewer, authorId);
      // The original must still be in the map, or `find` throws and the whole page fails with it.
      // That is why deleting a post also deletes its reposts. The cast holds because
      // `repostMessageCall` accepts posts alone.
      return { id, type: 'repost', author, timestamp: at, domain, originalMessage: showPost(viewer, find(originalId) as Post) };
    }
    const replies = getReplies(message.id);
    const last = replies.toSorted(newestFirst)[0];
    // A reply can't be nested further, so `canNest` is true for direct comments only.
    return {
      ...showWritten(viewer, message),
      type: 'comment',
      domain: message.domain,
      responses: replies.length,
      canNest: !message.parentCommentId,
      previewNestedCommentAuthorProfile: last && social.showProfile(viewer, last.authorId),
    };
  }

  // Streams

  const isFeedMessage = (message: StoredMessage) => message.type !== 'comment';
  // Reposts and comments fail the test on `type`, even where their domain names a community.
  const isInCommunity = ({ type, domain }: StoredMessage, isMeant: (communityId: string) => boolean) =>
    type === 'post' && domain.type === 'community' && isMeant(domain.communityId);
  const getHotPosts = () => all().filter((message) => isInCommunity(message, () => true) && !message.deletedBy);

  function getHomeFeed(viewer: Customer): StoredMessage[] {
    const joined = social.memberships.get(viewer.uuid) ?? new Map();
    const followed = social.follows.get(viewer.uuid) ?? new Map();
    // Somebody who has joined no community reads the default ones. With the first one joined, the
    // defaults drop out unless they were joined as well.
    const isRead = (id: string) => (joined.size > 0 ? joined.has(id) : !!communities.get(id)?.isDefault);
    // Communities and people are tested in a single filter, so a post by somebody followed in a
    // joined community appears once. Posts and reposts of one's own are included, comments never.
    return all()
      .filter(
        (message) =>
          isInCommunity(message, isRead) ||
          (isFeedMessage(message) && (followed.has(message.authorId) || message.authorId === viewer.uuid)),
      )
      .toSorted(newestFirst);
  }

  type Wanted = {
    streamType: string;
    sortOrder?: 'asc' | 'desc';
    communityId?: string;
    profileId?: string;
    postId?: string;
    pieId?: string;
    parentCommentId?: string;
  };
  // `of` gathers the remaining fields of the request, and `streamType` decides which of the ids is
  // read. An id that wasn't sent matches no message, so such a stream is empty.
  function getStream(viewer: Customer, { streamType, sortOrder, ...of }: Wanted): StoredMessage[] {
    const inCommunity = () => all().filter((message) => isInCommunity(message, (id) => id === of.communityId));
    // Serves posts and pies alike: the comment's own domain decides which id is compared. Replies
    // are left out, since they have the `nested-comments` stream.
    const ofThread = () => {
      const isMeant = ({ domain }: Comment) => (domain.type === 'pie' ? domain.pieId === of.pieId : domain.postId === of.postId);
      return all().filter((message): message is Comment => message.type === 'comment' && !message.parentCommentId && isMeant(message));
    };
    switch (streamType) {
      case 'community-posts-new':
      case 'community-posts-instrument':
        return inCommunity().toSorted(newestFirst);
      case 'community-posts-top':
        return inCommunity().toSorted(bestFirst);
      case 'community-posts-hot':
        return inCommunity().toSorted((one, other) => getReplyCount(other) - getReplyCount(one));
      case 'profile-posts-feed':
        return all()
          .filter((message) => isFeedMessage(message) && message.authorId === of.profileId)
          .toSorted(newestFirst);
      case 'home-feed':
        return getHomeFeed(viewer);
      case 'post-comments':
      case 'pie-comments':
        return ofThread().toSorted(newestFirst);
      case 'post-top-comments':
      case 'pie-top-comments':
        return ofThread().toSorted(bestFirst);
      case 'nested-comments':
        // Newest first unless `asc` is asked for.
        return getReplies(of.parentCommentId ?? '').toSorted((one, other) => (sortOrder === 'asc' ? one.at - other.at : other.at - one.at));
      default:
        throw new Refusal(400, { code: 'UnknownStream' });
    }
  }
  // Counts direct comments without their replies, and gives 0 for anything but a post. `getStream`
  // may use it although it is declared further down, because no stream is read before this setup
  // has run.
  const getReplyCount = (message: StoredMessage) => (message.type === 'post' ? getPostComments(message).length : 0);

  // Whoever writes is answered after a while.

  function comment(on: StoredMessage, by: string, text: string, at = now()): Comment {
    // Stored at once even if `at` lies ahead; `getStanding` keeps it out of lists and counts until
    // then.
    const base = {
      id: randomUUID(),
      authorId: by,
      at,
      text,
      otherVotes: 0,
      votes: new Map<string, VoteDirection>(),
      type: 'comment' as const,
    };
    // Answering a reply joins the thread of its parent: if B replies to A, an answer to B also
    // gets A as its parent, so threads made here are never deeper than two levels. A comment on a
    // repost takes the domain of the original post but the id of the repost, so it stays beneath
    // the repost.
    const written: Comment =
      on.type === 'comment'
        ? { ...base, domain: on.domain, parentCommentId: on.parentCommentId ?? on.id }
        : { ...base, domain: { ...(find(on.type === 'repost' ? on.originalId : on.id) as Post).domain, postId: on.id } as CommentsDomain };
    messages.set(written.id, written);
    return written;
  }
  // The number of messages picks the text, so the choice is repeatable: with 31 messages, 31 % 3
  // is 1, the second answer. Uses `comment`, which looks up a post in the map, so the post must
  // have been stored before.
  const expectAnswer = (to: StoredMessage) => void comment(to, 'marta', answers[messages.size % answers.length]!, now() + ANSWER_AFTER);

  // Reading

  // Both ask for pages below one address.
  const readPage = ({ customer, body }: { customer: Customer; body: Wanted & { limit: number; below?: string; offset?: number } }) => {
    const stream = getStream(customer, body);
    // An offset wins, even 0. Otherwise the page starts after `below`; if that is absent or not in
    // the stream, `findIndex` gives -1 and the page starts at 0. With 25 messages, `below` at
    // index 9 and a limit of 10, it runs from 10 to 19 and 5 remain.
    const start = body.offset ?? stream.findIndex(({ id }) => id === body.below) + 1;
    const end = start + body.limit;
    return {
      data: stream.slice(start, end).map((message) => show(customer, message)),
      pagination: { remaining: Math.max(0, stream.length - end), hasNext: end < stream.length },
    };
  };
  service.answer(getMessagesCall, readPage);
  // The cast turns off the type check between this call and `readPage`, so a change to `Wanted`
  // must be compared with the call's body by hand.
  service.answer(useGetInstrumentScreenCommunityPosts, readPage as never);
  service.answer(useGetCommunitiesHotConversationPosts, ({ customer }) => ({
    data: getHotPosts()
      .toSorted((one, other) => getReplyCount(other) + rate(other) - getReplyCount(one) - rate(one))
      .slice(0, 8)
      .map((message): FeedMessage => {
        // The cast holds because `getHotPosts` lets only posts through.
        const post = showPost(customer, message as Post);
        const community = post.domain.type === 'community' && communities.get(post.domain.communityId);
        return { ...post, ...(community && { community: social.showCommunity(customer, community) }) };
      }),
  }));
  service.answer(getMessageCall, ({ customer, path }) => {
    return { data: show(customer, find(path.id)) };
  });
  service.answer(getLinkPreviewCall, ({ query }) => ({ data: linkPreviews[query.get('u') ?? ''] }));
  service.answer(useGetCommunity, ({ customer, path }) => {
    const community = communities.get(path.communityId);
    if (!community) throw new Refusal(404, { code: 'CommunityNotFound' });
    return { data: social.showCommunity(customer, community) };
  });

  // Writing

  type Upload = { image: string; width: number; height: number };
  // The picture is kept inside its own address, so no other route has to serve it, and it lives as
  // long as the message does.
  const keepImage = ({ image, width, height }: Upload) => ({ url: `data:image/jpeg;base64,${image}`, width, height });
  const keepImages = (images?: { original: Upload; preview: Upload }[]): SocialImage[] | undefined =>
    images?.map(({ original, preview }) => ({ original: keepImage(original), preview: keepImage(preview) }));
  // Gives the fields that each new message shares, after checking that the customer has a profile
  // and may publish. The handlers call it before `messages.set`, so a refusal leaves the map as it
  // was.
  const sign = (customer: Customer) => {
    if (!social.people.has(customer.uuid)) throw new Refusal(403, { code: 'NoPublicProfile' });
    if (!social.canPublish(customer)) throw new Refusal(403, { message: 'CannotPublishContentRestricted' });
    return { id: randomUUID(), authorId: customer.uuid, at: now(), otherVotes: 0, votes: new Map<string, VoteDirection>() };
  };
  // An unknown id is refused with 404 before ownership is looked at.
  const ownOnly = (customer: Customer, id: string): StoredMessage => {
    const message = find(id);
    if (message.authorId !== customer.uuid) throw new Refusal(403, { code: 'NotYours' });
    return message;
  };

  service.answer(sendPostCall, ({ customer, body: { domain, title, text, images, linkPreviewUrl } }) => {
    // Comparing with `false` also refuses a community that doesn't exist, where the lookup gives
    // undefined. Posts on a profile skip this check.
    if (domain.type === 'community' && communities.get(domain.communityId)?.readOnly !== false)
      throw new Refusal(403, { code: 'ReadOnlyCommunity' });
    const post: StoredMessage = {
      ...{ ...sign(customer), type: 'post', domain, title, text },
      images: keepImages(images),
      link: linkPreviews[linkPreviewUrl ?? ''],
    };
    messages.set(post.id, post);
    expectAnswer(post);
    return { data: show(customer, post) };
  });
  service.answer(sendCommentCall, ({ customer, body: { domain, text, images, parentCommentId } }) => {
    // Parent and post must exist before anything is stored. Pies aren't among the messages, so a
    // pie's id isn't looked up.
    if (parentCommentId) find(parentCommentId);
    if (domain.type !== 'pie') find(domain.postId);
    const written: StoredMessage = { ...sign(customer), type: 'comment', domain, text, images: keepImages(images), parentCommentId };
    messages.set(written.id, written);
    expectAnswer(written);
    return { data: show(customer, written) };
  });
  service.answer(repostMessageCall, ({ customer, path }) => {
    const original = find(path.id);
    // Reposting twice gives back the first repost and stores nothing new.
    const earlier = findReposts(path.id).find(({ authorId }) => authorId === customer.uuid);
    if (earlier) return { data: show(customer, earlier) };
    if (original.type !== 'post') throw new Refusal(400, { code: 'NotAPost' });
    const domain = { type: 'profile' as const, profileId: customer.uuid };
    const repost: StoredMessage = { ...sign(customer), type: 'repost', originalId: path.id, domain, text: '' };
    messages.set(repost.id, repost);
    return { data: show(customer, repost) };
  });
  service.answer(removeRepostCall, ({ customer, path }) => {
    // `findReposts` returns an array of its own, so deleting from the map doesn't disturb the
    // loop. Without a repost, nothing happens.
    for (const { id, authorId } of findReposts(path.id)) if (authorId === customer.uuid) messages.delete(id);
  });
  /** A comment that was answered stays in its place, without what it said. */
  service.answer(deleteMessageCall, ({ customer, path }) => {
    const message = ownOnly(customer, path.id);
    // Only replies whose time has come hold a comment in place. `getReplies` goes by
    // `parentCommentId`, so the direct comments of a post don't keep the post.
    if (getReplies(path.id).length > 0) {
      message.deletedBy = social.people.get(customer.uuid)?.username;
      return;
    }
    messages.delete(path.id);
    for (const { id } of findReposts(path.id)) messages.delete(id);
    // Also what is still to come.
    for (const [id, one] of messages) {
      if (one.type !== 'comment') continue;
      // Runs over the whole map, not `all()`. If a comment is deleted 5 seconds after it was
      // written, the answer due after 15 seconds goes too instead of appearing without its parent.
      // For a pie `postId` is false and equals no id, so there only the parent counts. A Map
      // allows deleting during the loop.
      const postId = one.domain.type !== 'pie' && one.domain.postId;
      if (one.parentCommentId === path.id || postId === path.id) messages.delete(id);
    }
  });
  // Nothing is recorded; the lookup only refuses an unknown id.
  service.answer(reportMessageCall, ({ path }) => void find(path.id));

  service.answerAnyone(commentFromOutside, ({ body: { on, by = 'marta', text } }) => {
    const written = comment(find(on), by, text);
    const { domain, parentCommentId, id } = written;
    // The type goes into the name of the screen and the rest of the domain into the payload. A
    // reply in a community gives `community_reply`; a pie has one screen for both kinds, where
    // `replyId` tells them apart.
    const { type, ...place } = domain;
    if (type === 'pie')
      return { screen: 'pie_comments', payload: { ...place, commentId: parentCommentId ?? id, ...(parentCommentId && { replyId: id }) } };
    return parentCommentId
      ? { screen: `${type}_reply`, payload: { ...place, parentCommentId, replyId: id } }
      : { screen: `${type}_comment`, payload: { ...place, commentId: id } };
  });
  // Unlike a customer's own deletion, this keeps the message in the map whether or not it has
  // replies, and leaves its reposts.
  service.answerAnyone(removeFromOutside, ({ body }) => void (find(body.id).deletedBy = 'Zelvio'));
}

/** Whether there is such a message. The same address takes votes for shared pies. */
export function voteForMessage(service: Service, { uuid }: Customer, id: string, direction?: VoteDirection): boolean {
  const votes = getSocial(service).messages.get(id)?.votes;
  // Voting again replaces the earlier vote, and no direction withdraws it. For an unknown id
  // nothing changes and the result is false, so the caller can try the id as a pie.
  if (direction) votes?.set(uuid, direction);
  else votes?.delete(uuid);
  return !!votes;
}

/** What is said beneath a shared pie, the best first. */
export const getPieComments = (service: Service, pieId: string): StoredMessage[] =>
  getStanding(service)
    .filter(({ type, domain }) => type === 'comment' && domain.type === 'pie' && domain.pieId === pieId)
    .toSorted(bestFirst);
