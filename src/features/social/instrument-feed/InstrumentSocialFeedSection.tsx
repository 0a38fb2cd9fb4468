/*
 * Previews a few community posts on an instrument's screen and leads to the full feed. The outer
 * component decides whether there is a community to ask about, and the inner one requests, filters
 * and draws the posts. Whether the section appears depends on both the request and what is known
 * about the community, so a community without posts leaves no empty frame. Opening the feed or a
 * single post first waits for the customer to accept the social disclaimer.
 */
import { memo } from 'react';
import { useNumberFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSection } from '@/features/instruments/InstrumentScreenSection';
import { InstrumentScreenPaddingHorizontal, MaxItemsPerInstrumentScreenSection } from '@/features/instruments/instrumentSections';
import { useInstrumentCashtag } from '@/features/instruments/instrumentsStore';
import { useIsSocialVisibleStore } from '@/store/customer/useIsSocialVisibleStore';
import { useGetInstrumentScreenCommunityPosts } from '../messageEndpoints';
import { MessageMeta } from '../messages/MessageMeta';
import { MessageText } from '../messages/MessageText';
import { MessageTextDeleted } from '../messages/MessageTextDeleted';
import { ProfileAvatar } from '../ProfileAvatar';
import { ensureCustomerHasAcceptedSocialDisclaimer } from '../socialTerms';
import { getCommunityPostsPayload, useHasCommunityWithPosts, useLoadingOnce } from './instrumentCommunityPosts';
import { useInstrumentFeedSettings } from './instrumentFeedSettings';
import { instrumentSocialFeedScreen } from './instrumentSocialFeedScreen';
import { getIsNewsPost } from './postCashtags';
import { useNavigateToPost } from './useNavigateToPost';

const sourceUI = 'instrument-screen-community';

/** What customers say about an instrument. */
export const InstrumentSocialFeedSection = memo(function InstrumentSocialFeedSection({ instrument }: { instrument: Instrument }) {
  const cashtag = useInstrumentCashtag(instrument.ticker);
  const isSocialVisible = useIsSocialVisibleStore();
  // The request is made in the inner component, so it isn't started for an instrument without a
  // cashtag or while social is hidden.
  return cashtag && isSocialVisible ? <InstrumentSocialFeedSectionContent cashtag={cashtag} instrument={instrument} /> : null;
});

type ContentProps = { cashtag: string; instrument: Instrument };

const InstrumentSocialFeedSectionContent = memo(function InstrumentSocialFeedSectionContent({ cashtag, instrument }: ContentProps) {
  const translate = useTranslate();
  const { data, error, isLoading, refresh } = useGetInstrumentScreenCommunityPosts(getCommunityPostsPayload(cashtag));
  // The skeleton follows this flag and not isLoading itself, which goes to the retry button.
  const isLoadingFirst = useLoadingOnce(isLoading, { cashtag });
  const hasPosts = useHasCommunityWithPosts(cashtag);
  const { showNewsInSection } = useInstrumentFeedSettings();
  // Filtering has to come before the cut, or hidden posts would use up places. With a limit of 3
  // and posts A to D, A by a blocked author, this gives B, C and D; cutting first would leave B
  // and C. Before the data is there, the list is empty.
  const posts = (data?.data ?? [])
    .filter((post) => !getBaseMessage(post).author.isBlocked && (showNewsInSection || !getIsNewsPost(post)))
    .slice(0, MaxItemsPerInstrumentScreenSection);
  // Nothing but news that aren't wanted here, or what blocked people wrote: the rest is one press away.
  const isEmpty = data !== null && posts.length === 0;
  // Nothing opens unless the disclaimer is accepted. The header gets this handler only when the
  // community has posts.
  const openAll = async () => {
    if (await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI }))
      await instrumentSocialFeedScreen.open({ ticker: instrument.ticker, cashtag });
  };
  // A failure matters only where nobody knows yet whether there are any.
  if (!isLoadingFirst && !hasPosts && (data || !error)) return null;
  // What gets this far is a first load, a community with posts, or a failed request without data.
  // The first shows the skeleton, data shows the posts, and the rest offers a retry. If filtering
  // has removed every post, the frame and the warning go too, but the title stays with its way to
  // the full feed. The separator belongs to the post below it, so the first has none.
  return (
    <InstrumentScreenSection
      sectionId="community"
      title={translate('social.instrument-section.title')}
      isLoading={isLoadingFirst}
      onRightTextPress={hasPosts ? openAll : undefined}
    >
      {!isEmpty && (
        <CoreView marginHorizontal={InstrumentScreenPaddingHorizontal} borderWidth={1} borderColor="stroke" borderRadius={20}>
          {isLoadingFirst ? (
            <PreviewSkeleton />
          ) : data ? (
            <>
              {posts.map((post, index) => (
                <CoreView key={post.id}>
                  {index > 0 && <HorizontalSeparator marginHorizontal={20} />}
                  <InstrumentSocialFeedPostPreview post={post} />
                </CoreView>
              ))}
              <CoreText.Caption color="text2" marginHorizontal={20} marginBottom={15}>
                {translate('social.message.warning.info')}
              </CoreText.Caption>
            </>
          ) : (
            <Retry flex="unset" margin={20} backgroundColor="transparent" onRetry={refresh} isLoading={isLoading} />
          )}
        </CoreView>
      )}
    </InstrumentScreenSection>
  );
});

/**
 * Both sides of the square; the picture is cropped to fill it.
 */
const PICTURE_SIZE = 72;

/**
 * Unlike the compact post of the feed, this one has no fixed height: title, text and picture each
 * take space only when they exist.
 */
const InstrumentSocialFeedPostPreview = memo(function InstrumentSocialFeedPostPreview({ post }: { post: FeedMessage }) {
  const { author, deletedBy, text, timestamp, title, voteRating, responses } = getBaseMessage(post);
  const navigate = useNavigateToPost({ post, sourceUI });
  // The disclaimer is asked for on pressing, not on drawing, so the preview can be read before it
  // is accepted.
  const open = async () => {
    if (await ensureCustomerHasAcceptedSocialDisclaimer({ sourceUI })) navigate();
  };
  // In a deleted post the notice replaces title, text and picture together, because the picture
  // sits in the same branch. Author, date and the two counts remain.
  return (
    <PressableCard padding={20} paddingBottom={15} onPress={open} testID="instrument-post">
      <CoreRow gap={10}>
        <ProfileAvatar size={32} avatarUrl={author.avatarUrl} />
        <MessageMeta flex={1} username={author.username} decorations={author.decorations} textSize="medium" timestamp={timestamp} />
      </CoreRow>
      {deletedBy ? (
        <MessageTextDeleted deletedBy={deletedBy} marginTop={10} />
      ) : (
        <CoreView flexDirection="row" gap={12} marginTop={10}>
          <CoreView flex={1}>
            {title ? (
              <PressableCardTitle marginBottom={2}>
                <CoreText.DescriptionStrong plain lineHeight="compact" numberOfLines={2}>
                  {title}
                </CoreText.DescriptionStrong>
              </PressableCardTitle>
            ) : null}
            {text ? <MessageText text={text} isPreview numberOfLines={3} lineHeight={20} /> : null}
          </CoreView>
          <InstrumentSocialFeedPostPreviewMedia post={post} />
        </CoreView>
      )}
      <CoreView flexDirection="row" gap={16} marginTop={10}>
        <Count icon="actions-utilities-thumbs-up" value={voteRating} />
        <Count icon="messages" value={responses} />
      </CoreView>
    </PressableCard>
  );
});

const InstrumentSocialFeedPostPreviewMedia = memo(function InstrumentSocialFeedPostPreviewMedia({ post }: { post: FeedMessage }) {
  const { images, linkPreviewData } = getBaseMessage(post);
  // A link's picture comes first, then the small version of the post's first image. A link without
  // a picture therefore doesn't hide an image that the post has itself.
  const url = linkPreviewData?.image?.url ?? images?.[0]?.preview.url;
  // Without a picture no empty square is drawn, and the text takes the whole width.
  if (!url) return null;
  return (
    <CoreImage
      source={url}
      width={PICTURE_SIZE}
      height={PICTURE_SIZE}
      borderRadius={12}
      resizeMode="cover"
      backgroundColor="altBackground"
    />
  );
});

/**
 * Zero is drawn like any other number, so both counts keep their place in each preview.
 */
function Count({ icon, value }: { icon: string; value: number }) {
  const format = useNumberFormatter('compact');
  return (
    <CoreRow gap={6}>
      <Icon name={icon} size={16} color="text2" />
      <CoreText.FinePrint plain monospacedDigits lineHeight="compact" color="text2">
        {format(value)}
      </CoreText.FinePrint>
    </CoreRow>
  );
}

/**
 * Stands for one post, whatever number will arrive; the circle has the 32 of the real avatar.
 */
const PreviewSkeleton = () => (
  <Skeleton.Container padding={20} gap={10}>
    <Skeleton.Row gap={10}>
      <Skeleton.Skull diameter={32} />
      <Skeleton.Wurst width={100} height={12} />
    </Skeleton.Row>
    <Skeleton.Wurst width="80%" height={14} />
    <Skeleton.Wurst width="95%" height={11} />
    <Skeleton.Wurst width="60%" height={11} />
  </Skeleton.Container>
);
