/*
 * Lists all playlists, each with the thumbnail of its first video and its number of videos, and
 * opens the playlist's own screen on a press. It reads the same state as that screen, so what is
 * loaded here is there already when a playlist opens. Playlists already in the state aren't
 * fetched again.
 */
import { useEffect } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { getVideoThumbnailUrl } from '@/core/ui/components/videos';
import { CoreImage } from '@/core/ui/CoreImage';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NoResultsImage } from '@/core/ui/images/outcomeImages';
import { ListItem } from '@/core/ui/ListItem';
import { Loader } from '@/core/ui/Loader';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback } from '@/core/util/hooks';
import { videosPlaylistScreen } from '../videosPlaylistScreen';
import { selectVideos, videosSlice } from './videosSlice';

export function VideosScreenContent() {
  const translate = useTranslate();
  const { playlists, videosByPlaylistId, playlistsMetadataByPlaylistId, hasError, isFetched } = useReduxState(selectVideos);
  const fetch = useReduxAction(videosSlice.actions.fetch);
  const load = useEventCallback(() => {
    if (playlists.length === 0) fetch();
  });
  useEffect(load, [load]);
  useFetchAgain(hasError && playlists.length === 0, fetch);

  if (playlists.length === 0) {
    // Has to come before the look at `isFetched`, which stays false when the playlists fail to
    // load: the loader would otherwise never give way to the retry.
    if (hasError) return <Retry onRetry={() => fetch()} />;
    return isFetched ? <PresentationView ImageComponent={NoResultsImage} title={translate('videos.none')} /> : <Loader />;
  }
  return (
    <CoreScrollView contentContainerStyle={{ paddingHorizontal: 0 }}>
      {playlists.map(({ id, snippet }, index) => {
        // Undefined for a playlist whose first page failed. Its row is still shown and can be
        // opened, just without a count, which is not the same as a count of 0.
        const count = playlistsMetadataByPlaylistId[id]?.totalVideosCount;
        // A playlist without loaded videos passes undefined on, hence the optional steps.
        const thumbnail = getVideoThumbnailUrl(videosByPlaylistId[id]?.[0]?.snippet.thumbnails);
        return (
          <ListItem.RightArrow
            key={id}
            title={snippet.title}
            description={count === undefined ? undefined : translate(count === 1 ? 'videos.one' : 'videos.count', { count })}
            LeftColumnContentComponent={() => <CoreImage source={thumbnail} width={80} height={48} borderRadius={10} resizeMode="cover" />}
            onPress={() => videosPlaylistScreen.open({ playlistId: id })}
            bottomSeparator={index < playlists.length - 1}
          />
        );
      })}
    </CoreScrollView>
  );
}
