/*
 * Loads a conversation's messages, merges them with what the store and the unsent messages hold,
 * writes the result back and marks the conversation as read. The store is read once before the
 * request and once after it, and the difference tells what is really new.
 */
import { getFetchSupportChatMessagesLoader, withLoader } from '@/core/centralStore/loaders';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { supportChatClient } from '../chat/messenger';
import { initSupportChat } from '../chat/session';
import { changeConversation, getSupportChatConversation, getSupportChatMessages, setMessages } from '../chat/supportChatStore';
import type { SupportChatMessage } from '../supportChatRecords';
import { forgetUnsent, getUnsent } from './unsentMessages';

/**
 * What the help desk has, and after it what it can't know yet: messages that came while it was asked, and the customer's own that
 * haven't arrived, those of an earlier run of the app too.
 */
export function mergeMessages(
  fetched: readonly SupportChatMessage[],
  { before, now, unsent }: Record<'before' | 'now' | 'unsent', readonly SupportChatMessage[]>,
): SupportChatMessage[] {
  // Ids and keys share one set, since a message the customer sent has a local id here but can be
  // recognised by its key.
  const known = new Set(fetched.flatMap(({ id, key }) => (key ? [id, key] : id)));
  // A message that was already here before the request and is missing from the answer is dropped
  // as gone. One that was still sending then may have arrived too late for the answer, so it
  // stays.
  const isNew = ({ id, key, status }: SupportChatMessage) =>
    !known.has(id) &&
    !(key && known.has(key)) &&
    (status === 'sending' || status === 'error' || !before.some((message) => message.id === id && message.status !== 'sending'));
  const here = now.filter(isNew);
  // Those in the store already are left to the line above, or they would show twice. The rest get
  // the status error, which retryMessage requires.
  const interrupted = unsent.filter((message) => isNew(message) && !now.some(({ key }) => key === message.key));
  return [...fetched, ...interrupted.map((message): SupportChatMessage => ({ ...message, status: 'error' })), ...here];
}

export function markAsRead(conversationId: string): void {
  if (!getSupportChatConversation(conversationId)?.unreadCount) return;
  changeConversation(conversationId, () => ({ unreadCount: 0 }));
  supportChatClient.markAsRead(conversationId).catch(() => {});
}

/** Says whether the conversation is there. */
export const fetchMessages = (conversationId: string): Promise<boolean> =>
  withLoader(getFetchSupportChatMessagesLoader(conversationId), async () => {
    const stamp = getSessionStamp();
    if (!(await initSupportChat())) return false;
    const before = getSupportChatMessages(conversationId);
    try {
      const fetched = await supportChatClient.getMessages(conversationId);
      if (!isCurrentCustomer(stamp)) return false;
      // This has to come before getUnsent below, which would otherwise still return messages that
      // have arrived.
      forgetUnsent(
        conversationId,
        fetched.flatMap(({ key }) => key ?? []),
      );
      const now = getSupportChatMessages(conversationId);
      setMessages(conversationId, mergeMessages(fetched, { before, now, unsent: getUnsent(conversationId) }));
      markAsRead(conversationId);
      return true;
    } catch {
      return false;
    }
  });
