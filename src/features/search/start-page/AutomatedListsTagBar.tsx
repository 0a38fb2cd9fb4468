/*
 * Turns the ids of a group's lists into a bar of tags, and draws the placeholder for such a bar.
 * Titles and icons are looked up in the store by id, so a tag appears as soon as its list is
 * there. Whether `activeListId` is given decides the form: with it, one scrolling row that marks
 * the active tag; without it, outlined tags in up to three rows. Either way a tap reports the
 * numeric id, and what happens then is up to the parent.
 */
import { useMemo } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useSignColor } from '@/core/ui/Avatar';
import { CoreText, withCompact } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { type TagItem, TagsHorizontalList } from '@/core/ui/TagsHorizontalList';
import { useColors } from '@/core/ui/theme';
import { range } from '@/core/util/collections';
import { getAutomatedListTitle } from '../automatedLists';
import { MultiRowTagsHorizontalList } from './MultiRowTagsHorizontalList';
import type { AutomatedListsRoot } from './searchScreenListsSlice';

export const AutomatedTagBarSkeletonHeight = 40;
const AutomatedTagBarSkeletonWidth = 180;

/**
 * Draws enough pills to reach the right edge. A container of 400 gives 400 / 180 = 2.2, rounded up
 * to 3; the gaps aren't counted, so the last one runs over and is cut off by `overflow`. Without
 * `flexShrink={0}` the pills would be squeezed to fit instead.
 */
export function AutomatedTagBarSkeleton({ marginBottom }: { marginBottom?: number }) {
  const { width } = useContainerDimensions();
  return (
    <Skeleton.Row gap={10} overflow="hidden" marginBottom={marginBottom}>
      {range(0, Math.ceil(width / AutomatedTagBarSkeletonWidth)).map((index) => (
        <CoreView key={index} flexShrink={0}>
          <Skeleton.Wurst width={AutomatedTagBarSkeletonWidth} height={AutomatedTagBarSkeletonHeight} />
        </CoreView>
      ))}
    </Skeleton.Row>
  );
}

/**
 * Made once, outside the components: wrapping during a render would give React a new component
 * type each time.
 */
const TagText = withCompact(CoreText.DescriptionStrong);

/**
 * Hidden from screen readers, which would otherwise read the sign out before the title beside it.
 */
const Sign = ({ icon }: { icon: string }) => (
  <TagText plain color={useSignColor(icon)} aria-hidden>
    {icon}
  </TagText>
);

type Props = {
  /** Those that aren't there yet are left out. */
  automatedListsIds: readonly number[];
  /** Without one they take several rows. */
  activeListId?: number;
  /**
   * Gets the id as a number again, although tags carry it as a string.
   */
  onListTagPress: (listId: number) => void;
  testID?: string;
};

/** Lets the customer choose one of a group's lists. */
export function AutomatedListsTagBar({ automatedListsIds, activeListId, onListTagPress, testID }: Props) {
  const translate = useTranslate();
  const { text1, text2, altBackground, transparent } = useColors();
  // Takes the whole map and not single lists, so a list that arrives later brings its tag with it.
  const listsById = useReduxState((state: AutomatedListsRoot) => state.automatedLists.automatedListsById);
  // Compares with `undefined`, so an id of 0 would still count as active. It drives the colours
  // and outline of the tags as well as the choice of the bar.
  const hasActive = activeListId !== undefined;
  const tags = useMemo(
    () =>
      automatedListsIds.flatMap((id): TagItem[] => {
        // Ids 3, 5, 8 with 5 not loaded give tags for 3 and 8: the empty array vanishes in
        // `flatMap`, and the order of the ids is kept.
        const list = listsById[id];
        if (!list) return [];
        const { icon } = list.metadata;
        return [
          {
            id: String(id),
            props: {
              text: getAutomatedListTitle(list, translate),
              TextComponent: TagText,
              stroke: !hasActive,
              backgroundColor: transparent,
              textColor: hasActive ? text2 : text1,
              selectedTextColor: text1,
              selectedBackgroundColor: altBackground,
              LeftContentComponent: icon ? () => <Sign icon={icon} /> : undefined,
            },
          },
        ];
      }),
    [automatedListsIds, listsById, translate, hasActive, text1, text2, altBackground, transparent],
  );
  // Undoes the `String(id)` above; `selectedTagId` is made the same way, so that it matches the
  // tag's id.
  const onTagPress = ({ id }: TagItem) => onListTagPress(Number(id));
  return hasActive ? (
    <TagsHorizontalList
      tags={tags}
      selectedTagId={String(activeListId)}
      scrollToSelectedTag
      onTagPress={onTagPress}
      marginBetweenTags={10}
      testID={testID}
    />
  ) : (
    <MultiRowTagsHorizontalList tags={tags} onTagPress={onTagPress} marginBetweenTags={10} maxNumberOfRows={3} />
  );
}
