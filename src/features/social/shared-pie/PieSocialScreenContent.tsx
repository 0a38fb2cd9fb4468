/*
 * Runs the sharing view of one of the customer's own pies. It fetches the pie, shows a loader or a
 * retry until the store has it, and then the share switch with either the details of a shared pie
 * or an introduction below. The switch dispatches share or unshare, and what is drawn follows
 * isShared of the stored pie, so no second copy of that state has to be kept in step.
 */
import { useEffect } from 'react';
import { dispatch, useReduxState } from '@/core/centralStore/centralStore';
import { getFetchSocialPieLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useGroup } from '@/core/centralStore/useGroup';
import { useScreenInitialLoadingAndRetry } from '@/core/ui/components/useScreenInitialLoadingAndRetry';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useEventCallback, useOneAtATime } from '@/core/util/hooks';
import { ensureProfileExists } from '../edit-profile/ensureProfileExists';
import { ensureCanPublishContent, useGetOwnSocialProfile } from '../ownSocialProfile';
import { useSocialPie } from '../socialPies';
import { EmptySocialPiesGroup, socialPiesSlice } from '../socialPiesSlice';
import { EditablePieDescription } from './EditablePieDescription';
import { PieSocialScreenEmptyContent } from './PieSocialScreenEmptyContent';
import { SharePieTile } from './SharePieTile';
import { SocialPieCommentsPreview } from './SocialPieCommentsPreview';
import { SocialPieStatsEnlarged } from './SocialPieStatsEnlarged';

const { entity, group } = socialPiesSlice.actions;

/** Whether others see one of the customer's pies, and what they make of it. */
export function PieSocialScreenContent({ pieId }: { pieId: string }) {
  const groupId = `SharingTab-${pieId}`;
  useGroup(socialPiesSlice, groupId, EmptySocialPiesGroup);
  const fetch = useEventCallback(() => dispatch(group.fetchOwnPie(groupId, { id: pieId })));
  // Fetches even if the pie is already stored, which refreshes its counts and description. The
  // group id changes with the pie and so triggers a fetch for the new one.
  useEffect(() => void fetch(), [fetch, groupId]);
  const pie = useSocialPie(pieId);
  const isLoading = useReduxState(selectIsLoading(getFetchSocialPieLoader(pieId)));
  const { shouldShowRetry } = useScreenInitialLoadingAndRetry({ key: pieId, screenData: pie, isLoading });
  // Only an explicit false forbids publishing. While the profile is not loaded the value is
  // undefined and counts as allowed.
  const mayPublish = useGetOwnSocialProfile({}).data?.data.canPublishContent !== false;

  // The profile check is awaited, so a second press could arrive before the first is done; the
  // wrapper is there for that.
  const changeSharing = useOneAtATime(async () => {
    // Withdrawing a pie skips both checks below, so it stays possible for someone who may no
    // longer publish.
    if (pie?.isShared) return void dispatch(entity.unshare(pieId));
    // The order matters: the profile is looked at only after the right to publish is confirmed,
    // and a failure of either leaves the pie as it is.
    if (ensureCanPublishContent() && (await ensureProfileExists())) dispatch(entity.share(pieId));
  });
  // A stored pie goes before loading and failure alike, so a refetch leaves the content on screen.
  if (!pie) return shouldShowRetry ? <Retry isLoading={isLoading} onRetry={fetch} /> : <Loader />;
  const { name, description, isShared, publicUrl, views, copies } = pie;
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, paddingTop: 5, paddingBottom: 20 }} testID="pie-sharing">
      <SharePieTile {...{ id: pieId, name, publicUrl, isShared }} isSocialPieShareDisabled={!mayPublish} onSwitch={changeSharing} />
      {isShared ? (
        <CoreAnimations.FadeIn>
          <EditablePieDescription pieId={pieId} description={description} />
          <CoreView height={10} />
          <SocialPieStatsEnlarged views={views} copies={copies} />
          <HorizontalSeparator marginHorizontal={20} marginTop={20} />
          <SocialPieCommentsPreview pie={pie} />
        </CoreAnimations.FadeIn>
      ) : (
        <PieSocialScreenEmptyContent />
      )}
    </CoreScrollView>
  );
}
