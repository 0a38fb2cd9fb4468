import type { EventRecord } from '@/core/socket/createEventClient';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { useGetChatWidgetData } from './chatWidgetData';
import { fetchChatWidgetData } from './fetchChatWidgetData';
import type { supportChatsWsClient } from './supportChatCalls';
import { fixSupportChatTimestamp } from './supportChatRecords';
import { changeConversation } from './supportChatStore';

type News = EventRecord<(typeof supportChatsWsClient)['events']['incoming']>;
type Update = Extract<News, { event: 'chat-details-update' }>['payload'];

export const followConversation = (news: News): unknown =>
  news.event === 'chat-closed' ? closeConversation(news.payload.conversationId) : updateConversation(news.payload);

/** What is empty, or unknown to this app, changes nothing. */
async function updateConversation({ conversationId, ...update }: Update): Promise<void> {
  const stamp = getSessionStamp();
  if (!useGetChatWidgetData.getData({})) await fetchChatWidgetData();
  if (!isCurrentCustomer(stamp)) return;
  const status = update.status === 'UNKNOWN' ? undefined : update.status;
  let isFirstStatus = false;
  useGetChatWidgetData.updateData({}, ({ conversations }) => {
    const conversation = conversations.find((each) => each.conversationId === conversationId);
    if (!conversation) return;
    isFirstStatus = status !== undefined && conversation.status === undefined;
    conversation.status = status ?? conversation.status;
    conversation.title = update.title || conversation.title;
    conversation.message = update.message ?? conversation.message;
    conversation.lastUpdate = update.lastUpdate ? fixSupportChatTimestamp(update.lastUpdate) : conversation.lastUpdate;
    conversation.agentUrl = update.agentUrl || conversation.agentUrl;
    conversation.agentDisplayName = update.agentDisplayName || conversation.agentDisplayName;
  });
  if (isFirstStatus) appArch.emit('onInitialChatConversationStatusUpdate', {});
  changeConversation(conversationId, (before) => ({ status: status ?? before.status, title: update.title || before.title }));
}

/** Nobody answers there any more. */
function closeConversation(conversationId: string): void {
  useGetChatWidgetData.updateData({}, (data) => {
    data.conversations = data.conversations.filter((each) => each.conversationId !== conversationId);
  });
  changeConversation(conversationId, ({ metadata }) => ({ metadata: { ...metadata, closedAt: Date.now() } }));
}
