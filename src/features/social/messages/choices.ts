import { produce } from 'immer';
import type { Message, Post } from '@/core/schemas/socialMessages';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getMessageCall, removeRepostCall, removeVoteForMessageCall, repostMessageCall, voteForMessageCall } from '../messageEndpoints';
import { getOwnTies } from '../profile/ownTies';
import { getMessage } from '../socialMessages';
import { type Vote, applyRepost, applyVote, changeAuthors, getBase, removeResponse } from './messageChanges';
import { findCopy, getDeletion, removeOwnReposts, showInFeeds, showRepost, showVote, spreadMessage } from './messageCopies';
import { getWish, settleWish } from './settleWish';

// What a customer has only to press: it shows at once, for all copies of the message.

const voteKey = (id: string) => `vote for ${id}`;
const repostKey = (id: string) => `repost of ${id}`;

/** Both count for what was written: of a repost, for the original. */
const getBaseId = (id: string): string => {
  const message = getMessage(id);
  return message ? getBase(message).id : id;
};

/** Shows how the service has a message now. `inDoubt` is the wish that it is asked about. */
export async function refreshMessage(id: string, inDoubt?: string) {
  const stamp = getSessionStamp();
  const askedAt = Date.now();
  const result = await getMessageCall.execute({ path: { id } });
  if (!result.ok || !isCurrentSession(stamp)) return undefined;
  const message = withOwnChoices(result.data.data, askedAt, inDoubt);
  spreadMessage(message);
  return getBase(message);
}

/** Nothing takes the vote back. */
export function voteForMessage(messageId: string, vote: Vote): Promise<void> {
  const id = getBaseId(messageId);
  return settleWish<Vote>({
    key: voteKey(id),
    before: findCopy(id)?.userVote,
    value: vote,
    show: (value, shown) => showVote(id, value, shown),
    send: (direction) =>
      direction
        ? voteForMessageCall.execute({ body: { direction, targetId: id } })
        : removeVoteForMessageCall.execute({ body: { targetId: id } }),
    async read() {
      const message = await refreshMessage(id, voteKey(id));
      return message && { value: message.userVote };
    },
  });
}

export function repostMessage(messageId: string, isReposted: boolean): Promise<void> {
  const id = getBaseId(messageId);
  return settleWish({
    key: repostKey(id),
    before: !!(findCopy(id) as Post | undefined)?.userRepost,
    value: isReposted,
    show: (value) => showRepost(id, value),
    async send(value) {
      if (!value) {
        const result = await removeRepostCall.execute({ path: { id } });
        if (result.ok) removeOwnReposts(id);
        return result;
      }
      const askedAt = Date.now();
      const result = await repostMessageCall.execute({ path: { id } });
      if (result.ok && result.data.data.type === 'repost') showInFeeds(withOwnChoices(result.data.data, askedAt));
      return result;
    },
    async read() {
      const message = await refreshMessage(id, repostKey(id));
      if (message?.type !== 'post') return undefined;
      if (!message.userRepost) removeOwnReposts(id);
      return { value: !!message.userRepost };
    },
  });
}

const isGoneSince = (askedAt: number) => (id: string) => {
  const deletion = getDeletion(id, askedAt);
  return !!deletion && !deletion.value;
};

/** The service, asked at that time, may have answered before it knew what the customer has chosen since. */
export function withOwnChoices<Any extends Message>(message: Any, askedAt: number, inDoubt?: string): Any {
  const { id } = getBase(message);
  const getOther = <Value>(key: string) => (key === inDoubt ? undefined : getWish<Value>(key, askedAt));
  const vote = getOther<Vote>(voteKey(id));
  const repost = getOther<boolean>(repostKey(id));
  const deletedBy = getDeletion(id, askedAt)?.value;
  const isGone = isGoneSince(askedAt);
  return produce(message, (copy: Message) => {
    if (vote) applyVote(copy, vote.value);
    if (repost) applyRepost(copy, repost.value);
    const base = getBase(copy);
    if (deletedBy) base.deletedBy = deletedBy;
    if (base.type === 'post' && base.previewComment && isGone(base.previewComment.id)) removeResponse(copy, base.previewComment.id);
    changeAuthors(
      copy,
      () => true,
      (author) => void Object.assign(author, getOwnTies(author.id, askedAt)),
    );
  });
}

/** What the customer has deleted since the service was asked isn't listed again, nor are reposts of it. */
export function withOwnDeeds(messages: readonly Message[], askedAt: number): Message[] {
  const isGone = isGoneSince(askedAt);
  return messages
    .filter((message) => !isGone(message.id) && !isGone(getBase(message).id))
    .map((message) => withOwnChoices(message, askedAt));
}
