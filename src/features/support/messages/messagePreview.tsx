/*
 * Turns a message into one line of preview text and shows it with its author. An unsent message
 * takes precedence: its text replaces that of the given message and is shown as an error.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText, type CoreTextProps } from '@/core/ui/CoreText';
import { type SupportChatWidgetMessage, getSupportChatMessageText, getSupportChatTextMessageInferredType } from '../supportChatRecords';
import { useLatestUnsent } from './unsentMessages';

export function useGetMessagePreviewText(message: SupportChatWidgetMessage | undefined): string {
  const translate = useTranslate();
  if (!message) return '';
  // The form itself isn't shown.
  if (message.purpose === 'initial-question-request') return translate('support-chat.no-conversations.title') ?? '';
  const text = getSupportChatMessageText(message);
  // An empty or missing text leaves the type falsy, and the message's own type decides below.
  const type = text && getSupportChatTextMessageInferredType(text);
  if (type === 'text') return text ?? '';
  // A picture can also come as a text message, as submitMessage sends the result of an upload as
  // text. So the type inferred from the text counts as much as the message's own.
  if (type === 'image' || message.type === 'image') return translate('support-chat.live-chat.image-sent') ?? '';
  if (type === 'pdf' || message.type === 'file') return translate('support-chat.live-chat.file-sent') ?? '';
  return translate('support-chat.live-chat.message-sent') ?? '';
}

type Props = Pick<CoreTextProps, 'color' | 'numberOfLines' | 'marginTop'> & {
  conversationId: string;
  message: SupportChatWidgetMessage;
};

/** Who wrote last, and what; before that, what the support has never got. */
export function SupportChatConversationMessagePreview({ conversationId, message, ...props }: Props) {
  const translate = useTranslate();
  const unsent = useLatestUnsent(conversationId);
  const text = useGetMessagePreviewText(unsent ?? message);
  const author = message.role === 'user' ? translate('support-chat.you') : message.displayName;
  if (unsent) {
    // The color stands after the spread props, so a caller's color can't override it here.
    return (
      <CoreText.DescriptionLight plain lineHeight="compact" {...props} color="negative">
        {`${translate('support-chat.message.error')}: ${text}`}
      </CoreText.DescriptionLight>
    );
  }
  return (
    <CoreText.DescriptionLight plain lineHeight="compact" {...props}>
      {author ? `${author}: ${text}` : text}
    </CoreText.DescriptionLight>
  );
}
