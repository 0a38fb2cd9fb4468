import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { SupportChatMessage } from '../supportChatRecords';

const icons = {
  sending: 'chat-message-status-type-sending',
  sent: 'chat-message-status-type-success',
  error: 'chat-message-status-type-error',
};

/** At the corner of the customer's own message. */
export function ChatMessageStatus({ status = 'sent' }: Pick<SupportChatMessage, 'status'>) {
  const translate = useTranslate();
  return (
    <CoreView
      role="img"
      aria-label={translate(`support-chat.message.${status}`)}
      position="absolute"
      right={-10}
      bottom={-4}
      padding={2}
      borderRadius={11}
      backgroundColor="mainBackground"
    >
      <Icon name={icons[status]} size={16} containerSize={17} color={status === 'error' ? 'negative' : 'brand'} />
    </CoreView>
  );
}
