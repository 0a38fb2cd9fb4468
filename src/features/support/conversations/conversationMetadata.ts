import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { supportChatClient } from '../chat/messenger';
import { changeConversation, getSupportChatConversation } from '../chat/supportChatStore';
import type { SupportChatConversation, SupportChatMessage } from '../supportChatRecords';

/** In place of all that there was; the help desk keeps it. */
export function updateMetadata(conversationId: string, metadata: SupportChatConversation['metadata']): void {
  changeConversation(conversationId, () => ({ metadata }));
  supportChatClient.updateConversationMetadata(conversationId, metadata).catch(() => {});
}

/** The question is answered; it can be taken up again. */
export function resolveConversation(conversationId: string, lastMessage: SupportChatMessage): void {
  const { metadata } = getSupportChatConversation(conversationId) ?? {};
  if (!metadata) return;
  updateMetadata(conversationId, { ...metadata, resolvedAt: Date.now() });
  const rating = lastMessage.purpose === 'answer-bot-helped-final' ? 'good' : metadata.rating;
  AmplitudeLogger.logEvent('support-chat-conversation-archived', { conversationId, rating });
}
