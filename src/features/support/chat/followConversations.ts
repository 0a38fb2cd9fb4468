/*
 * Keeps the support conversations up to date from socket events. An event changes two places, the
 * widget's cached data and the chat store, and both must be told or the widget and the open chat
 * will disagree. After a lost connection returns, both are fetched again, since events aren't
 * replayed here.
 */
import { addWebSocketStatusListener, getWebSocketStatus } from '@/core/socket/connection';
import type { EventPayload } from '@/core/socket/createEventClient';
import { appArch } from '@/core/util/appArch';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { useGetChatWidgetData } from '../chatWidgetData';
import { supportChatsWsClient } from '../supportChatCalls';
import { fixSupportChatTimestamp } from '../supportChatRecords';
import { fetchChatWidgetData } from './fetchChatWidgetData';
import { supportChatClient } from './messenger';
import { addConversations, changeConversation, getChatSession } from './supportChatStore';

type Update = EventPayload<(typeof supportChatsWsClient)['events']['incoming'], 'chat-details-update'>;

/**
 * Kept for the whole module, so that a second call doesn't subscribe twice and handle each event
 * double.
 */
let isFollowing = false;

/** For the rest of the app's run. */
export function followConversations(): void {
  if (isFollowing) return;
  isFollowing = true;
  supportChatsWsClient.subscribe('chat-details-update', ({ payload }) => void updateConversation(payload));
  supportChatsWsClient.subscribe('chat-closed', ({ payload }) => closeConversation(payload.conversationId));
  // Tells a return from the first connection. If the app starts offline, the first "connected"
  // merely sets this to true, and the next one fetches again; if it starts connected, the next one
  // already does.
  let wasConnected = getWebSocketStatus() === 'connected';
  addWebSocketStatusListener((status) => {
    if (status !== 'connected') return;
    // What happened during the outage was told to nobody.
    if (wasConnected) void Promise.all([fetchChatWidgetData(), refreshConversations()]);
    wasConnected = true;
  });
}

/** Those of an open chat: support may have closed one. */
async function refreshConversations(): Promise<void> {
  if (getChatSession() !== 'started') return;
  // A failed request becomes an empty list, so there is nothing to add. The session is checked
  // again afterwards because the chat may have ended during the wait.
  const latest = await supportChatClient.getLatestConversations().catch(() => []);
  if (getChatSession() === 'started') addConversations(latest);
}

/** What is empty changes nothing. */
async function updateConversation({ conversationId, ...update }: Update): Promise<void> {
  // Taken before the wait, so that an update meant for one customer isn't written into the data of
  // another who has logged in meanwhile.
  const stamp = getSessionStamp();
  const known = useGetChatWidgetData.getData({})?.conversations;
  // Another device may have begun it.
  if (!known?.some((each) => each.conversationId === conversationId)) await fetchChatWidgetData({ hasNews: true });
  if (!isCurrentCustomer(stamp)) return;
  // UNKNOWN is treated as no news, so it can't overwrite a status that is known.
  const status = update.status === 'UNKNOWN' ? undefined : update.status;
  let isFirstStatus = false;
  useGetChatWidgetData.updateData({}, ({ conversations }) => {
    const conversation = conversations.find((each) => each.conversationId === conversationId);
    if (!conversation) return;
    // Has to be worked out before the next line fills the status in. A conversation just fetched
    // with its status doesn't count as a first.
    isFirstStatus = status !== undefined && conversation.status === undefined;
    conversation.status = status ?? conversation.status;
    // Here an empty text keeps the old title, as it does for the agent's fields; the message gives
    // way to anything but null or undefined.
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
  // The widget drops the conversation, while the chat store keeps it and notes when it closed,
  // with the rest of its metadata preserved.
  useGetChatWidgetData.updateData({}, (data) => {
    data.conversations = data.conversations.filter((each) => each.conversationId !== conversationId);
  });
  changeConversation(conversationId, ({ metadata }) => ({ metadata: { ...metadata, closedAt: Date.now() } }));
}
