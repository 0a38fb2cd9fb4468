/*
 * Draws the title area of an automated list in two looks: one on the brand colour with a
 * description, one for wide windows with a follow button and a separator. The base components take
 * plain texts and read no list; the variants of InstrumentListHeader find the list by id and pass
 * its texts on. Until it is found, a skeleton of similar measures takes its place.
 */
import type { ReactNode } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { getAutomatedListDescription, getAutomatedListTitle } from '../automatedLists';
import { InstrumentListFollowButton } from '../pin-list/InstrumentListFollowButton';
import { type AutomatedListsRoot, getAutomatedInstrumentList } from '../start-page/searchScreenListsSlice';
import { EmojiContent, EmojiContentSize } from './EmojiContent';

/**
 * The box props come after the default paddings and replace them. A key passed as undefined
 * replaces its default too, so leave out what should stay.
 */
type BaseProps = Pick<CoreViewProps, 'opacity' | 'paddingTop' | 'paddingBottom' | 'paddingLeft' | 'paddingRight' | 'testID'> & {
  title: string;
  emoji: string | undefined;
  onLayout?: (event: LayoutChangeEvent) => void;
  isLoading?: boolean;
};

/**
 * Has room for the emoji's 60. Content and skeletons share it, so that the swap between them does
 * not move what lies below, unless the texts need more.
 */
const MIN_HEIGHT = 65;
const paddings = {
  paddingTop: DefaultScrollViewPadding,
  paddingBottom: DefaultScrollViewPadding,
  paddingLeft: DefaultScrollViewPadding,
  paddingRight: DefaultScrollViewPadding,
};

/** White on the brand's colour. */
export function InstrumentsListHeaderBase({ title, description, emoji, isLoading = false, ...box }: BaseProps & { description?: string }) {
  return (
    <CoreView {...paddings} {...box} backgroundColor="brandBackground">
      <CoreAnimations.FadeInOut condition={!isLoading} FalseComponent={HeaderSkeleton} minHeight={MIN_HEIGHT}>
        <CoreRow gap={16} minHeight={MIN_HEIGHT}>
          <CoreView flex={1} gap={5}>
            <CoreText.Heading plain role="heading" lineHeight="compact" color="white" testID="automated-list-header-title">
              {title}
            </CoreText.Heading>
            {description && (
              <CoreText.DescriptionLight lineHeight="compact" color="white" linkColor="white">
                {description}
              </CoreText.DescriptionLight>
            )}
          </CoreView>
          <EmojiContent emoji={emoji} />
        </CoreRow>
      </CoreAnimations.FadeInOut>
    </CoreView>
  );
}

/**
 * The bones stand for title and description. The radius of 20 repeats that of the large emoji size
 * and has to change with it.
 */
function HeaderSkeleton() {
  return (
    <Skeleton.Container color="overlayStroke">
      <Skeleton.Row height={MIN_HEIGHT} justifyContent="space-between">
        <Skeleton.Col>
          <Skeleton.Bone width={200} height={30} marginBottom={10} />
          <Skeleton.Bone width={100} height={15} />
        </Skeleton.Col>
        <Skeleton.Skull diameter={EmojiContentSize} borderRadius={20} />
      </Skeleton.Row>
    </Skeleton.Container>
  );
}

/** For a wide window, whose header has the search. */
export function InstrumentsListTransparentHeaderBase({
  title,
  emoji,
  right,
  isLoading = false,
  ...box
}: BaseProps & { right?: ReactNode }) {
  // Opacity and paddings reach the inner view alone, so background and separator stay when the
  // title fades, and a height measured by onLayout leaves the separator out.
  return (
    <CoreView backgroundColor="mainBackground">
      <CoreView {...paddings} {...box}>
        <CoreAnimations.FadeInOut condition={!isLoading} FalseComponent={TransparentHeaderSkeleton} minHeight={MIN_HEIGHT}>
          <CoreRow gap={20} minHeight={MIN_HEIGHT}>
            <CoreText.Heading
              plain
              role="heading"
              flex={1}
              lineHeight="compact"
              numberOfLines={1}
              adjustsFontSizeToFit
              testID="automated-list-header-title"
            >
              {title}
            </CoreText.Heading>
            {right}
            <EmojiContent emoji={emoji} />
          </CoreRow>
        </CoreAnimations.FadeInOut>
      </CoreView>
      <HorizontalSeparator height={1} marginHorizontal={DefaultScrollViewPadding} />
    </CoreView>
  );
}

/**
 * The bone of 101 by 40 keeps the place of the content on the right, and its margin of 20 matches
 * the row's gap.
 */
const TransparentHeaderSkeleton = () => (
  <Skeleton.Row height={MIN_HEIGHT}>
    <Skeleton.Bone width={200} height={30} />
    <CoreView flex={1} />
    <Skeleton.Bone width={101} height={40} marginRight={20} />
    <Skeleton.Skull diameter={EmojiContentSize} borderRadius={20} />
  </Skeleton.Row>
);

type HeaderProps = Pick<BaseProps, 'opacity' | 'onLayout' | 'paddingTop' | 'isLoading'> & { listId: number | undefined };

/**
 * Without a list the title is empty and isLoading is true, so that the skeleton covers the gap.
 */
function useList(listId: number | undefined) {
  const translate = useTranslate();
  const list = useReduxState((state: AutomatedListsRoot) => getAutomatedInstrumentList(state, listId));
  return {
    title: list ? getAutomatedListTitle(list, translate) : '',
    description: list && getAutomatedListDescription(list, translate),
    emoji: list?.metadata.icon,
    isLoading: !list,
  };
}

/**
 * Props come after the list's values, so an isLoading from the caller wins: with false, a missing
 * list would show an empty title instead of the skeleton.
 */
const DefaultHeader = ({ listId, ...props }: HeaderProps) => (
  <InstrumentsListHeaderBase {...useList(listId)} {...props} testID="automated-list-header" />
);

/** What a list is called, and what it is about. */
export const InstrumentListHeader = {
  Default: DefaultHeader,
  /** Keeps the room of the other. */
  Invisible: (props: HeaderProps) => <DefaultHeader {...props} opacity={0} />,
  // The follow button lies within the fading part, so it gives way to the skeleton along with the
  // title. This look has no place for the description.
  Transparent({ listId, ...props }: HeaderProps) {
    const { title, emoji, isLoading } = useList(listId);
    return (
      <InstrumentsListTransparentHeaderBase
        title={title}
        emoji={emoji}
        right={<InstrumentListFollowButton listId={listId} />}
        isLoading={isLoading}
        {...props}
        testID="automated-list-header"
      />
    );
  },
};
