/*
 * Loads the pies that a profile shares into a group of the store and draws them as a list that
 * grows at its end. The loads started here go through one function, whose flag tells a fresh
 * start, true, from the next page, false. The outcome comes back through the store as ids,
 * hasMore, fetchFailed and a loader, and from these the page chooses between tiles, skeleton,
 * retry and empty text. On the customer's own profile, changes to their pies start a fresh load
 * too.
 */
import { useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPiesLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { CoreView } from '@/core/ui/CoreView';
import { ReadyMadeSmallImage } from '@/core/ui/images/investingImages';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback } from '@/core/util/hooks';
import { useDeletePie, usePersonalisePie, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { CollapsibleList } from '../collapsible-tabs/CollapsibleList';
import { useOwnSocialProfileId } from '../ownSocialProfile';
import { SocialPieTileSkeleton } from '../shared-pie/socialPieSkeletons';
import { SocialPieTile } from '../shared-pie/SocialPieTile';
import { sharedPieScreen } from '../sharedPieScreen';
import { useSocialPie } from '../socialPies';
import { type WithSocialPies, EmptySocialPiesGroup, getProfilePiesGroupId, socialPiesSlice } from '../socialPiesSlice';
import type { CollapsiblePageBindings } from '../TavoCollapsibleTabView';
import { LibraryListEmptyComponent } from './LibraryListEmptyComponent';
import { useHasSettled } from './useHasSettled';

const { fetchProfilePies } = socialPiesSlice.actions.group;
const { selectEntities, selectGroupProp } = socialPiesSlice.selectors;
const MARGIN = 20;

type Props = CollapsiblePageBindings & { profileId: string; profileUsername: string; onRefresh: () => void };

/** The pies that somebody shares. */
export function ProfilePiesList({ profileId, profileUsername: username, onRefresh, ...bindings }: Props) {
  const translate = useTranslate();
  const groupId = getProfilePiesGroupId(profileId);
  // Comes ahead of the effect that fetches, so that the group is set up before pies are loaded
  // into it.
  useGroup(socialPiesSlice, groupId, EmptySocialPiesGroup);
  // The selector makes a new array each time, so the ids are compared as text: 7 and 9 give "7,9"
  // twice, and nothing renders. A change within a pie reaches its row through useSocialPie
  // instead.
  const ids = useReduxState(
    ({ socialPies }: WithSocialPies) => selectEntities(socialPies, groupId)?.map(({ id }) => id) ?? [],
    (one, other) => one.join() === other.join(),
  );
  const hasMore = useReduxState(({ socialPies }: WithSocialPies) => selectGroupProp(socialPies, groupId, 'hasMore'));
  const hasFailed = useReduxState(({ socialPies }: WithSocialPies) => selectGroupProp(socialPies, groupId, 'fetchFailed'));
  const isLoading = useReduxState(selectIsLoading(getFetchSocialPiesLoader(groupId)));
  const { hasSettled, isRefreshing, noteRefresh } = useHasSettled(isLoading);
  // Keeps its identity between renders, yet runs with the latest group and profile, so the effects
  // and listeners below can hold on to it.
  const fetch = useEventCallback((refresh: boolean) => dispatch(fetchProfilePies(groupId, { profileId, isRefreshing: refresh })));
  // Since fetch stays the same, it is groupId that makes this run again for another profile.
  // Without void, React would take the returned value for a cleanup.
  useEffect(() => void fetch(true), [fetch, groupId]);
  // Repeats by itself just while the page is empty and nothing is loading. With pies on the
  // screen, a failure waits for the retry in the footer.
  useFetchAgain(!!hasFailed && !isLoading && ids.length === 0, () => fetch(true));
  const isOwn = useOwnSocialProfileId() === profileId;
  useEffect(() => {
    // The page stays open in its tab while the customer changes their pies in another.
    const removers = isOwn
      ? [useDeletePie, usePersonalisePie, useUpdatePieSlices].map((write) => write.onDidExecute(() => fetch(true)))
      : [];
    // Without this, listeners would pile up whenever the effect runs again, and one change would
    // start several loads, even after the page is closed.
    return () => removers.forEach((remove) => remove());
  }, [isOwn, fetch]);

  const renderState = () => {
    // Failure is asked about before loading: the retry can then stay in place and show its own
    // progress, where the skeleton would otherwise push it aside.
    if (hasFailed) return <Retry flex="unset" marginTop={50} isLoading={isLoading} onRetry={() => fetch(true)} />;
    // An empty list proves nothing until a load has ended, so the words that there are no pies
    // wait for that.
    if (!hasSettled) {
      return (
        <CoreView paddingTop={15}>
          <SocialPieTileSkeleton />
        </CoreView>
      );
    }
    const text = translate(isOwn ? 'social.profiles.pies.empty.own' : 'social.profiles.pies.empty', { username });
    return <LibraryListEmptyComponent ImageComponent={ReadyMadeSmallImage} text={text} />;
  };
  // The retry repeats the kind of load that makes sense. If hasMore is true, it calls fetch(false)
  // and goes on with the next page; if not, there is no next page to ask for, and fetch(true)
  // begins again.
  const renderFooter = () =>
    hasFailed ? (
      <Retry flex="unset" paddingVertical={20} isLoading={isLoading} onRetry={() => fetch(!hasMore)} />
    ) : (
      isLoading && hasSettled && <Loader flex="unset" paddingVertical={20} />
    );
  // The footer is absent without rows, where the empty state speaks, and during a pull to refresh,
  // which has its own sign at the top.
  return (
    <CollapsibleList
      {...bindings}
      ids={ids}
      Item={PieRow}
      renderEmptyState={renderState}
      footer={ids.length > 0 && !isRefreshing && renderFooter()}
      isRefreshing={isRefreshing}
      onRefresh={() => {
        onRefresh();
        // Noted before the load begins, so that the loading that follows is taken for a refresh.
        noteRefresh();
        fetch(true);
      }}
      onEndReached={() => {
        // The end can be reached repeatedly during one load, and again after a failure; these
        // checks keep that from asking for the same page several times.
        if (hasMore && !isLoading && !hasFailed) fetch(false);
      }}
      testID="profile-pies"
    />
  );
}

function PieRow({ id }: { id: string }) {
  const pie = useSocialPie(id);
  const { width } = useContainerDimensions();
  // The list holds ids and the row looks up its pie, so a pie no longer in the store leaves an
  // empty row instead of an error.
  if (!pie) return null;
  const open = () => void sharedPieScreen.open({ pieId: id, shouldGoToComments: false, source: 'public-profile' });
  // The tile needs its width as a number, so the padding on both sides is taken off: a container
  // of 390 leaves 390 - 2 * 20 = 350.
  return (
    <CoreView paddingTop={15} paddingHorizontal={MARGIN}>
      <SocialPieTile pie={pie} width={width - 2 * MARGIN} onPress={open} sourceUI="public-profile" />
    </CoreView>
  );
}
