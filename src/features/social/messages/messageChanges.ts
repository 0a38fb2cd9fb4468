import type { Comment, Message, Post, VoteDirection } from '@/core/schemas/socialMessages';
import type { BaseProfile, PublicProfile } from '@/core/schemas/socialProfiles';

// What one copy of a message becomes: the store's and the cached answers' alike. They change it in place.

export type Vote = VoteDirection | undefined;

export const weighVote = (vote: Vote): number => (vote === 'up' ? 1 : vote === 'down' ? -1 : 0);

/** What was written: for a repost, the original. */
export const getBase = (message: Message): Post | Comment => (message.type === 'repost' ? message.originalMessage : message);

export function applyVote(message: Message, vote: Vote): void {
  const base = getBase(message);
  base.voteRating += weighVote(vote) - weighVote(base.userVote);
  base.userVote = vote;
}

export function applyRepost(message: Message, isReposted: boolean): void {
  const base = getBase(message);
  if (base.type !== 'post' || !!base.userRepost === isReposted) return;
  base.userRepost = isReposted;
  base.repostsCount += isReposted ? 1 : -1;
}

export function applyResponse(message: Message, response: Message): void {
  const base = getBase(message);
  base.responses += 1;
  if (response.type !== 'comment' || base.type !== 'post') return;
  const { id, author, text, timestamp } = response;
  base.previewComment = { id, author, text, timestamp };
}

export function removeResponse(message: Message, responseId: string): void {
  const base = getBase(message);
  base.responses = Math.max(0, base.responses - 1);
  if (base.type === 'post' && base.previewComment?.id === responseId) delete base.previewComment;
}

/** Everybody whom the message shows: who wrote it, and whom lists name beneath it. */
export function changeAuthors(message: Message, isMeant: (author: BaseProfile) => boolean, change: (author: PublicProfile) => void): void {
  if (message.type === 'repost') changeAuthors(message.originalMessage, isMeant, change);
  const others = message.type === 'post' ? [message.previewComment?.author] : [];
  if (message.type === 'comment') others.push(message.previewNestedCommentAuthorProfile);
  for (const author of [message.author, ...others]) if (author && isMeant(author)) change(author);
}
