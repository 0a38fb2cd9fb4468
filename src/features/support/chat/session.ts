import { useEffect } from 'react';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { reportError } from '@/core/util/reportError';
import { getSessionStamp, isCurrentCustomer, onCustomerReset } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { getIsOnline, listenToNetwork } from '@/platform/network';
import type { HelpDeskEvent } from '@/platform/supportChatClient';
import { getCustomerState } from '@/store/customer/customer';
import { buildCustomerFullName, retrieveCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { addMessage, waitUntilSent } from '../messages/messages';
import { type SupportChatMessage, isMessageIgnored } from '../supportChatRecords';
import { getToken, supportChatClient } from './messenger';
import { addConversations, changeConversation, getChatSession, setTypist, useSupportChatStore } from './supportChatStore';

/** The typing dots make room for the message first. */
const MESSAGE_DELAY = 350;
/** Who has just written isn't typing yet. */
const TYPING_PAUSE = 2 * Time.SECOND;

/** Nobody waits longer for the help desk to know their name. */
const NAME_TIME = 3 * Time.SECOND;

let holders = 0;
/** Of the attempt or session that counts. */
let current: object | undefined;
let starting: Promise<boolean> | undefined;
let stopFollowingNetwork = () => {};

function tellNetwork(): void {
  const isOnline = getIsOnline();
  if (isOnline && getChatSession() === 'failed') void initSupportChat();
  else supportChatClient.connectionStatusChanged(isOnline ? 'online' : 'offline');
}

function followNetwork(): () => void {
  const stops = [listenToNetwork(tellNetwork), registerAppStatusChangeListener((status) => status === 'active' && tellNetwork())];
  return () => stops.forEach((stop) => stop());
}

function end(): void {
  stopFollowingNetwork();
  current = undefined;
  starting = undefined;
  supportChatClient.destroy();
  useSupportChatStore.setState({ session: undefined, typists: {} });
}

function createEventHandler(own: object) {
  let lastMessageAt = 0;
  const handle = async (event: HelpDeskEvent<SupportChatMessage>) => {
    if (event.type === 'message') {
      const [message, { conversation }] = event.data;
      if (message.role === 'user') return;
      lastMessageAt = Date.now();
      setTypist(conversation.id);
      await delay(MESSAGE_DELAY);
      if (current !== own) return;
      if (!isMessageIgnored(message)) addMessage(conversation.id, message);
      if (useSupportChatStore.getState().activeConversationsSet.has(conversation.id)) {
        // Or the help desk would count it as new at the next start.
        supportChatClient.markAsRead(conversation.id).catch(() => {});
      } else {
        changeConversation(conversation.id, ({ unreadCount }) => ({ unreadCount: unreadCount + 1 }));
      }
      return;
    }
    const [{ conversation, name = '', avatarUrl }] = event.data;
    if (event.type === 'typing:stop') setTypist(conversation.id);
    else if (Date.now() - lastMessageAt >= TYPING_PAUSE) setTypist(conversation.id, { name, avatarUrl });
  };
  // One after the other, however many come at once: none is dropped.
  let last = Promise.resolve();
  return (event: HelpDeskEvent<SupportChatMessage>) => {
    last = last.then(() => (current === own ? handle(event) : undefined)).catch((error) => reportError(error, 'An event of the help desk'));
  };
}

async function start(own: object): Promise<boolean> {
  const stamp = getSessionStamp();
  const { customerId, email, registerDate, dealer } = getCustomerState();
  if (customerId === undefined || email === undefined) return false;
  useSupportChatStore.setState(({ session }) => ({ session: session === 'failed' ? 'retrying' : 'starting' }));
  try {
    const [details, jwt] = await Promise.all([Promise.race([retrieveCustomerPersonalDetails(), delay(NAME_TIME)]), getToken()]);
    if (current !== own || !isCurrentCustomer(stamp)) return false;
    supportChatClient.subscribe(createEventHandler(own));
    const customer = {
      id: String(customerId),
      name: details?.ok ? buildCustomerFullName(details.data) : '',
      email,
      signedUpAt: registerDate,
      metadata: { dealer },
    };
    const { conversations, hasMore } = await supportChatClient.init({ jwt, customer });
    if (current !== own) return false;
    useSupportChatStore.setState(({ conversations: known, activeConversationsSet: active }) => ({
      session: 'started',
      conversations: known.filter(({ id }) => active.has(id)),
      hasMoreConversations: hasMore,
    }));
    addConversations(conversations);
    return true;
  } catch (error) {
    if (current !== own) return false;
    if (__DEV__) console.debug('[support chat]', error);
    supportChatClient.destroy();
    useSupportChatStore.setState({ session: 'failed' });
    return false;
  }
}

/** Says whether the chat runs. One that failed to start is tried again. */
export function initSupportChat(): Promise<boolean> {
  if (starting && getChatSession() !== 'failed') return starting;
  const attempt = (starting = start((current = {})));
  stopFollowingNetwork();
  // A phone tells at once how its network is: by then this attempt is under way.
  stopFollowingNetwork = followNetwork();
  // A browser tells only of changes.
  supportChatClient.connectionStatusChanged(getIsOnline() ? 'online' : 'offline');
  return attempt;
}

/** What was written last arrives though the customer leaves at once. */
async function endWhenSent(): Promise<void> {
  await waitUntilSent();
  if (holders === 0) end();
}

/** Each chat screen holds the session: the first starts it, the last ends it. */
export function useSupportChatSession(): void {
  useEffect(() => {
    holders += 1;
    void initSupportChat();
    return () => {
      holders -= 1;
      if (holders === 0) void endWhenSent();
    };
  }, []);
}

onCustomerReset(end);
