/*
 * Turns the messages in the store into what a thread's list needs: first sections, one for each
 * comment with its held replies, then a flat array of rows. Both steps remember their result by
 * the identity of their input, so an unchanged store gives back the same arrays. Any change of the
 * messages slice builds new ones, and areSameRows tells whether the rows really differ.
 */
import type { Comment } from '@/core/schemas/socialMessages';
import { onAccountReset } from '@/core/util/session';
import { type WithMessages, messagesSlice } from '../messages/messagesSlice';

const { selectEntities } = messagesSlice.selectors;

export type CommentSection = {
  key: string;
  commentId: string;
  commentUsername: string;
  isFirstSection: boolean;
  isLastSection: boolean;
  /** The replies held, oldest first. */
  data: readonly Comment[];
};

/**
 * One shared array, so that comments without replies keep the same data reference from one build
 * to the next.
 */
const noReplies: readonly Comment[] = [];
/**
 * Holds one entry for each group, replaced when the messages slice is a new object.
 */
const cache = new Map<string, { messages: WithMessages['messages']; sections: CommentSection[] }>();

/** A thread's comments, each with its replies. */
export function getCommentSections({ messages }: WithMessages, groupId: string): CommentSection[] {
  const cached = cache.get(groupId);
  if (cached?.messages === messages) return cached.sections;
  const comments = selectEntities(messages, groupId) ?? [];
  const sections = comments.map(({ id, author }, index) => ({
    key: id,
    commentId: id,
    commentUsername: author.username,
    isFirstSection: index === 0,
    isLastSection: index === comments.length - 1,
    data: (selectEntities(messages, id) as Comment[] | undefined) ?? noReplies,
  }));
  cache.set(groupId, { messages, sections });
  return sections;
}

// The map lives at module level and would otherwise keep one account's messages after a reset.
onAccountReset(() => cache.clear());

/** What a thread's list draws. Rows know their messages by id, so that a vote draws none but its own. */
export type CommentRow =
  | { rowKey: string; type: 'comment'; commentId: string; isFirst: boolean }
  | { rowKey: string; type: 'reply'; commentId: string; messageId: string }
  | { rowKey: string; type: 'thread-end'; commentId: string; lastReplyId: string }
  | { rowKey: string; type: 'end' };

/**
 * Keyed weakly, so rows can be collected together with the sections they were built from.
 */
const rowsBySections = new WeakMap<readonly CommentSection[], CommentRow[]>();

export function getCommentRows(sections: readonly CommentSection[]): CommentRow[] {
  const known = rowsBySections.get(sections);
  if (known) return known;
  // Two comments, the first with two replies, give comment, reply, reply, thread-end, comment, and
  // with the closing row below that makes six.
  const rows = sections.flatMap(({ commentId, isFirstSection, data }): CommentRow[] => {
    const lastReply = data.at(-1);
    return [
      { rowKey: commentId, type: 'comment', commentId, isFirst: isFirstSection },
      ...data.map(({ id }) => ({ rowKey: id, type: 'reply', commentId, messageId: id }) as const),
      ...(lastReply ? [{ rowKey: `end-of-${commentId}`, type: 'thread-end', commentId, lastReplyId: lastReply.id } as const] : []),
    ];
  });
  // An empty thread gets no closing row and stays an empty array.
  if (rows.length > 0) rows.push({ rowKey: 'end', type: 'end' });
  rowsBySections.set(sections, rows);
  return rows;
}

/**
 * Row values are strings and booleans, so strict equality is enough; order counts, as rows are
 * compared index by index.
 */
export const areSameRows = (one: readonly CommentRow[], other: readonly CommentRow[]): boolean =>
  one.length === other.length &&
  one.every((row, index) => Object.entries(row).every(([name, value]) => other[index]?.[name as keyof CommentRow] === value));
