/*
 * Fetches the widget's conversations and copies their statuses into the chat store. A list not yet
 * known is fetched, while one known to be empty needs hasNews.
 */
import { useGetChatWidgetData } from '../chatWidgetData';
import { getIsSupportChatEnabled } from '../supportChat';
import { changeConversation } from './supportChatStore';

/** Whoever has no conversation isn't asked about again: the first one makes itself known. */
export async function fetchChatWidgetData({ hasNews = false } = {}): Promise<void> {
  const known = useGetChatWidgetData.getData({});
  if (!getIsSupportChatEnabled() || (known?.conversations.length === 0 && !hasNews)) return;
  // A staleAfterMs of 0 asks for fresh data instead of settling for what is cached.
  const result = await useGetChatWidgetData.execute({}, { staleAfterMs: 0 });
  if (!result.ok) return;
  for (const { conversationId, status } of result.data?.conversations ?? []) {
    if (status && status !== 'UNKNOWN') changeConversation(conversationId, () => ({ status }));
  }
}
