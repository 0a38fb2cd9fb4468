import { useEffect, useRef, useState } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { Video } from '@/core/schemas/videos';
import { CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { ProgressBar } from '../ProgressBar';
import { showAlert } from './alerts';
import { TavoHeader } from './TavoHeader';
import { VideoContent } from './VideoContent';
import {
  type VideoPreviewFlyoutParams,
  type VideoProgressFlyoutParams,
  getVideoThumbnailUrl,
  openYouTubeVideo,
  useGetYouTubeVideo,
} from './videos';

const PADDING = 20;

export function VideoPreviewFlyoutContent({ videoId, close }: FlyoutContentProps<VideoPreviewFlyoutParams>) {
  const translate = useTranslate();
  const { width } = useContainerDimensions();
  const { data } = useGetYouTubeVideo({ query: { part: 'snippet', id: videoId } });
  return (
    <>
      <TavoHeader variant="flyout" title={translate('extended-hours.flyout.video.button')} onClose={() => close()} />
      <CoreView alignItems="center" paddingHorizontal={PADDING} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
        <VideoContent
          videoId={videoId}
          thumbnailUrl={getVideoThumbnailUrl(data?.items[0]?.snippet.thumbnails)}
          width={width - 2 * PADDING}
        />
      </CoreView>
    </>
  );
}

type TrackedProps = { video: Video; initialProgress: number; onProgressChange: (progress: number) => void; width: number };

/** Whoever leaves for the platform's own page is told that what they see there doesn't count. */
export function VideoContentWithProgressTracker({ video: { snippet }, ...props }: TrackedProps) {
  const translate = useTranslate();
  const { videoId } = snippet.resourceId;
  return (
    <VideoContent
      {...props}
      videoId={videoId}
      thumbnailUrl={getVideoThumbnailUrl(snippet.thumbnails)}
      onOpenInYouTube={() =>
        showAlert({
          title: translate('open-youtube.alert.watch-time-record.message'),
          buttons: [
            { text: translate('UIControls.continue'), style: 'cancel', onPress: () => void openYouTubeVideo(videoId) },
            { text: translate('UIControls.back'), style: 'cancel' },
          ],
        })
      }
    />
  );
}

/** A video of which a part must be seen. Progress never goes back. */
export function VideoPreviewWithProgressFlyoutContent({
  video,
  progress,
  requiredProgress,
  onProgressChange,
  close,
}: FlyoutContentProps<VideoProgressFlyoutParams>) {
  const { width } = useContainerDimensions();
  const first = useRef(progress).current;
  const [current, setCurrent] = useState(progress);
  const { videoId } = video.snippet.resourceId;
  useEffect(() => AmplitudeLogger.logEvent('educational-video-flyout-open', { videoId }), [videoId]);
  return (
    <>
      <TavoHeader variant="flyout" title={video.snippet.title} onClose={() => close()} />
      <CoreView paddingHorizontal={PADDING} paddingBottom={useContainerSafeAreaInsets().bottom + PADDING}>
        <VideoContentWithProgressTracker
          video={video}
          initialProgress={first}
          width={width - 2 * PADDING}
          onProgressChange={(next) => {
            if (next < current) return;
            setCurrent(next);
            onProgressChange(next);
          }}
        />
        <ProgressBar progress={current} progressColor={Math.max(first, current) >= requiredProgress ? 'positive' : 'brand'} />
      </CoreView>
    </>
  );
}
