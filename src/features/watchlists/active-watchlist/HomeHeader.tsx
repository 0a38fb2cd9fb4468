import { Plug } from '@/features/promotions/Plug';
import { useGetShouldRenderChatWidget } from '@/features/support/supportChat';
import { SupportChatWidget } from '@/features/support/SupportChatWidget';
import { HomePlugsLocation, HomeSupportChatsConversationStatus } from '@/store/customer/homeLayouts';

const waiting = HomeSupportChatsConversationStatus;

/** Where the home has no widgets: an answer that waits for the customer, else what is offered. */
export const HomeHeader = () =>
  useGetShouldRenderChatWidget({ plugId: HomePlugsLocation, conversationsStatusFilter: waiting }) ? (
    <SupportChatWidget conversationStatus={waiting} />
  ) : (
    <Plug id={HomePlugsLocation} />
  );
