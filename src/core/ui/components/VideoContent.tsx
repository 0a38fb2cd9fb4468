import { useEffect, useState } from 'react';
import { useIsOnline } from '@/core/api/useIsOnline';
import { useTranslate } from '@/core/l10n/useTranslate';
import { Time } from '@/core/util/time';
import { CoreImage } from '../CoreImage';
import { CoreView, fillParent } from '../CoreView';
import { Icon } from '../Icon';
import { YoutubeImage } from '../images/brandImages';
import { Loader } from '../Loader';
import { showToast } from './showToast';
import { VideoPlayerComponent } from './VideoPlayerComponent';
import { openYouTubeVideo } from './videos';

const ASPECT_RATIO = 1.675;
const LONGEST_WAIT = 20 * Time.SECOND;

type ThumbnailProps = {
  thumbnailUrl: string | undefined;
  width: number;
  hasConnection: boolean;
  isVideoReady: boolean;
  /** The customer has pressed play. */
  shouldLoadVideo: boolean;
  startVideoPlayback: () => void;
  openInYouTube: () => void;
};

/** Stands for the video until that can be played. */
export function VideoThumbnail({
  thumbnailUrl,
  width,
  hasConnection,
  isVideoReady,
  shouldLoadVideo,
  startVideoPlayback,
  openInYouTube,
}: ThumbnailProps) {
  const translate = useTranslate();
  return (
    <CoreView {...fillParent} backgroundColor="black" alignItems="center" justifyContent="center">
      {thumbnailUrl && (
        <CoreView {...fillParent}>
          <CoreImage source={thumbnailUrl} width={width} height={width / ASPECT_RATIO} resizeMode="cover" />
        </CoreView>
      )}
      <CoreView {...fillParent} backgroundColor="black" opacity={0.3} />
      <CoreView
        {...fillParent}
        alignItems="center"
        justifyContent="center"
        onPress={startVideoPlayback}
        aria-label={translate('Accessibility.play')}
        testID="video-play"
      >
        <CoreView width={60} height={60} borderRadius={30} backgroundColor="white" alignItems="center" justifyContent="center">
          {shouldLoadVideo && (!hasConnection || !isVideoReady) ? (
            <Loader flex="unset" indicatorSize="small" />
          ) : (
            <Icon name="play-video" size={24} color="black" />
          )}
        </CoreView>
      </CoreView>
      <CoreView position="absolute" top={10} right={10} onPress={openInYouTube} role="link" aria-label={translate('open-youtube')}>
        <YoutubeImage forceDimensions={{ width: 60, height: 24, resizeMode: 'contain' }} />
      </CoreView>
    </CoreView>
  );
}

type Props = {
  videoId: string;
  thumbnailUrl: string | undefined;
  width: number;
  /** In percent. */
  initialProgress?: number;
  onProgressChange?: (progress: number) => void;
  onOpenInYouTube?: () => void;
  /** Among several, where one plays at a time. */
  isPaused?: boolean;
  /** Also after a pause. */
  onPlay?: () => void;
};

/** A video with its player, which loads when somebody wants to see it. */
export function VideoContent({
  videoId,
  thumbnailUrl,
  width,
  initialProgress = 0,
  onProgressChange = () => {},
  onOpenInYouTube,
  isPaused,
  onPlay,
}: Props) {
  const [state, setState] = useState<'not-loaded' | 'loaded' | 'ready-to-play' | 'started'>('not-loaded');
  const hasConnection = useIsOnline();
  const translate = useTranslate();
  const open = onOpenInYouTube ?? (() => void openYouTubeVideo(videoId));
  const isVideoReady = state === 'ready-to-play' || state === 'started';
  // A player that is blocked on the way says nothing.
  const isWaiting = state === 'loaded' && hasConnection;
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => {
      setState('not-loaded');
      showToast(translate('UIControls.missingData'));
    }, LONGEST_WAIT);
    return () => clearTimeout(timer);
  }, [isWaiting, translate]);
  return (
    <CoreView width="100%" aspectRatio={ASPECT_RATIO} marginTop={10} marginBottom={20} borderRadius={10} overflow="hidden">
      {state !== 'not-loaded' && (hasConnection || state === 'started') && (
        <VideoPlayerComponent
          videoId={videoId}
          width={width}
          height={width / ASPECT_RATIO}
          initialProgress={initialProgress}
          isPaused={isPaused}
          onProgressChange={onProgressChange}
          onReady={() => setState('ready-to-play')}
          onStarted={() => {
            setState('started');
            onPlay?.();
          }}
          onFailed={open}
        />
      )}
      {!isVideoReady && (
        <VideoThumbnail
          thumbnailUrl={thumbnailUrl}
          width={width}
          hasConnection={hasConnection}
          isVideoReady={isVideoReady}
          shouldLoadVideo={state !== 'not-loaded'}
          startVideoPlayback={() => {
            setState((current) => (current === 'not-loaded' ? 'loaded' : current));
            onPlay?.();
          }}
          openInYouTube={open}
        />
      )}
    </CoreView>
  );
}
