import { memo, useState } from 'react';
import { openPdfPreview } from '@/core/documents/openPdfPreview';
import { useTranslate } from '@/core/l10n/useTranslate';
import { openFullScreenImageViewer } from '@/core/ui/components/openFullScreenImageViewer';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { openUrlInApp } from '@/core/util/openUrl';
import { decodeUrlPart, getUrlPathLastPart } from '@/core/util/urls';
import { SuggestedArticles } from '../article/SuggestedArticles';
import { useChatDateFormatter } from '../chat/formatChatDate';
import { type SupportChatMessage, getSupportChatMessageText, getSupportChatTextMessageInferredType } from '../supportChatRecords';
import { ChatMessageStatus } from './ChatMessageStatus';
import { ChatMessageTextBubble } from './ChatMessageTextBubble';
import type { MessageRow } from './messageRows';
import { retryMessage } from './messages';
import { SupportChatMessageReplyActions } from './SupportChatMessageReplyActions';
import { SupportChatUsernameRow } from './SupportChatUsernameRow';

/** Most pictures are of documents. */
const paper = { width: 100, height: 141.42 };
/** On a wide screen lines stay short enough to read. */
const MAX_WIDTH = 480;

type Content = { type: 'text' | 'image' | 'file'; text: string };

function getContent(message: SupportChatMessage): Content | undefined {
  if (message.type === 'image' || message.type === 'file') return { type: message.type, text: message.mediaUrl };
  if (message.type === 'form') {
    return { type: 'text', text: message.fields.flatMap(({ type, label }) => (type === 'text' ? label : [])).join('\n') };
  }
  const text = getSupportChatMessageText(message);
  if (!text) return undefined;
  const type = getSupportChatTextMessageInferredType(text);
  return { type: type === 'pdf' ? 'file' : type, text: type === 'text' ? text : text.trim() };
}

const getFileName = (url: string): string => decodeUrlPart(getUrlPathLastPart(url) ?? url);
const openFile = (url: string) => (/\.pdf$/i.test(url) ? openPdfPreview({ url, fileName: getFileName(url) }) : openUrlInApp(url));

type Props = MessageRow & { conversationId: string };

export const ChatMessage = memo(function ChatMessage({ message, showsSender, showsStatus, isOpen, conversationId }: Props) {
  const translate = useTranslate();
  const formatDate = useChatDateFormatter();
  const [showsTime, setShowsTime] = useState(false);
  const isOwn = message.role === 'user';
  const isError = message.status === 'error';
  const content = getContent(message);
  const retry = () => retryMessage(conversationId, message.id);
  const replies = message.type === 'text' ? message.actions?.filter(({ type }) => type === 'reply') : undefined;

  return (
    <CoreView paddingHorizontal={15} paddingBottom={10} testID="chat-message">
      {showsSender && <SupportChatUsernameRow username={message.displayName} avatarUrl={message.avatarUrl} time={message.received} />}
      <CoreView alignSelf={isOwn ? 'flex-end' : 'flex-start'} maxWidth={MAX_WIDTH} marginLeft={isOwn ? 40 : 0} marginRight={isOwn ? 0 : 40}>
        {content?.type === 'image' ? (
          <CoreView
            borderRadius={15}
            borderWidth={1}
            borderColor="stroke"
            overflow="hidden"
            aria-label={translate('support-chat.live-chat.image-sent')}
            onPress={isError ? retry : () => openFullScreenImageViewer({ url: content.text })}
            testID="chat-image"
          >
            <CoreImage source={content.text} {...paper} underlayColor="altBackground" />
          </CoreView>
        ) : (
          content && (
            <ChatMessageTextBubble
              text={content.type === 'file' ? getFileName(content.text) : content.text}
              icon={content.type === 'file' ? 'pdf' : undefined}
              isOwn={isOwn}
              isError={isError}
              onPress={isError ? retry : content.type === 'file' ? () => openFile(content.text) : () => setShowsTime(!showsTime)}
            />
          )
        )}
        {content && showsStatus && <ChatMessageStatus status={message.status} />}
      </CoreView>
      {isError && (
        <CoreView alignSelf="flex-end" marginTop={6} onPress={retry}>
          <CoreText.FinePrint lineHeight="compact" color="negative">
            {translate('support-chat.message.retry')}
          </CoreText.FinePrint>
        </CoreView>
      )}
      {showsTime && (
        <CoreAnimations.FadeIn style={{ alignSelf: isOwn ? 'flex-end' : 'flex-start', marginTop: 6 }}>
          <CoreText.FinePrint lineHeight="compact" color="text2" monospacedDigits>
            {formatDate(message.received, true)}
          </CoreText.FinePrint>
        </CoreAnimations.FadeIn>
      )}
      {message.type === 'carousel' && <SuggestedArticles articles={message.items} conversationId={conversationId} />}
      {!!replies?.length && <SupportChatMessageReplyActions actions={replies} isOpen={isOpen} conversationId={conversationId} />}
    </CoreView>
  );
});
