import { randomUUID } from 'expo-crypto';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { getReduxState } from '@/core/centralStore/centralStore';
import {
  createSupportChatConversationLoader,
  loadMoreSupportChatConversationsLoader,
  selectIsLoading,
  withLoader,
} from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { sendToComposer } from '@/core/ui/composer/composers';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { followPress } from '@/core/util/unansweredPresses';
import { handleError } from '@/store/customer/handleError';
import { supportChatClient } from '../chat/messenger';
import { initSupportChat } from '../chat/session';
import { supportChatConversationScreen } from '../chat/supportChatScreens';
import {
  addConversations,
  getCanCreateNewConversation,
  getMaxOpenConversations,
  getSupportComposerId,
  useSupportChatStore,
} from '../chat/supportChatStore';
import { getNewConversationMetadata } from './newConversationMetadata';

/** Begins a conversation and shows it, unless the customer has gone on to something else by then. */
export const createConversation = (draft?: string): Promise<void> => followPress((isAbandoned) => begin(isAbandoned, draft));

async function begin(isAbandoned: () => boolean, draft?: string): Promise<void> {
  if (getReduxState(selectIsLoading(createSupportChatConversationLoader))) return;
  await withLoader(createSupportChatConversationLoader, async () => {
    // The menu offers it before anybody knows how many there are. A chat that doesn't start says so itself.
    if (!(await initSupportChat()) || isAbandoned()) return;
    const isAllowed = getCanCreateNewConversation();
    AmplitudeLogger.logEvent('support-chat-start-new-chat-button-tapped', { limitReached: !isAllowed });
    if (!isAllowed) {
      const title = translate('support-chat.new-chat-alert.title', { maxAllowedOpenedConversations: getMaxOpenConversations() ?? 0 });
      return showAlert({ title, message: translate('support-chat.new-chat-alert.message') });
    }
    const stamp = getSessionStamp();
    try {
      const metadata = await getNewConversationMetadata();
      if (isAbandoned()) return;
      const key = useSupportChatStore.getState().newConversationKey ?? randomUUID();
      useSupportChatStore.setState({ newConversationKey: key });
      const conversation = await supportChatClient.createConversation({ key, metadata });
      if (!isCurrentCustomer(stamp)) return;
      useSupportChatStore.setState({ newConversationKey: undefined });
      addConversations([conversation]);
      if (draft) sendToComposer(getSupportComposerId(conversation.id), { type: 'write', text: draft });
      AmplitudeLogger.logEvent('support-chat-conversation-started', { conversationId: conversation.id, reopen: false });
      if (!isAbandoned()) await supportChatConversationScreen.open({ conversationId: conversation.id }, { behaviour: 'navigate' });
    } catch (error) {
      if (isCurrentCustomer(stamp) && !isAbandoned()) handleError(error);
    }
  });
}

/** One that fails is asked for again at the next end of the list. */
export const loadMoreConversations = (): Promise<void> =>
  withLoader(loadMoreSupportChatConversationsLoader, async () => {
    const stamp = getSessionStamp();
    const page = await supportChatClient.loadMoreConversations().catch(() => undefined);
    if (!page || !isCurrentCustomer(stamp)) return;
    addConversations(page.conversations);
    useSupportChatStore.setState({ hasMoreConversations: page.hasMore && page.conversations.length > 0 });
  });
