import { useState } from 'react';
import { dispatch, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { retryAccountSetupTestLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { AccountSetupCoolingOffVideoConfigurations } from '@/core/schemas/accountSetup';
import type { Video } from '@/core/schemas/videos';
import { Shakeable, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { getVideoThumbnailUrl, videoPreviewWithProgressFlyout } from '@/core/ui/components/videos';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, fillParent } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { Icon } from '@/core/ui/Icon';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { ThemeOverride, useColors } from '@/core/ui/theme';
import { readMoment } from '@/core/util/calendarDate';
import { useEventCallback } from '@/core/util/hooks';
import { createCustomerStore } from '@/core/util/stores';
import { useTimeReached } from '@/core/util/timers';
import type { FlowStepBehaviour, FlowStepScreenProps } from '@/features/flows/flowBehaviour';
import { assertIsFlow, flowsSlice } from '@/features/flows/flowsSlice';
import { FlowContentTitle, FlowStepContent } from '@/features/flows/FlowStepContent';
import { accountSetupSteps } from '../flow/accountSetupSteps';
import { createSetupStep, logSetupStep } from '../flow/createSetupStep';
import { accountSetupFetchOrReuseCoolingOffConfiguration, useWatchedStore } from '../setupData';

type Input = { videoConfigurations: AccountSetupCoolingOffVideoConfigurations; coolingOffDeadline: string };

/** How much of each video the customer has seen, in percent: who stops goes on there. */
const useSeenStore = createCustomerStore<Record<string, number>>(() => ({}));

function VideoThumbnailWithProgressBar({
  thumbnailUrl,
  progress,
  isWatched,
}: {
  thumbnailUrl?: string;
  progress: number;
  isWatched: boolean;
}) {
  const { positive, brand, black } = useColors();
  return (
    <CoreView width={145} height={95} borderRadius={10} overflow="hidden" backgroundColor={black} testID="video-thumbnail">
      {thumbnailUrl && <CoreImage source={thumbnailUrl} width={145} height={95} resizeMode="cover" />}
      <CoreView {...fillParent} backgroundColor={black} opacity={0.3} />
      <CoreView {...fillParent} alignItems="center" justifyContent="center">
        <Icon name={isWatched ? 'tick' : 'play-video'} size={isWatched ? 40 : 24} color="white" />
      </CoreView>
      <CoreView position="absolute" left={8} right={8} bottom={8}>
        <ProgressBar thickness="thin" progress={Math.max(3, isWatched ? 100 : progress)} progressColor={isWatched ? positive : brand} />
      </CoreView>
    </CoreView>
  );
}

type ItemProps = { video: Video; isWatched: boolean; requiredProgress: number; onWatched: (videoId: string) => void };

function VideoItem({ video, isWatched, requiredProgress, onWatched }: ItemProps) {
  const translate = useTranslate();
  const { title, resourceId, thumbnails } = video.snippet;
  const { videoId } = resourceId;
  const seen = useSeenStore((store) => store[videoId] ?? 0);
  // Who has failed the test again watches them anew: the service has forgotten what this device still knows.
  const progress = !isWatched && seen >= requiredProgress ? 0 : seen;
  const onProgressChange = (next: number) => {
    useSeenStore.setState({ [videoId]: next });
    if (next >= requiredProgress) onWatched(videoId);
  };
  const open = videoPreviewWithProgressFlyout.useOpen(() => ({ video, progress, requiredProgress, onProgressChange }));
  const watchedText = isWatched ? translate('account-setup.step.cfd-cool-off-videos.watched') : undefined;
  return (
    <CoreRow gap={12} onPress={open} aria-label={watchedText ? `${title}, ${watchedText}` : title} testID={videoId}>
      <ThemeOverride themeName="dark">
        <VideoThumbnailWithProgressBar thumbnailUrl={getVideoThumbnailUrl(thumbnails)} progress={progress} isWatched={isWatched} />
      </ThemeOverride>
      <CoreView flex={1} gap={2}>
        <CoreText.ContentStrong plain lineHeight="compact">
          {title}
        </CoreText.ContentStrong>
        {watchedText && <CoreText.DescriptionLight>{watchedText}</CoreText.DescriptionLight>}
      </CoreView>
    </CoreRow>
  );
}

const { accountSetupMarkEducationalVideoWatched, accountSetupRetryCFDTest } = flowsSlice.actions;

function CoolingOffVideosStepScreenContent({ route }: FlowStepScreenProps<Input>) {
  const { videoConfigurations, coolingOffDeadline } = route.params;
  const { items, watchedVideoIds, minimumVideosToWatch, minimumTimeToWatchInPercents } = videoConfigurations;
  const translate = useTranslate();
  const { brand, altBackground } = useColors();
  const insets = useContainerSafeAreaInsets();
  const formatDate = useDateFormatter('1 Jan, 00:00');
  const [watched, setWatched] = useState<readonly string[]>(() => [
    ...new Set([...watchedVideoIds, ...useWatchedStore.getState().videoIds]),
  ]);
  const hint = useShakeableRef();
  const isRetrying = useReduxState(selectIsLoading(retryAccountSetupTestLoader));
  const retry = useReduxAction(accountSetupRetryCFDTest);
  const deadline = readMoment(coolingOffDeadline);
  const hasWaited = useTimeReached(deadline);
  const left = hasWaited ? 0 : Math.max(0, minimumVideosToWatch - watched.length);
  // The open video keeps the one that it was given, and goes on telling.
  const onWatched = useEventCallback((videoId: string) => {
    if (watched.includes(videoId)) return;
    setWatched([...watched, videoId]);
    dispatch(accountSetupMarkEducationalVideoWatched(videoId));
  });
  return (
    <CoreView flexGrow={1} flexShrink={1}>
      <CoreView flexGrow={1} flexShrink={1}>
        <FlowStepContent
          route={route}
          headerContent={
            <FlowContentTitle
              title={translate('account-setup.step.cfd-cool-off-videos.title')}
              description={deadline && translate('account-setup.step.cfd-cool-off-videos.description', { date: formatDate(deadline) })}
            />
          }
        >
          <CoreView gap={15}>
            {items.map((video) => (
              <VideoItem
                key={video.snippet.resourceId.videoId}
                video={video}
                isWatched={watched.includes(video.snippet.resourceId.videoId)}
                requiredProgress={minimumTimeToWatchInPercents}
                onWatched={onWatched}
              />
            ))}
          </CoreView>
        </FlowStepContent>
      </CoreView>
      <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(insets)} alignItems="center">
        <CoreView width="100%" maxWidth={480} padding={10} gap={10} borderRadius={20} backgroundColor={altBackground}>
          <CoreButton.Primary
            testID="retry-now-button"
            text={translate('UIControls.retryTest')}
            faded={left > 0}
            loading={isRetrying}
            onPress={() => (left > 0 ? hint.current?.shake() : retry())}
          />
          <Shakeable ref={hint}>
            <CoreText.DescriptionLight textAlign="center" color={brand}>
              {left > 0
                ? translate('account-setup.step.cfd-cool-off-videos.watch-videos', { count: left })
                : translate('account-setup.step.cfd-cool-off-videos.ready')}
            </CoreText.DescriptionLight>
          </Shakeable>
        </CoreView>
      </CoreView>
    </CoreView>
  );
}

const name = 'cfd-cooling-off-videos';

/** Whoever has failed the test for CFDs may take it again sooner, once they have watched how they work. */
export const videosStep: FlowStepBehaviour = createSetupStep(name, {
  noProgressBar: true,
  screenComponent: CoolingOffVideosStepScreenContent as FlowStepBehaviour['screenComponent'],
  async prepareData(state) {
    assertIsFlow(state, 'account-setup', name);
    const coolingOff = await accountSetupFetchOrReuseCoolingOffConfiguration();
    if (!coolingOff?.videos) throw new Error(`[${name}] Missing cool off videos configurations`);
    const { coolingOffDeadline, videos } = coolingOff;
    return {
      step: accountSetupSteps.toStepId(name),
      input: { videoConfigurations: videos, coolingOffDeadline } satisfies Input,
      state: {},
    };
  },
  onWillAppear: (state) => logSetupStep(name, state),
  onDidCompleteLogging: undefined,
});
