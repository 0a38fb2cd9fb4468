/*
 * Shows one kind of community as a sideways scrolling strip under a header that opens the full
 * list. The type picks the request body, the title and the test ID. What comes back is cut into
 * columns of two, so five communities make columns of 2, 2 and 1. Tiles get just an id and read
 * the community themselves, so a change to it reaches them without this list.
 */
import { type Ref, useImperativeHandle } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { Community } from '@/core/schemas/socialCommunities';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { Retry } from '@/core/ui/Retry';
import { Skeleton } from '@/core/ui/Skeleton';
import { CommunitiesSectionEndpointPayloadByType, type CommunitiesSectionType, useGetCommunities } from '../communityMemberships';
import { communitiesListScreen } from './communitiesListScreen';
import { CommunityTile, CommunityTileHeight } from './CommunityTile';

/**
 * The promise is the one from the list's own refresh, so a parent that pulls several sections can
 * wait for them all.
 */
export type CommunitiesListSectionHandle = { refresh: () => Promise<void> };

type Props = { ref?: Ref<CommunitiesListSectionHandle>; type: CommunitiesSectionType; sourceUI: string };

/** Narrower than a phone, so that the next column shows. */
const COLUMN_WIDTH = 290;
/**
 * Shared with the skeleton, so its bones start where the columns will: the first at 20, the second
 * at 20 + 290 + 20 = 330.
 */
const GAP = 20;

/**
 * titles[type] compiles while each section type has a key here, so a new type needs a title too.
 */
const titles = {
  all: 'social.communities.section.all',
  trending: 'social.communities.section.trending',
  popular: 'social.communities.section.popular',
  new: 'social.communities.section.new',
  my: 'social.communities.section.my',
} as const;

/** In columns of two, each known by its first. */
export const getCommunityColumns = (communities: readonly Community[]): Community[][] =>
  communities.flatMap((_, index) => (index % 2 === 0 ? [communities.slice(index, index + 2)] : []));

/** Some communities of one kind, and the way to all of them. Without any it takes no room. */
export function CommunitiesListSection({ ref, type, sourceUI }: Props) {
  const translate = useTranslate();
  const { data, error, isLoadingFirstPage, refresh } = useGetCommunities({ body: CommunitiesSectionEndpointPayloadByType[type] });
  const openAll = communitiesListScreen.useOpen({ type, autoFocusSearch: false });
  // The handle is made anew when refresh changes, so a parent doesn't hold on to an old one.
  useImperativeHandle(ref, () => ({ refresh }), [refresh]);
  // Undefined is not empty: while loading or after an error the header stays, above the skeleton
  // or the retry. Data is looked at before the error, so a list in hand stays in view if a later
  // request fails.
  if (data?.length === 0) return null;
  return (
    <CoreView paddingBottom={15} testID={`communities-section-${type}`}>
      <GroupHeader title={translate(titles[type])} rightText={translate('social.communities.see-all')} onRightAreaPress={openAll} />
      {data ? (
        <CoreScrollView horizontal contentContainerStyle={{ gap: GAP, paddingHorizontal: 20 }}>
          {getCommunityColumns(data).map((column) => (
            <CoreView key={column[0]?.id} width={COLUMN_WIDTH}>
              {column.map(({ id }) => (
                <CommunityTile key={id} communityId={id} sourceUI={sourceUI} />
              ))}
            </CoreView>
          ))}
        </CoreScrollView>
      ) : error ? (
        <Retry flex="unset" height={2 * CommunityTileHeight} onRetry={refresh} isLoading={isLoadingFirstPage} />
      ) : (
        <CommunitiesListSectionSkeleton itemWidth={COLUMN_WIDTH} itemHeight={40} />
      )}
    </CoreView>
  );
}

/**
 * Two rows of two bones, as tall together as the retry: 2 × 60 = 120. A row is 290 + 20 + 290 =
 * 600 wide, and what doesn't fit is cut off.
 */
export const CommunitiesListSectionSkeleton = ({ itemWidth, itemHeight }: { itemWidth: number; itemHeight: number }) => (
  <Skeleton.Container paddingLeft={20} overflow="hidden">
    {[0, 1].map((row) => (
      <Skeleton.Row key={row} gap={GAP} height={CommunityTileHeight}>
        <Skeleton.Bone width={itemWidth} height={itemHeight} />
        <Skeleton.Bone width={itemWidth} height={itemHeight} />
      </Skeleton.Row>
    ))}
  </Skeleton.Container>
);
