import { ScreenHeaderDefaultTitleText } from '@/core/layout/ScreenHeader';
import { CoreRow } from '@/core/ui/CoreView';
import { SupportChatAvatar } from '../chat/SupportChatAvatar';
import { useLiveAgent } from '../chat/supportChatStore';
import { useConversationTitle } from '../conversations/useConversationTitle';

/** Whom the customer talks to. */
export function ConversationTitle({ conversationId }: { conversationId: string }) {
  const { name, avatarUrl } = useLiveAgent(conversationId) ?? {};
  const defaultTitle = useConversationTitle({});
  return (
    <CoreRow justifyContent="center" gap={8}>
      <SupportChatAvatar size={24} avatarUrl={avatarUrl} name={name} />
      <ScreenHeaderDefaultTitleText alignSelf="auto" flexShrink={1}>
        {name || defaultTitle}
      </ScreenHeaderDefaultTitleText>
    </CoreRow>
  );
}
