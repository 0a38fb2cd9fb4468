/*
 * Shows one list of shared pies in a tabbed library, together with its loading, failed and empty
 * states. The route's key names a group in the store: the list registers that group, asks for pies
 * when it has none, and reads pies, failure and loading back through selectors. Which fetch is
 * dispatched depends on whether the group is the saved one. The mode and the press handler come
 * from a context instead of the scene's props. In the full mode a tile also carries buttons that
 * save or unsave its pie through the same slice.
 */
import { createContext, useContext, useEffect, useState } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPiesLoader, getSaveSocialPieLoader, getUnsaveSocialPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { SocialPie } from '@/core/schemas/socialPies';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { ReadyMadeSmallImage } from '@/core/ui/images/investingImages';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import type { TabViewSceneProps } from '@/core/ui/tabView/TabView';
import type { TabBarRoute } from '@/core/ui/tabView/TavoTabBar';
import { range } from '@/core/util/collections';
import { EmptyArray } from '@/core/util/empty';
import { useEventCallback, useValueDidUpdate } from '@/core/util/hooks';
import { Plug } from '@/features/promotions/Plug';
import { openSocialPieMenu } from '../shared-pie/openSocialPieMenu';
import { SocialPieTileRestrictedSkeleton, SocialPieTileSkeleton } from '../shared-pie/socialPieSkeletons';
import { SocialPieTile } from '../shared-pie/SocialPieTile';
import { EmptySocialPiesGroup, LIBRARY_GROUP_NAME, socialPiesSlice } from '../socialPiesSlice';
import type { SocialPieLibraryMode } from './TabBar';

/** Its key is the group that holds the list. */
export const LibraryContext = createContext<{ mode: SocialPieLibraryMode; onPiePress: (pie: SocialPie) => void }>({
  mode: 'restricted',
  // Outside a provider a press does nothing and tiles are drawn as restricted ones.
  onPiePress: () => {},
});

/**
 * Taken from the selector's own parameter, so it follows the slice when the shape of its state
 * changes.
 */
type State = { socialPies: Parameters<typeof socialPiesSlice.selectors.selectEntities>[0] };
const { entity, group } = socialPiesSlice.actions;
const { selectEntities, selectGroupProp } = socialPiesSlice.selectors;

/**
 * One shared array, so a group without pies yields the same reference on each render.
 */
const noPies: readonly SocialPie[] = EmptyArray;
/**
 * Also read outside the style: a tile's width is the scene's less both side paddings (390 - 2 * 20
 * = 350), and the offers above the tiles keep `gap` below them.
 */
const list = { paddingHorizontal: 20, paddingTop: 10, paddingBottom: 20, gap: 15 } as const;

/**
 * The plug brings the space below it itself; the list sets the header's own bottom margin to 0 so
 * that it isn't added twice.
 */
const Offers = () => <Plug id="social-pies-tab" marginBottom={list.gap} />;

/** One of the library's lists. */
export function PiesList({ route: { key: groupId }, layout: { width } }: TabViewSceneProps<TabBarRoute>) {
  const translate = useTranslate();
  const { mode, onPiePress } = useContext(LibraryContext);
  useGroup(socialPiesSlice, groupId, EmptySocialPiesGroup);
  // The selector may give undefined; the fallback lets the length checks below go without a null
  // test.
  const pies = useReduxState(({ socialPies }: State) => selectEntities(socialPies, groupId)) ?? noPies;
  const hasMore = useReduxState(({ socialPies }: State) => selectGroupProp(socialPies, groupId, 'hasMore'));
  const hasFailed = useReduxState(({ socialPies }: State) => selectGroupProp(socialPies, groupId, 'fetchFailed'));
  const isLoading = useReduxState(selectIsLoading(getFetchSocialPiesLoader(groupId)));
  // The fetch starts in an effect, so on the first render nothing is loading yet. Without this
  // flag an empty group would show its "empty" text for a moment. The order is: not loading and
  // not settled (skeleton), loading (skeleton), loaded (settled, and the text may appear).
  const [hasSettled, setHasSettled] = useState(false);
  useValueDidUpdate(isLoading, (isStillLoading) => isStillLoading || setHasSettled(true));
  const isSaved = groupId === LIBRARY_GROUP_NAME;
  // Only the top pies take a refresh flag, which is why the saved list is given no pull-to-refresh
  // below.
  const fetch = useEventCallback((isRefreshing: boolean) => {
    dispatch(isSaved ? group.fetchSavedPies(groupId) : group.fetchTopPies(groupId, { isRefreshing }));
  });
  // A group that already holds pies isn't asked for again when its tab is mounted anew.
  const fetchFirst = useEventCallback(() => {
    if (pies.length === 0) fetch(false);
  });
  useEffect(fetchFirst, [fetchFirst]);
  // Covers only a failed first load that isn't being repeated already. Once there are pies, a
  // failure is left to the Retry in the footer.
  useFetchAgain(!!hasFailed && !isLoading && pies.length === 0, fetchFirst);

  if (pies.length === 0) {
    // Tested before loading: while the failure is still noted during another attempt, Retry stays
    // in place and shows the progress, instead of giving way to the skeleton.
    if (hasFailed) return <Retry onRetry={() => fetch(false)} isLoading={isLoading} />;
    if (isLoading || !hasSettled) return <PiesListSkeleton mode={mode} />;
    return (
      <PresentationView
        ImageComponent={ReadyMadeSmallImage}
        subtitle={translate(isSaved ? 'social.pie-library.saved.empty' : 'social.pie-library.empty')}
      />
    );
  }
  return (
    <CoreFlatList
      data={pies}
      ListHeaderComponent={mode === 'full' ? Offers : undefined}
      ListHeaderComponentStyle={{ marginBottom: 0 }}
      keyExtractor={({ id }) => id}
      contentContainerStyle={list}
      renderItem={({ item }) => (
        <SocialPieTile
          pie={item}
          width={width - 2 * list.paddingHorizontal}
          onPress={onPiePress}
          sourceUI="social-pies-library"
          isRestricted={mode === 'restricted'}
        >
          {mode === 'full' && <TileActions pie={item} />}
        </SocialPieTile>
      )}
      onRefresh={isSaved ? undefined : () => fetch(true)}
      refreshing={isSaved ? undefined : isLoading}
      onEndReached={() => hasMore && !isLoading && !hasFailed && fetch(false)}
      ListFooterComponent={
        hasFailed && hasMore ? <Retry flex="unset" paddingVertical={20} isLoading={isLoading} onRetry={() => fetch(false)} /> : null
      }
    />
  );
}

/**
 * `savedAt` decides both the label and the action, so the two agree. Either loader makes the
 * button busy, and both are keyed by the pie's id, so other tiles are unaffected.
 */
function TileActions({ pie }: { pie: SocialPie }) {
  const translate = useTranslate();
  const isSaving = useReduxState(selectIsLoading(getSaveSocialPieLoader(pie.id)));
  const isUnsaving = useReduxState(selectIsLoading(getUnsaveSocialPieLoader(pie.id)));
  return (
    <CoreView marginTop={15}>
      <HorizontalSeparator />
      <CoreRow justifyContent="space-between" marginTop={10}>
        <CoreButton.SecondaryTiny
          hug
          text={translate(pie.savedAt ? 'social.pie.unsave' : 'social.pie.save')}
          loading={isSaving || isUnsaving}
          onPress={() => void dispatch((pie.savedAt ? entity.unsave : entity.save)(pie.id))}
        />
        <CoreButton.Icon icon="more" iconSize={20} aria-label={translate('Accessibility.more')} onPress={() => openSocialPieMenu(pie)} />
      </CoreRow>
    </CoreView>
  );
}

/**
 * Top padding and gap repeat the values of `list`, so that tiles appear where their placeholders
 * stood; change them together.
 */
export const PiesListSkeleton = ({ mode }: { mode: SocialPieLibraryMode }) => (
  <CoreView flex={1} overflow="hidden" paddingTop={10} gap={15} testID="social-pies-skeleton">
    {range(0, 4).map((index) =>
      mode === 'restricted' ? <SocialPieTileRestrictedSkeleton key={index} marginHorizontal={20} /> : <SocialPieTileSkeleton key={index} />,
    )}
  </CoreView>
);
