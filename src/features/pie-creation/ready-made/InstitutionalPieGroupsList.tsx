/*
 * Lists the ready-made pies of one label as tiles, under a header if one is given. Until the
 * groups are there, `Missing` takes the place of the whole list, header included, with skeletons
 * as its placeholder. One group may be marked as suggested, and a press on any tile hands its
 * group to the caller. The skeleton list is exported too and sizes itself by the container.
 */
import { type ComponentType, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { EmptyState } from '@/core/ui/components/EmptyState';
import { Missing } from '@/core/ui/components/Missing';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { WebScrollBar } from '@/core/ui/WebScrollBar';
import { range } from '@/core/util/collections';
import { getShouldShowDefaultPieOption } from '@/features/instruments/pieEligibility';
import type { InstitutionalPieGroup } from '@/features/pies/pieSchemas';
import { useHandleScrollToTop } from '../choose-pie-type/useHandleScrollToTop';
import { findSuggestedGroup, useGetInstitutionalPieGroups } from '../institutionalPieGroups';
import {
  type InstitutionalPieButtonMode,
  InstitutionalPieGroupsTileSkeleton,
  InstitutionalPieGroupsTileSkeletonHighlightHeight,
  InstitutionalPieGroupTile,
  getInstitutionalPieGroupsTileSkeletonHeight,
} from './InstitutionalPieGroupTile';

/**
 * `HeaderComponent` is a component and not an element. It should keep its identity between
 * renders, or React will mount it afresh each time.
 */
type Props = { labelId: number; HeaderComponent?: ComponentType; onPieGroupPress: (group: InstitutionalPieGroup) => void };

/** The ready-made pies of one label. */
export function InstitutionalPieGroupsList({ labelId, HeaderComponent, onPieGroupPress }: Props) {
  const groups = useGetInstitutionalPieGroups({ query: { labelId } });
  const scrollView = useRef<ScrollViewInstance>(null);
  // Called before the early return below, as hooks must run on every render; the ref is still null
  // while the placeholder is shown.
  useHandleScrollToTop('choose-pie-type-list-institutional', scrollView);
  const insets = useContainerSafeAreaInsets();
  // Depends on the data alone, so a list that is already there stays on screen whatever else the
  // query reports. An empty list counts as data and leads to `EmptyState`.
  if (!groups.data) return <Missing of={[groups]} Placeholder={Placeholder} />;
  const { pieGroups } = groups.data;
  // The tiles compare with this by reference, so it has to be the very object from `pieGroups`; an
  // equal copy would highlight nothing.
  const suggested = findSuggestedGroup(pieGroups);
  return (
    <CoreScrollView ref={scrollView} contentContainerStyle={{ flexGrow: 1, paddingTop: 15, paddingBottom: getFooterBottomOffset(insets) }}>
      {HeaderComponent && (
        <CoreView marginBottom={15}>
          <HeaderComponent />
        </CoreView>
      )}
      {pieGroups.length === 0 && <EmptyState />}
      {pieGroups.map((group, index) => (
        <InstitutionalPieGroupTile
          key={group.groupName}
          group={group}
          isSuggested={group === suggested}
          marginHorizontal={20}
          marginBottom={index < pieGroups.length - 1 ? 20 : 0}
          buttonMode="forward-arrow"
          onPress={onPieGroupPress}
        />
      ))}
      <WebScrollBar />
    </CoreScrollView>
  );
}

/**
 * Defined outside the list so that its identity is stable and the skeletons aren't mounted again
 * on every render.
 */
const Placeholder = () => <InstitutionalPieGroupsListSkeleton marginHorizontal={20} marginTop={15} itemsButtonMode="forward-arrow" />;

type SkeletonProps = { marginHorizontal: number; marginTop: number; itemsButtonMode: InstitutionalPieButtonMode };

/** As many as fill the container. */
export function InstitutionalPieGroupsListSkeleton({ itemsButtonMode, ...margins }: SkeletonProps) {
  const { height } = useContainerDimensions();
  // Asked before any group is known, so that the first skeleton already has the band when a
  // suggestion is to be expected.
  const hasDefault = getShouldShowDefaultPieOption();
  // The band takes 40 from the room for plain tiles. With arrow tiles of 255, a height of 800
  // leaves 760, and 760 / 255 is rounded up to 3; without the band 800 / 255 gives 4. The gaps of
  // 20 aren't counted, so there may be more than fits, and the container cuts that off.
  const room = height - (hasDefault ? InstitutionalPieGroupsTileSkeletonHighlightHeight : 0);
  return (
    <CoreView {...margins} flex={1} overflow="hidden">
      {range(0, Math.ceil(room / getInstitutionalPieGroupsTileSkeletonHeight(itemsButtonMode))).map((index) => (
        <InstitutionalPieGroupsTileSkeleton
          key={index}
          buttonMode={itemsButtonMode}
          isHighlighted={hasDefault && index === 0}
          marginBottom={20}
        />
      ))}
    </CoreView>
  );
}
