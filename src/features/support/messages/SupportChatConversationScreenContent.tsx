import { useEffect, useMemo, useRef, useState } from 'react';
import { FlatList, type ListRenderItem, Platform, View, type ViewProps } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useIsOnline } from '@/core/api/useIsOnline';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSupportChatMessagesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { SizeMB } from '@/core/storage/files';
import { CommentInput } from '@/core/ui/composer/CommentInput';
import { PreviewSocialImageRestrictions } from '@/core/ui/composer/imageLimits';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Skeleton } from '@/core/ui/Skeleton';
import { useChangeAnnouncement } from '@/core/ui/useAnnouncement';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { rateAppSlice } from '@/core/util/rateAppSlice';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { dismissKeyboardOnDrag } from '@/platform/keyboard';
import { useReadingOrder } from '@/platform/readingOrder';
import { AppNativeModule } from '@/platform/shell';
import { useSupportChatSession } from '../chat/session';
import { SupportChatErrorState } from '../chat/SupportChatErrorState';
import {
  addActiveConversation,
  getLastSupportChatMessage,
  getSupportChatConversation,
  getSupportComposerId,
  removeActiveConversation,
  useLiveAgent,
  useSupportChatConversation,
  useSupportChatMessages,
} from '../chat/supportChatStore';
import { isConversationClosed, isSupportChatMessageFromBot } from '../supportChatRecords';
import { ChatMessage } from './ChatMessage';
import { fetchMessages, markAsRead } from './fetchMessages';
import { useGetMessagePreviewText } from './messagePreview';
import { type MessageRow, buildMessageRows } from './messageRows';
import { submitMessage } from './messages';
import { TypingRow } from './TypingRow';

const imageLimits = {
  original: { dimensions: { width: 4000, height: 4000 }, sizeBytes: { min: 5 * SizeMB, max: 5 * SizeMB } },
  preview: PreviewSocialImageRestrictions,
};

/** The latest message is the first in a browser's page, and yet the last to be read. */
const MessageCell = ({ index, style, onLayout, children }: ViewProps & { index: number }) => (
  <View {...{ style, onLayout, children }} id={useReadingOrder(-index)} />
);

/** It stays the same message when the help desk gives it another id. */
const getKey = ({ message }: MessageRow) => message.key ?? message.id;

/** From opening to closing: what comes is read, and the rest of the app knows. */
function useVisit(conversationId: string): void {
  const hasJustResolved = useRef(false);
  const { resolvedAt } = useSupportChatConversation(conversationId)?.metadata ?? {};
  useValueDidUpdate(resolvedAt, (now, before) => {
    hasJustResolved.current = now !== undefined;
    if (now !== undefined || before === undefined) return;
    AmplitudeLogger.logEvent('support-chat-conversation-started', {
      conversationId,
      archivedFor: ServerTime.now() - before,
      reopen: true,
    });
  });
  useEffect(() => {
    addActiveConversation(conversationId);
    const conversation = getSupportChatConversation(conversationId);
    if (conversation) {
      AmplitudeLogger.logEvent('support-chat-conversation-screen-opened', {
        conversationId,
        isArchived: conversation.metadata.resolvedAt !== undefined,
        isClosed: isConversationClosed(conversation),
      });
    }
    return () => {
      removeActiveConversation(conversationId);
      AppNativeModule.onConversationScreenClosed(conversationId);
      AmplitudeLogger.logEvent('support-chat-conversation-screen-closed', { conversationId });
      // Who was helped may say so; anybody else isn't asked.
      const hasHelped = getLastSupportChatMessage(conversationId)?.purpose === 'answer-bot-helped-final';
      if (hasJustResolved.current && hasHelped) dispatch(rateAppSlice.actions.showTrustpilot({ source: 'support-chat' }));
    };
  }, [conversationId]);
}

export function SupportChatConversationScreenContent({ conversationId }: { conversationId: string }) {
  useSupportChatSession();
  useVisit(conversationId);
  const conversation = useSupportChatConversation(conversationId);
  const messages = useSupportChatMessages(conversationId);
  const isLoading = useReduxState(selectIsLoading(getFetchSupportChatMessagesLoader(conversationId)));
  const isAfterStart = useIsAfterInitialInteractions();
  const [hasFailed, setHasFailed] = useState(false);
  const [isFetched, setIsFetched] = useState(false);

  const load = useEventCallback(async () => {
    const isThere = await fetchMessages(conversationId);
    setHasFailed(!isThere);
    setIsFetched(isThere);
  });
  useEffect(() => void load(), [conversationId, load]);
  useFetchAgain(hasFailed && !isLoading, load);
  useEffect(() => markAsRead(conversationId), [conversationId, messages.length]);

  const rows = useMemo(() => buildMessageRows(messages), [messages]);
  // A browser reads out what is added to a log, phones don't.
  const latest = useGetMessagePreviewText(rows.find(({ message }) => message.role === 'business')?.message);
  useChangeAnnouncement(latest, isFetched);
  const isClosed = !!conversation && isConversationClosed(conversation);
  const renderItem = useMemo<ListRenderItem<MessageRow>>(
    () =>
      ({ item: { message, ...row } }) => (
        <ChatMessage {...row} isOpen={row.isOpen && !isClosed} message={message} conversationId={conversationId} />
      ),
    [conversationId, isClosed],
  );

  if (hasFailed) return <SupportChatErrorState loading={isLoading} onRetry={load} />;
  return (
    <CoreView flex={1}>
      {conversation?.title && <GroupHeader bottomSeparator title={conversation.title} />}
      {isAfterStart && (isFetched || messages.length > 0) ? (
        <FlatList
          inverted
          role="log"
          data={rows}
          keyExtractor={getKey}
          renderItem={renderItem}
          initialNumToRender={100}
          CellRendererComponent={Platform.OS === 'web' ? MessageCell : undefined}
          {...dismissKeyboardOnDrag}
          keyboardShouldPersistTaps="handled"
          ListHeaderComponent={<TypingRow conversationId={conversationId} />}
          style={{ flex: 1 }}
          testID="support-chat-conversation-messages-list"
        />
      ) : (
        <MessagesSkeleton />
      )}
      <Bottom conversationId={conversationId} />
    </CoreView>
  );
}

function Bottom({ conversationId }: { conversationId: string }) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const isOnline = useIsOnline();
  const conversation = useSupportChatConversation(conversationId);
  const last = useSupportChatMessages(conversationId).at(-1);
  const hasPerson = useLiveAgent(conversationId) !== undefined;

  if (conversation && isConversationClosed(conversation)) {
    return (
      <CoreView borderTopWidth={1} borderColor="stroke" padding={20} paddingBottom={20 + insets.bottom}>
        <CoreText.DescriptionLight lineHeight="compact" textAlign="center" color="text2">
          {translate('support-chat.closed-chat.title')}
        </CoreText.DescriptionLight>
      </CoreView>
    );
  }
  // The bot takes one question at a time.
  const isBotBusy =
    !hasPerson &&
    last !== undefined &&
    (!isSupportChatMessageFromBot(last) || (last.type === 'text' && !!last.metadata?.blockChatTextInput));
  // Nobody comes while the customer has an answer to choose, or theirs to send again.
  const isAwaited =
    isBotBusy &&
    (last.role === 'user' ? last.status !== 'error' : last.type !== 'text' || !last.actions?.some(({ type }) => type === 'reply'));
  return (
    <CoreView paddingBottom={insets.bottom}>
      {isAwaited && isOnline && <WaitingNote key={last.id} />}
      <CommentInput
        composerId={getSupportComposerId(conversationId)}
        placeholder={translate('support-chat.input.placeholder')}
        editable={isOnline}
        isSubmitButtonDisabled={!isOnline || isBotBusy}
        attachmentType={hasPerson ? 'image-or-pdf' : undefined}
        imageProcessingLimits={imageLimits}
        sendsByEnter
        takesKeys
        onSubmit={(text, images, pdf) => submitMessage(conversationId, { text, images, pdf })}
      />
    </CoreView>
  );
}

/** Longer than the bot takes for an answer: a person is being looked for. */
const BOT_TIME = 4 * Time.SECOND;

function WaitingNote() {
  const translate = useTranslate();
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), BOT_TIME);
    return () => clearTimeout(timer);
  }, []);
  return isLong ? (
    <CoreText.Caption textAlign="center" paddingHorizontal={20} paddingTop={8}>
      {translate('support-chat.input.waiting')}
    </CoreText.Caption>
  ) : null;
}

const MessagesSkeleton = () => (
  <Skeleton.Container flex={1} justifyContent="flex-end" gap={10} padding={15}>
    <Skeleton.Bone width={220} height={44} borderRadius={20} />
    <Skeleton.Bone width={260} height={68} borderRadius={20} />
    <Skeleton.Bone width={170} height={44} borderRadius={20} alignSelf="flex-end" />
  </Skeleton.Container>
);
