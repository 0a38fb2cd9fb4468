/*
 * Shows the support conversations that have one given status as a row of cards which snap into
 * place when swiped. The widget data is shared with the rest of support chat, and this code
 * filters it and measures its own width to size the cards. A card opens its conversation when
 * pressed, and its text part puts together status, date, title and message preview.
 */
import { useState } from 'react';
import { Platform, ScrollView } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { SnappingItemStyle, getSnappingRowStyle } from '@/core/ui/snapping';
import { useChatDateFormatter } from './chat/formatChatDate';
import { SupportChatAvatar } from './chat/SupportChatAvatar';
import { supportChatConversationScreen } from './chat/supportChatScreens';
import { type ChatWidgetConversation, useGetChatWidgetData } from './chatWidgetData';
import { useStatusColor } from './conversations/statusColors';
import { useConversationTitle } from './conversations/useConversationTitle';
import { SupportChatConversationMessagePreview } from './messages/messagePreview';
import { useIsSupportChatEnabled } from './supportChat';
import type { SupportChatConversationStatus } from './supportChatRecords';

type Props = Pick<CoreViewProps, MarginKey> & {
  conversationStatus: SupportChatConversationStatus;
  numberOfLines?: number;
};

/**
 * Used for the space between cards and again in the card width and snap interval, which must agree
 * or the cards stop off their places.
 */
const GAP = 10;

/** The conversations of one status, side by side; the home keeps room for one of this height. */
export function SupportChatWidget({ conversationStatus, numberOfLines = 1, ...margins }: Props) {
  const { data } = useGetChatWidgetData(useIsSupportChatEnabled() ? {} : null);
  // Stays 0 until onLayout reports the width of the row.
  const [width, setWidth] = useState(0);
  // Missing data counts as no conversations, so loading and an empty list end alike: nothing is
  // drawn, margins included.
  const conversations = data?.conversations.filter(({ status }) => status === conversationStatus) ?? [];
  if (conversations.length === 0) return null;
  // Several cards are narrower than the row so that the next one peeks in. In a row of 360 a card
  // is 340 wide and the snap interval is 350, so 10 of the second card shows at the edge. A single
  // card takes the full 360.
  const cardWidth = conversations.length > 1 ? width - 2 * GAP : width;
  return (
    <CoreView {...margins} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} testID="support-chat-widget">
      <ScrollView
        horizontal
        // In a browser a finger on what may not scroll couldn't scroll the page either.
        scrollEnabled={Platform.OS === 'web' || conversations.length > 1}
        showsHorizontalScrollIndicator={false}
        snapToInterval={cardWidth + GAP}
        decelerationRate="fast"
        style={getSnappingRowStyle(0)}
        contentContainerStyle={{ gap: GAP }}
      >
        {conversations.map((conversation) => (
          <ConversationCard key={conversation.conversationId} {...{ conversation, numberOfLines }} width={cardWidth || undefined} />
        ))}
      </ScrollView>
    </CoreView>
  );
}

type CardProps = { conversation: ChatWidgetConversation; numberOfLines: number; width?: number };

function ConversationCard({ conversation, numberOfLines, width }: CardProps) {
  const { conversationId, agentUrl, agentDisplayName } = conversation;
  return (
    <CoreView
      width={width}
      flexDirection="row"
      gap={12}
      paddingVertical={19}
      paddingHorizontal={15}
      borderRadius={20}
      borderWidth={1}
      borderColor="stroke"
      backgroundColor="widgetBackground"
      style={SnappingItemStyle}
      onPress={() => supportChatConversationScreen.open({ conversationId })}
    >
      <SupportChatAvatar size={30} avatarUrl={agentUrl} name={agentDisplayName} />
      <SupportChatConversationMessageV2 {...{ conversation, numberOfLines }} />
    </CoreView>
  );
}

/**
 * The text column may shrink below its content's width (minWidth 0), which lets a long title be
 * cut to its one line instead of pushing the card wider. A missing, UNKNOWN or NONE status gives
 * an empty text rather than no element, so the date keeps its place at the right end of the row.
 */
function SupportChatConversationMessageV2({ conversation, numberOfLines }: Pick<CardProps, 'conversation' | 'numberOfLines'>) {
  const { conversationId, status, lastUpdate, message, agentDisplayName } = conversation;
  const translate = useTranslate();
  const formatDate = useChatDateFormatter();
  const statusColor = useStatusColor(status);
  // The hook takes the agent's name in the shape of conversation metadata, where a missing name is
  // undefined and not null.
  const title = useConversationTitle({ title: conversation.title, metadata: { liveAgentName: agentDisplayName ?? undefined } });
  return (
    <CoreView flex={1} minWidth={0}>
      <CoreView flexDirection="row" justifyContent="space-between" gap={8}>
        <CoreText.FinePrintStrong lineHeight="compact" color={statusColor}>
          {status && status !== 'UNKNOWN' && status !== 'NONE' ? translate(`support-chat.status.${status}`) : ''}
        </CoreText.FinePrintStrong>
        <CoreText.FinePrint lineHeight="compact" color="text2" monospacedDigits>
          {formatDate(lastUpdate)}
        </CoreText.FinePrint>
      </CoreView>
      <CoreText.ContentStrong plain lineHeight="compact" numberOfLines={1} marginTop={5}>
        {title}
      </CoreText.ContentStrong>
      <SupportChatConversationMessagePreview {...{ conversationId, message, numberOfLines }} color="text2" marginTop={4} />
    </CoreView>
  );
}
