/*
 * Draws one video of a playlist: title, date when it can be read, player and a folded description.
 * Which video plays is decided outside: the row reports a start through `onVideoStartedPlaying`
 * and gets `shouldPauseVideo` back. The row that a link has led to dims briefly once.
 */
import { memo, useEffect } from 'react';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withDelay, withSequence, withTiming } from 'react-native-reanimated';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import type { Video } from '@/core/schemas/videos';
import { ExpandableTextFlyout } from '@/core/ui/components/ExpandableTextFlyout';
import { VideoContent } from '@/core/ui/components/VideoContent';
import { getVideoThumbnailUrl } from '@/core/ui/components/videos';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { readMoment } from '@/core/util/calendarDate';

const half = { duration: 250, easing: Easing.linear };

type Props = {
  video: Video;
  width: number;
  /** Another one plays. */
  shouldPauseVideo: boolean;
  /** It is the one that a link has led to. */
  shouldFlash: boolean;
  onVideoStartedPlaying: (videoId: string) => void;
};

export const VideoListItem = memo(function VideoListItem({ video, width, shouldPauseVideo, shouldFlash, onVideoStartedPlaying }: Props) {
  const formatDate = useDateFormatter('1 January 1970');
  const opacity = useSharedValue(1);
  // The list starts scrolling to a linked row 500 ms after finding it, so the wait of 1500 ms lets
  // the row arrive first. Opacity then goes from 1 to 0.7 and back in 250 ms each, which ends 2000
  // ms after the start. Without `shouldFlash` it stays at 1.
  useEffect(() => {
    if (shouldFlash) opacity.value = withDelay(1500, withSequence(withTiming(0.7, half), withTiming(1, half)));
  }, [shouldFlash, opacity]);
  const flash = useAnimatedStyle(() => ({ opacity: opacity.value }));
  const { title, description, resourceId, publishedAt, thumbnails } = video.snippet;
  const { videoId } = resourceId;
  // An unreadable date gives something falsy here, and the caption is then left out.
  const publishedOn = readMoment(publishedAt);
  return (
    <Animated.View style={flash}>
      <CoreView paddingHorizontal={20} paddingVertical={10} testID={`video-${videoId}`}>
        <CoreText.ContentStrong plain role="heading" lineHeight="compact">
          {title}
        </CoreText.ContentStrong>
        {publishedOn && (
          <CoreText.Caption color="text2" marginTop={4}>
            {formatDate(publishedOn)}
          </CoreText.Caption>
        )}
        <VideoContent
          videoId={videoId}
          thumbnailUrl={getVideoThumbnailUrl(thumbnails)}
          width={width}
          isPaused={shouldPauseVideo}
          onPlay={() => onVideoStartedPlaying(videoId)}
        />
        {description !== '' && <ExpandableTextFlyout text={description} numberOfLines={2} expandedFlyoutTitle={title} marginTop={-8} />}
      </CoreView>
    </Animated.View>
  );
});
