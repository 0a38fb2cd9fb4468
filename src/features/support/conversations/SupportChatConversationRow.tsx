import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useChatDateFormatter } from '../chat/formatChatDate';
import { SupportChatAvatar } from '../chat/SupportChatAvatar';
import { SupportChatConversationMessagePreview } from '../messages/messagePreview';
import { type SupportChatConversation, isConversationClosed } from '../supportChatRecords';
import { SupportChatConversationStatusBadge } from './SupportChatConversationStatusBadge';
import { useConversationTitle } from './useConversationTitle';

type Props = { conversation: SupportChatConversation; bottomSeparator: boolean; onPress: (conversationId: string) => unknown };

export const SupportChatConversationRow = memo(function SupportChatConversationRow({ conversation, bottomSeparator, onPress }: Props) {
  const { id, lastMessage, lastUpdatedAt, unreadCount, status, metadata } = conversation;
  const translate = useTranslate();
  const formatDate = useChatDateFormatter();
  const title = useConversationTitle(conversation);
  const isClosed = isConversationClosed(conversation);
  const isUnread = unreadCount > 0 && !isClosed;
  return (
    <CoreView flexDirection="row" gap={12} paddingLeft={20} onPress={() => onPress(id)} testID="support-chat-conversation">
      <CoreView marginTop={16}>
        <SupportChatAvatar size={30} avatarUrl={metadata.liveAgentAvatarUrl} name={metadata.liveAgentName} />
      </CoreView>
      <CoreView
        flex={1}
        minWidth={0}
        paddingVertical={16}
        paddingRight={20}
        borderBottomWidth={bottomSeparator ? 1 : 0}
        borderColor="stroke"
      >
        <CoreRow gap={8}>
          <CoreText.ContentRegular plain lineHeight="compact" weight={500} numberOfLines={1} flex={1}>
            {title}
          </CoreText.ContentRegular>
          {lastUpdatedAt !== undefined && (
            <CoreText.Caption lineHeight="compact" color="text2" monospacedDigits>
              {formatDate(lastUpdatedAt)}
            </CoreText.Caption>
          )}
          {isUnread && (
            <CoreView
              aria-label={translate('support-chat.unread')}
              role="img"
              position="absolute"
              right={-14}
              width={8}
              height={8}
              borderRadius={4}
              backgroundColor="brand"
            />
          )}
        </CoreRow>
        {lastMessage && (
          <SupportChatConversationMessagePreview
            conversationId={id}
            message={lastMessage}
            numberOfLines={2}
            marginTop={3}
            color={isUnread ? 'text1' : 'text2'}
          />
        )}
        {!isClosed && status && <SupportChatConversationStatusBadge status={status} />}
      </CoreView>
    </CoreView>
  );
});
