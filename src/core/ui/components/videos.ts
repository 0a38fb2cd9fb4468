import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import { type Video, type VideoPlaylistThumbnails, VideoSchema } from '@/core/schemas/videos';
import { settings } from '@/core/util/buildSettings';
import { openUrlInBrowser } from '@/core/util/openUrl';

/** What is known of a video on the outside platform that shows it. */
export const useGetYouTubeVideo = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getYouTubeVideo',
      method: 'GET',
      path: '/youtube-mobile/videos',
      payload: { query: { part: z.literal('snippet'), id: z.string() } },
      response: z.object({ items: z.array(z.object({ snippet: VideoSchema.shape.snippet.omit({ resourceId: true }) })) }),
    },
  },
});

/** The best one that there is. */
export function getVideoThumbnailUrl(thumbnails: VideoPlaylistThumbnails | undefined): string | undefined {
  const { maxres, standard, high, medium, default: smallest } = thumbnails ?? {};
  return (maxres ?? standard ?? high ?? medium ?? smallest)?.url;
}

/** On the platform's own page, outside the app. */
export const openYouTubeVideo = (videoId: string): Promise<boolean | undefined> =>
  openUrlInBrowser(`${settings.videoWatchPageUrl}?v=${encodeURIComponent(videoId)}`);

export type VideoPreviewFlyoutParams = { videoId: string };

export const videoPreviewFlyout = registerFlyout<VideoPreviewFlyoutParams>({
  id: 'videoPreview',
  getLabel: (translate) => translate('extended-hours.flyout.video.button'),
  content: lazy(() => import('./VideoFlyoutContents').then((module) => module.VideoPreviewFlyoutContent)),
});

/** Of a video of which a part must be seen. In percent, as what is required. */
export type VideoProgressFlyoutParams = {
  video: Video;
  progress: number;
  requiredProgress: number;
  onProgressChange: (progress: number) => void;
};

export const videoPreviewWithProgressFlyout = registerFlyout<VideoProgressFlyoutParams>({
  id: 'videoPreviewWithProgress',
  header: { headerVisibility: 'never' },
  getLabel: (_translate, { video }) => video.snippet.title,
  content: lazy(() => import('./VideoFlyoutContents').then((module) => module.VideoPreviewWithProgressFlyoutContent)),
});
