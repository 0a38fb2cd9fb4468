/*
 * Fetches a profile into the store and shows it as a collapsing header above tabs for posts, pies
 * and communities. The profile, its failure and its absence are read back from the store, and they
 * choose between the page, a retry and a notice that it is gone. A loader covers the page until a
 * load has ended with a profile and the header has been measured. Scrolling past the name moves it
 * into the title of the screen, and the tabs hand their pulls to refresh back here, so that the
 * header is renewed with them.
 */
import { useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { dispatch, getReduxState, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchProfileLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { delayUntilInteractionsFinished } from '@/core/layout/interactions';
import type { ScreenProps } from '@/core/layout/screenProps';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { PublicProfile } from '@/core/schemas/socialProfiles';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';
import { useEventCallback, useIsMounted, useValueDidUpdate } from '@/core/util/hooks';
import { getAccountTradingType } from '@/store/customer/customer';
import { Gone } from '../posts/Gone';
import type { SocialProfileContext, SocialProfileParams } from '../socialProfileScreen';
import { type CollapsiblePageBindings, type TavoCollapsibleTabViewHandle, TavoCollapsibleTabView } from '../TavoCollapsibleTabView';
import { SocialTermsGuard } from '../terms/SocialTermsGuard';
import { ProfileCommunitiesList } from './ProfileCommunitiesList';
import { ProfileHeader } from './ProfileHeader';
import { ProfilePiesList } from './ProfilePiesList';
import { ProfilePostsList } from './ProfilePostsList';
import { type ProfilesGroup, getSingleProfileGroupId, profilesSlice } from './profilesSlice';
import { useProfile, useSingleProfileProp } from './useProfile';

/**
 * Posts have to stay first: a company account keeps just the first route and has no tab bar to
 * reach another. The keys also go into the names of the logged events, so renaming one changes
 * these.
 */
const routes = [
  { key: 'feed', tabLocalizationKey: 'social.profiles.stats.posts' },
  { key: 'pies', tabLocalizationKey: 'social.pie-library' },
  { key: 'communities', tabLocalizationKey: 'social.communities' },
] as const;
type Tab = (typeof routes)[number]['key'];

/**
 * Kept outside the component, so the hook gets the same object in each render.
 */
const emptyGroup: ProfilesGroup = { type: 'singleProfile', fetchFailed: false };
/** By then the name in the header is gone. */
const NAME_HEIGHT = 150;

/** Somebody else's, opened from a list beside it, takes its place and begins afresh. */
export const ProfileScreenContent = (props: ScreenProps<SocialProfileParams, SocialProfileContext>) => (
  <Profile key={props.id} {...props} profileId={props.id} />
);

type Props = Pick<ScreenProps<SocialProfileParams, SocialProfileContext>, 'loggingProps' | 'useScreenContext'> & { profileId: string };

/** Somebody's own page in the community. */
export function Profile({ profileId, loggingProps, useScreenContext }: Props) {
  const [, setContext] = useScreenContext();
  // The name of whoever was there before.
  useEffect(() => setContext({ title: '' }), [setContext]);
  // The group carries fetchFailed and isGone, which are read below, so it has to exist for this
  // profile before the outcome of a load can be told.
  useGroup(profilesSlice, getSingleProfileGroupId(profileId), emptyGroup);
  const profile = useProfile(profileId);
  const hasFailed = useSingleProfileProp(profileId, 'fetchFailed');
  const isGone = useSingleProfileProp(profileId, 'isGone');
  const selectIsFetching = selectIsLoading(getFetchProfileLoader(profileId));
  const isLoading = useReduxState(selectIsFetching);
  // Asks the store at the moment of the call, not the value of the last render. When opening, a
  // pull and a timer come close together, the later ones find the loader set and send nothing.
  const fetch = useEventCallback(() => {
    if (!getReduxState(selectIsFetching)) dispatch(profilesSlice.actions.entity.fetch(profileId));
  });
  useEffect(() => fetch(), [fetch, profileId]);
  // Repeats by itself just while there is no page to show; a failed refresh of a profile already
  // visible isn't repeated.
  useFetchAgain(!!hasFailed && !isLoading && !profile, fetch);

  const log = (event: string, ownerId: string) =>
    AmplitudeLogger.logEvent(event, { ...describe(profile), profileOwnerId: ownerId, ...loggingProps });
  const [isFetched, setIsFetched] = useState(false);
  // Runs when loading starts or ends, and goes on just at an end that left a profile. A failed
  // load keeps isFetched false, so a later success is still logged, once, and later refreshes
  // aren't. The loader over the page depends on the same flag.
  useValueDidUpdate(isLoading, (isStillLoading) => {
    if (isStillLoading || !profile || isFetched) return;
    setIsFetched(true);
    log('public-profile-open', profile.id);
  });
  const [isHeaderMeasured, setIsHeaderMeasured] = useState(false);

  const [index, setIndex] = useState(0);
  // Here index is still the old value, even after setIndex, because state changes with the next
  // render. From 0 to 1 this logs public-profile-pies-open; choosing the open tab again logs
  // nothing.
  const changeTab = (next: number) => {
    setIndex(next);
    if (next !== index) log(`public-profile-${routes[next]!.key}-open`, profileId);
  };
  const tabs = useRef<TavoCollapsibleTabViewHandle>(null);
  // Read through the ref when the post arrives, as there are no tabs yet while the profile is
  // loading.
  useScrollToNewPost(profileId, () => tabs.current?.scrollToTabBar());

  // Asked before the failure, since trying again wouldn't bring back what is gone. Both cases need
  // the profile to be missing: one already loaded stays on the screen if a refresh fails.
  if (!profile && isGone) return <Gone />;
  if (!profile && hasFailed) return <Retry isLoading={isLoading} onRetry={fetch} />;
  // The tabs get plain values even in a render without a profile, though they aren't drawn then.
  const { username = '', isCompanyAccount = false } = profile ?? {};
  const renderTab = (tab: Tab, bindings: CollapsiblePageBindings) => {
    // The refresh passed on is that of the profile; the tabs reload their own contents themselves.
    const props = { ...bindings, profileId, profileUsername: username, onRefresh: fetch };
    if (tab === 'pies') return <ProfilePiesList {...props} />;
    return tab === 'communities' ? <ProfileCommunitiesList {...props} /> : <ProfilePostsList {...props} />;
  };
  // The tabs are drawn as soon as there is a profile, beneath the loader, because the header must
  // be laid out before its height can be reported. Waiting for the loader to go first would wait
  // forever. The name is part of extraData, so a changed username reaches the tabs as well.
  return (
    <CoreView flex={1} testID="profile-screen">
      {profile && (
        <TavoCollapsibleTabView
          ref={tabs}
          routes={isCompanyAccount ? routes.slice(0, 1) : routes}
          index={index}
          onIndexChange={changeTab}
          renderHeader={() => (
            <>
              <ProfileHeader profileId={profileId} />
              {isCompanyAccount && <ThickSeparator />}
            </>
          )}
          renderScene={({ route }, bindings) => renderTab(route.key, bindings)}
          onHeaderHeightMeasured={() => setIsHeaderMeasured(true)}
          noTabBar={isCompanyAccount}
          swipeEnabled={!isCompanyAccount}
          extraData={profileId + username}
          scrollThresholdValue={NAME_HEIGHT}
          onPassedScrollThresholdDown={() => setContext({ title: username })}
          onPassedScrollThresholdUp={() => setContext({ title: '' })}
          testID="profile-tabs"
        />
      )}
      <InitialLoader isShown={!isFetched || !isHeaderMeasured} />
      <SocialTermsGuard sourceUI="public-profile" />
    </CoreView>
  );
}

function ThickSeparator() {
  return <CoreView height={5} backgroundColor="altBackground" />;
}

/** Lies over the page, so that its header can be measured meanwhile. */
function InitialLoader({ isShown }: { isShown: boolean }) {
  // While fading out it still covers the page, so it stops taking presses as soon as it is no
  // longer meant to be shown.
  return (
    <CoreAnimations.FadeInOut condition={isShown} style={fillParent} pointerEvents={isShown ? 'auto' : 'none'}>
      <CoreView flex={1} backgroundColor="mainBackground">
        <Loader indicatorSize="large" />
      </CoreView>
    </CoreAnimations.FadeInOut>
  );
}

function useScrollToNewPost(profileId: string, scroll: () => void): void {
  const isMounted = useIsMounted();
  useArchListener(appArch, 'postSubmitted', async ({ domain }) => {
    // The event is heard throughout the app, so posts to communities and to other profiles are
    // passed over.
    if (domain.type !== 'profile' || domain.profileId !== profileId) return;
    // Lets running transitions end before scrolling. The page may be closed during the wait, which
    // is why it is asked about afterwards and not before.
    await delayUntilInteractionsFinished();
    if (isMounted()) scroll();
  });
}

/**
 * Without a profile, all but the trading type is undefined. An unknown followedAt stays undefined
 * and isn't logged as not following; 0 gives false and a positive value true.
 */
const describe = (profile: PublicProfile | undefined) => ({
  accountTradingType: getAccountTradingType(),
  profileOwnerUsername: profile?.username,
  profileOwnerFollowersCount: profile?.stats?.followers,
  profileOwnerFollowingCount: profile?.stats?.following,
  profileOwnerPostsCount: profile?.stats?.posts,
  profileOwnerPieCopiersCount: profile?.stats?.copiers,
  isFollowingProfileOwner: profile?.followedAt === undefined ? undefined : profile.followedAt > 0,
});
