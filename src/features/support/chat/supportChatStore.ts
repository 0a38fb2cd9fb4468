import { getReduxState } from '@/core/centralStore/centralStore';
import { selectPref } from '@/core/flags/prefsSlice';
import { createCustomerStore, createReader } from '@/core/util/stores';
import {
  type ReceivedConversation,
  type SupportChatConversation,
  type SupportChatMessage,
  isConversationClosed,
  isSupportChatMessageFromAgent,
} from '../supportChatRecords';

type Typist = { name: string; avatarUrl?: string };

type State = {
  /** Absent while no chat screen is open. */
  session?: 'starting' | 'started' | 'failed' | 'retrying';
  conversations: readonly SupportChatConversation[];
  hasMoreConversations: boolean;
  /** Of a new conversation whose answer hasn't come: the help desk may have made it. */
  newConversationKey?: string;
  /** By conversation, the oldest first. */
  messages: Readonly<Record<string, readonly SupportChatMessage[]>>;
  /** Whoever of the support is typing, by conversation. */
  typists: Readonly<Record<string, Typist | undefined>>;
  /** Those on display: what comes there isn't unread. */
  activeConversationsSet: ReadonlySet<string>;
  /** By their address. */
  ratedArticles: ReadonlySet<string>;
};

/** What the customer and the support have written; a change of account leaves it as it is. */
export const useSupportChatStore = createCustomerStore<State>(() => ({
  conversations: [],
  hasMoreConversations: false,
  messages: {},
  typists: {},
  activeConversationsSet: new Set(),
  ratedArticles: new Set(),
}));
const { getState, setState } = useSupportChatStore;

const NONE: readonly never[] = [];
const read = createReader(useSupportChatStore);
export const [getChatSession] = read(({ session }) => session);
export const [getSupportChatConversation, useSupportChatConversation] = read(({ conversations }, id: string) =>
  conversations.find((conversation) => conversation.id === id),
);
export const [getSupportChatMessages, useSupportChatMessages] = read(
  ({ messages }, conversationId: string): readonly SupportChatMessage[] => messages[conversationId] ?? NONE,
);
export const [, useTypist] = read(({ typists }, conversationId: string) => typists[conversationId]);

/** Whose field holds what the customer is writing there. */
export const getSupportComposerId = (conversationId: string): string => `support-${conversationId}`;

export const getLastSupportChatMessage = (conversationId: string): SupportChatMessage | undefined =>
  getSupportChatMessages(conversationId).at(-1);

/** Who of the support has joined. What they wrote while the chat was closed says so, too. */
export function useLiveAgent(conversationId: string): Typist | undefined {
  const { liveAgentName: name, liveAgentAvatarUrl: avatarUrl } = useSupportChatConversation(conversationId)?.metadata ?? {};
  const message = useSupportChatMessages(conversationId).findLast(isSupportChatMessageFromAgent);
  if (name) return { name, avatarUrl };
  return message && { name: message.displayName, avatarUrl: message.avatarUrl };
}

export const setTypist = (conversationId: string, typist?: Typist): void =>
  setState(({ typists }) => ({ typists: { ...typists, [conversationId]: typist } }));

export const addActiveConversation = (id: string): void =>
  setState(({ activeConversationsSet: active }) => ({ activeConversationsSet: new Set(active).add(id) }));
export const removeActiveConversation = (id: string): void =>
  setState(({ activeConversationsSet: active }) => ({ activeConversationsSet: new Set([...active].filter((each) => each !== id)) }));

export const markArticleAsRated = (url: string): void =>
  setState(({ ratedArticles }) => ({ ratedArticles: new Set(ratedArticles).add(url) }));

export function changeConversation(id: string, change: (conversation: SupportChatConversation) => Partial<SupportChatConversation>): void {
  setState(({ conversations }) => ({
    conversations: conversations.map((each) => (each.id === id ? { ...each, ...change(each) } : each)),
  }));
}

/** Also in place of those that are there, whose status stays where the new one isn't known. */
export function addConversations(added: readonly ReceivedConversation[]): void {
  const { conversations, messages } = getState();
  const ids = new Set(added.map(({ id }) => id));
  setState({
    conversations: [
      ...conversations.filter(({ id }) => !ids.has(id)),
      ...added.map(({ messages: _messages, status = 'UNKNOWN', ...conversation }) => ({
        ...conversation,
        status: status === 'UNKNOWN' ? getSupportChatConversation(conversation.id)?.status : status,
      })),
    ],
    messages: { ...Object.fromEntries(added.flatMap(({ id, messages: own }) => (own ? [[id, own]] : []))), ...messages },
  });
}

export const setMessages = (conversationId: string, next: readonly SupportChatMessage[]): void =>
  setState(({ messages }) => ({ messages: { ...messages, [conversationId]: next } }));

export const setMessageStatus = (conversationId: string, id: string, status: SupportChatMessage['status']): void =>
  setMessages(
    conversationId,
    getSupportChatMessages(conversationId).map((message) => (message.id === id ? { ...message, status } : message)),
  );

export type ConversationsSection = { type: 'active' | 'closed'; data: SupportChatConversation[] };

/** The latest first. Without a conversation there is no section. */
export function getConversationsSections(conversations: readonly SupportChatConversation[]): ConversationsSection[] {
  if (conversations.length === 0) return [];
  const sorted = conversations.toSorted((a, b) => (b.lastUpdatedAt ?? 0) - (a.lastUpdatedAt ?? 0));
  const closed = sorted.filter((conversation) => isConversationClosed(conversation));
  const active: ConversationsSection = { type: 'active', data: sorted.filter((conversation) => !closed.includes(conversation)) };
  return closed.length > 0 ? [active, { type: 'closed', data: closed }] : [active];
}

export const getMaxOpenConversations = (): number | undefined =>
  getReduxState(selectPref('firebase', 'chat_max_allowed_opened_conversations'));

export function getCanCreateNewConversation(): boolean {
  const limit = getMaxOpenConversations();
  // Some are closed without a solution, and can't be taken up again.
  const open = getState().conversations.filter(({ metadata }) => metadata.resolvedAt === undefined && metadata.closedAt === undefined);
  return limit === undefined || open.length < limit;
}
