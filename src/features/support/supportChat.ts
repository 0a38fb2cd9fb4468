import { settings } from '@/core/util/buildSettings';
import { notBuilt } from '@/core/util/notBuilt';
import { openUrlInBrowser } from '@/core/util/openUrl';

export const ContactUsUrl = settings.helpCentreRequestUrl;

type WidgetConversation = { status: string };

/** Whether customers may write to the support in the app. */
export const useIsSupportChatEnabled = (): boolean => notBuilt('the support chat', false);

/** Those conversations that other screens tell of. Nothing without a payload. */
export const useGetChatWidgetData = (_payload: {} | null): { data: { conversations: readonly WidgetConversation[] } | null } =>
  notBuilt('the support chat', { data: null });

export const openSupportChatConversationsScreen = (): void => void openUrlInBrowser(ContactUsUrl);

/** Whether conversations of that status stand where otherwise the offers of `plugId` do. */
export const useGetShouldRenderChatWidget = (_where: { plugId: string; conversationsStatusFilter: string }): boolean =>
  notBuilt('the support chat', false);
