import type { Translate } from '@/core/l10n/translate';
import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';

/** They open above each other, and on wide windows in a card as wide as a page is read. */
const layouts = LayoutPresets.SingleColumn(['supportChatConversations', 'supportChatConversation', 'supportChatBotArticle'], [], {
  ...DefaultModalPresentationOptions,
  then: { type: 'modal', staticHeight: true, maxWidth: 600 },
});

const getLabel = (translate: Translate) => translate('support-chat.title.default');

/** Its callers open it through `openSupportChatConversationsScreen`. */
export const supportChatConversationsScreen = registerScreen<{ sourceUI?: string }>({
  id: 'supportChatConversations',
  header: { getLabel, buttons: [lazy(() => import('../conversations/ContactUsButton').then((module) => module.ContactUsButton))] },
  layouts,
  content: lazy(() =>
    import('../conversations/SupportChatConversationsScreenContent').then((module) => module.SupportChatConversationsScreenContent),
  ),
});

export const supportChatConversationScreen = registerScreen<{ conversationId: string }>({
  id: 'supportChatConversation',
  header: {
    getLabel,
    TitleComponent: lazy(() => import('../messages/ConversationTitle').then((module) => module.ConversationTitle)),
  },
  layouts,
  content: lazy(() =>
    import('../messages/SupportChatConversationScreenContent').then((module) => module.SupportChatConversationScreenContent),
  ),
});

/** An article of the help centre that the bot has suggested. */
export const supportChatBotArticleScreen = registerScreen<{ articleUrl: string; conversationId: string }>({
  id: 'supportChatBotArticle',
  header: { getLabel },
  layouts,
  content: lazy(() => import('../article/SupportChatBotArticleScreenContent').then((module) => module.SupportChatBotArticleScreenContent)),
});
