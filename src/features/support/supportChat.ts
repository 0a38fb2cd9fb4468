import { type FeaturesEdge, getFeaturesEdgeFlag, useFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { settings } from '@/core/util/buildSettings';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { useGetPlugById } from '@/features/promotions/plugStore';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { supportChatConversationsScreen } from './chat/supportChatScreens';
import { useGetChatWidgetData } from './chatWidgetData';

export const ContactUsUrl = settings.helpCentreRequestUrl;

const hasChat = ({ contactUsConfig }: FeaturesEdge): boolean => contactUsConfig.options.some(({ action }) => action !== 'EMAIL_US');

/** Whether customers may write to the support in the app. */
export const useIsSupportChatEnabled = (): boolean => useFeaturesEdgeFlag(hasChat);
export const getIsSupportChatEnabled = (): boolean => getFeaturesEdgeFlag(hasChat);

/** The way to the support for whatever offers help. Without the chat it is the help centre's page. */
export const openSupportChatConversationsScreen = (sourceUI?: string): Promise<unknown> =>
  getCustomerIsLoggedIn() && getIsSupportChatEnabled() ? supportChatConversationsScreen.open({ sourceUI }) : openUrlInBrowser(ContactUsUrl);

/** Begins a conversation whose field already says what it is about. */
export async function askSupportAbout(subject: string): Promise<unknown> {
  if (!getCustomerIsLoggedIn() || !getIsSupportChatEnabled()) return openUrlInBrowser(ContactUsUrl);
  return (await import('./conversations/conversations')).createConversation(subject);
}

/** Whether conversations of that status stand where otherwise the offers of `plugId` do. */
export function useGetShouldRenderChatWidget(where: { plugId: string; conversationsStatusFilter: string }): boolean {
  const { data } = useGetChatWidgetData(useIsSupportChatEnabled() ? {} : null);
  const hasPlug = useGetPlugById(where.plugId) !== undefined;
  return data !== null && (!hasPlug || data.conversations.some(({ status }) => status === where.conversationsStatusFilter));
}
