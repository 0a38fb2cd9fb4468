import { useEffect, useMemo } from 'react';
import { SectionList } from 'react-native';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useReduxState } from '@/core/centralStore/centralStore';
import { createSupportChatConversationLoader, loadMoreSupportChatConversationsLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { CentredPresentationView } from '@/core/ui/components/PresentationView';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { ChatImage } from '@/core/ui/images/communityImages';
import { Loader } from '@/core/ui/Loader';
import { ScrollMask, ScrollMaskDefaultScrollContentContainerStyle } from '@/core/ui/ScrollMask';
import { Skeleton } from '@/core/ui/Skeleton';
import { initSupportChat, useSupportChatSession } from '../chat/session';
import { SupportChatErrorState } from '../chat/SupportChatErrorState';
import { supportChatConversationScreen } from '../chat/supportChatScreens';
import { type ConversationsSection, getConversationsSections, useSupportChatStore } from '../chat/supportChatStore';
import { createConversation, loadMoreConversations } from './conversations';
import { SupportChatConversationRow } from './SupportChatConversationRow';

const openConversation = (conversationId: string) => supportChatConversationScreen.open({ conversationId });

const countConversations = (sections: readonly ConversationsSection[]) => ({
  openedCount: sections[0]?.data.length ?? 0,
  archivedCount: sections[1]?.data.length ?? 0,
});

/** All that the customer and the support have talked about. */
export function SupportChatConversationsScreenContent({ sourceUI }: { sourceUI?: string }) {
  useSupportChatSession();
  const translate = useTranslate();
  const session = useSupportChatStore((state) => state.session);
  const conversations = useSupportChatStore((state) => state.conversations);
  const hasMore = useSupportChatStore((state) => state.hasMoreConversations);
  const sections = useMemo(() => getConversationsSections(conversations), [conversations]);
  const isLoadingMore = useReduxState(selectIsLoading(loadMoreSupportChatConversationsLoader));
  const isStarted = session === 'started';
  const isAfterStart = useIsAfterInitialInteractions();

  useEffect(() => {
    if (isStarted) AmplitudeLogger.logEvent('support-chat-conversations-screen-opened', { sourceUI, ...countConversations(sections) });
    // oxlint-disable-next-line react/exhaustive-deps -- as it was found
  }, [isStarted]);

  const loadMore = async () => {
    if (!hasMore || !isStarted || isLoadingMore) return;
    await loadMoreConversations();
    const now = useSupportChatStore.getState().conversations;
    if (now.length > conversations.length) {
      AmplitudeLogger.logEvent('support-chat-conversations-loaded', countConversations(getConversationsSections(now)));
    }
  };

  const isRetrying = session === 'retrying';
  if (session === 'failed' || isRetrying) return <SupportChatErrorState loading={isRetrying} onRetry={initSupportChat} />;
  return (
    <CoreView flex={1}>
      <CoreAnimations.FadeInOut
        flex={1}
        condition={(isStarted || conversations.length > 0) && isAfterStart}
        FalseComponent={ConversationsSkeleton}
      >
        <SectionList
          sections={sections}
          keyExtractor={({ id }) => id}
          stickySectionHeadersEnabled={false}
          contentContainerStyle={[{ flexGrow: 1 }, ScrollMaskDefaultScrollContentContainerStyle]}
          renderSectionHeader={({ section: { type, data } }) =>
            data.length > 0 ? <GroupHeader size="large" bottomSeparator title={translate(`support-chat.section.${type}`)} /> : null
          }
          renderItem={({ item, index, section }) => (
            <SupportChatConversationRow conversation={item} bottomSeparator={index < section.data.length - 1} onPress={openConversation} />
          )}
          onEndReached={loadMore}
          ListEmptyComponent={isStarted ? EmptyState : undefined}
          ListFooterComponent={isLoadingMore ? <Loader flex="unset" padding={20} /> : undefined}
        />
      </CoreAnimations.FadeInOut>
      <StartChatButton disabled={!isStarted} />
    </CoreView>
  );
}

const EmptyState = () => {
  const translate = useTranslate();
  return (
    <CentredPresentationView
      ImageComponent={ChatImage}
      title={translate('support-chat.no-conversations.title')}
      subtitle={translate('support-chat.no-conversations.description')}
    />
  );
};

const StartChatButton = ({ disabled }: { disabled: boolean }) => (
  <ScrollMask paddingHorizontal={20} paddingBottom={20}>
    <CoreButton.Primary
      shadow
      width="100%"
      maxWidth={480}
      alignSelf="center"
      disabled={disabled}
      text={useTranslate()('support-chat.actions.start-new-conversation')}
      loading={useReduxState(selectIsLoading(createSupportChatConversationLoader))}
      onPress={() => createConversation()}
      testID="start-new-chat"
    />
  </ScrollMask>
);

const ConversationsSkeleton = () => (
  <Skeleton.Container testID="support-chat-skeleton" paddingTop={16}>
    <Skeleton.Wurst width={90} height={20} marginLeft={20} marginBottom={18} />
    {['a', 'b', 'c'].map((key) => (
      <Skeleton.Row key={key} gap={12} alignItems="flex-start" paddingHorizontal={20} paddingVertical={16}>
        <Skeleton.Skull diameter={30} />
        <Skeleton.Col flex={1} gap={8}>
          <Skeleton.Wurst width={190} height={16} />
          <Skeleton.Wurst width={260} height={12} />
          <Skeleton.Wurst width={110} height={22} />
        </Skeleton.Col>
      </Skeleton.Row>
    ))}
  </Skeleton.Container>
);
