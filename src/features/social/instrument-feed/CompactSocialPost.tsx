/*
 * Draws a shortened post of fixed height: author, text beside a picture, and a row of cashtags,
 * with a matching skeleton. The heights are constants that add up to the height of the whole, and
 * each is passed through the text-size hook together with the part of it that is text. Whoever
 * changes a margin, a row or the padding has to change ItemHeight as well. Pressing the card opens
 * the post, while the avatar and the username get the author's id for navigation of their own.
 */
import { type ComponentType, memo } from 'react';
import { type FeedMessage, getBaseMessage } from '@/core/schemas/socialMessages';
import { RelativeDate } from '@/core/ui/components/RelativeDate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { PressableCard, PressableCardTitle } from '@/core/ui/PressableCard';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useTickerForCashtag } from '@/features/instruments/instrumentsStore';
import { BoldAsteriskTextConverter, CashTagTextConverter } from '../messages/messageTextConverters';
import { MessageTextDeleted } from '../messages/MessageTextDeleted';
import { ProfileUsername } from '../profile/ProfileUsername';
import { ProfileAvatar } from '../ProfileAvatar';
import { CompactMediaSize, CompactSocialPostMedia } from './CompactSocialPostMedia';
import { usePostCashtags } from './postCashtags';
import { useNavigateToPost } from './useNavigateToPost';

/**
 * The sum of what is stacked in the card: padding 2 × 20, author 32, margin 10, text and media
 * 130, margin 8 and cashtags 18 make 238.
 */
const ItemHeight = 238;
export const CompactSocialPostPadding = 20;

/** As high as the lines of each part are together. */
const AUTHOR_LINES = 30;
/**
 * Six lines of text without a title, or two of title and four of text with one, have to fit the
 * 130 of the media beside them; the rest of that height isn't counted as text.
 */
const TEXT_LINES = 66;
const CASHTAG_LINE = 14;

/** Of one, with the customer's size of text. */
export const useCompactSocialPostHeight = (): number => useHeightWithText(ItemHeight, AUTHOR_LINES + TEXT_LINES + CASHTAG_LINE);

/**
 * Bold isn't converted here, which is why the asterisks are taken out of the text before it is
 * drawn. The array lives outside the component so that each render passes the same one.
 */
const converters = [CashTagTextConverter];

type Props = {
  post: FeedMessage;
  sourceUI: string;
  profileOpenerLoggingProps?: Record<string, unknown>;
  FollowButtonComponent?: ComponentType;
  /** In a card there is no line above it. */
  variant?: 'card' | 'row';
};

/** The beginning of a post, for places that show a few of them beside other things. */
const CompactSocialPostItem = memo(function CompactSocialPostItem({
  post,
  sourceUI,
  profileOpenerLoggingProps,
  FollowButtonComponent: FollowButton,
  variant = 'row',
}: Props) {
  // The three text parts, 30, 66 and 14, add up to the 110 that the whole item passes to the same
  // hook. If one part changed alone, the rows and the card would grow by different amounts with
  // larger text.
  const heights = {
    item: useCompactSocialPostHeight(),
    author: useHeightWithText(32, AUTHOR_LINES),
    text: useHeightWithText(CompactMediaSize.height, TEXT_LINES),
  };
  const open = useNavigateToPost({ post, sourceUI });
  const { author, deletedBy, text, timestamp, title } = getBaseMessage(post);
  // Spread into both the avatar and the username, so that the two lead to the same profile with
  // the same logging.
  const toAuthor = { profileIdForNavigation: author.id, profileOpenerLoggingProps };
  // The separator is positioned absolutely and so takes nothing from the fixed height. Line
  // breaks, with the blanks around them, become one space: two paragraphs with an empty line
  // between them run on as one, and no line of the few available is spent on a gap. A deleted post
  // shows the notice in place of title and text.
  return (
    <PressableCard height={heights.item} padding={CompactSocialPostPadding} onPress={open} testID="compact-post">
      {variant === 'row' && <HorizontalSeparator position="absolute" top={0} left={CompactSocialPostPadding} right={0} />}
      <CoreRow height={heights.author}>
        <ProfileAvatar size={32} marginRight={10} avatarUrl={author.avatarUrl} {...toAuthor} />
        <CoreView flex={1}>
          <ProfileUsername username={author.username} decorations={author.decorations} textSize="medium" {...toAuthor} />
          <RelativeDate timestamp={timestamp} lineHeight={14} />
        </CoreView>
        {FollowButton && <FollowButton />}
      </CoreRow>
      <CoreView flexDirection="row" height={heights.text} marginTop={10}>
        <CoreView flex={1} overflow="hidden">
          {deletedBy ? (
            <MessageTextDeleted deletedBy={deletedBy} />
          ) : (
            <>
              {title ? (
                <PressableCardTitle marginBottom={4}>
                  <CoreText.DescriptionStrong plain lineHeight="compact" numberOfLines={2}>
                    {title}
                  </CoreText.DescriptionStrong>
                </PressableCardTitle>
              ) : null}
              <CoreText.DescriptionLight plain converters={converters} lineHeight="compact" numberOfLines={title ? 4 : 6} color="text2">
                {text.replace(BoldAsteriskTextConverter.regex, (marked) => marked.replaceAll('*', '')).replace(/\s*\n\s*/g, ' ')}
              </CoreText.DescriptionLight>
            </>
          )}
        </CoreView>
        <CompactSocialPostMedia post={post} sourceUI={sourceUI} marginLeft={12} />
      </CoreView>
      <Cashtags post={post} />
    </PressableCard>
  );
});

/**
 * The row is drawn with its height even when the post has no cashtags, since the item's height
 * counts on it.
 */
function Cashtags({ post }: { post: FeedMessage }) {
  // Those that don't get drawn are summed up as a number: a restCount of 2 appears as +2, and 0 as
  // nothing. Each cashtag is also its React key, so the list must not hold the same one twice.
  const { cashtagsToRender, restCount } = usePostCashtags(post);
  return (
    <CoreRow gap={12} marginTop={8} height={useHeightWithText(18, CASHTAG_LINE)}>
      {cashtagsToRender.map((cashtag) => (
        <Cashtag key={cashtag} cashtag={cashtag} />
      ))}
      {restCount > 0 && <CoreText.Caption plain lineHeight="compact">{`+${restCount}`}</CoreText.Caption>}
    </CoreRow>
  );
}

function Cashtag({ cashtag }: { cashtag: string }) {
  // Without a ticker for the cashtag the text stands alone. Long names shrink and are cut to one
  // line, so that several can share the row.
  const ticker = useTickerForCashtag(cashtag);
  return (
    <CoreRow gap={4} flexShrink={1}>
      {ticker && <InstrumentAvatar ticker={ticker} size={16} />}
      <CoreText.Caption plain lineHeight="compact" numberOfLines={1} flexShrink={1}>
        {cashtag}
      </CoreText.Caption>
    </CoreRow>
  );
}

/**
 * Repeats the blocks of the item, 32, 130 and 18 high with the same margins and padding, which
 * fills 238. It has no text, so it takes ItemHeight as it is, without the text-size hook. The
 * optional separator matches the one of the 'row' variant.
 */
const CompactSocialPostSkeleton = ({ withTopSeparator }: { withTopSeparator?: boolean }) => (
  <Skeleton.Container height={ItemHeight} padding={CompactSocialPostPadding}>
    {withTopSeparator && <HorizontalSeparator position="absolute" top={0} left={CompactSocialPostPadding} right={0} />}
    <Skeleton.Row gap={10}>
      <Skeleton.Skull diameter={32} />
      <Skeleton.Col gap={4}>
        <Skeleton.Wurst width={100} height={14} />
        <Skeleton.Wurst width={60} height={10} />
      </Skeleton.Col>
    </Skeleton.Row>
    <Skeleton.Row marginTop={10} alignItems="flex-start">
      <Skeleton.Col flex={1} gap={9} paddingTop={4}>
        <Skeleton.Wurst width="85%" height={14} />
        <Skeleton.Wurst width="95%" height={11} />
        <Skeleton.Wurst width="90%" height={11} />
        <Skeleton.Wurst width="55%" height={11} />
      </Skeleton.Col>
      <Skeleton.Bone {...CompactMediaSize} borderRadius={15} marginLeft={12} />
    </Skeleton.Row>
    <Skeleton.Row marginTop={8} height={18} gap={12}>
      <Skeleton.Wurst width={50} height={11} />
      <Skeleton.Wurst width={50} height={11} />
    </Skeleton.Row>
  </Skeleton.Container>
);

/**
 * ItemHeight is the height before the customer's text size is applied; a list that needs the real
 * height of an item takes it from useCompactSocialPostHeight.
 */
export const CompactSocialPost = { Item: CompactSocialPostItem, ItemHeight, Skeleton: CompactSocialPostSkeleton };
