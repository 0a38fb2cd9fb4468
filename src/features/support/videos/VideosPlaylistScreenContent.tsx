/*
 * Shows the videos of one playlist from the shared videos state and loads further pages as the end
 * of the list comes near. With `scrollToVideoId` it also goes on loading pages until that video is
 * there, then scrolls to it and lets its row flash. It keeps the id of the playing video, so that
 * starting one pauses the others. The first load, an error and an empty result each have their own
 * view.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef, useState } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { useFetchAgain } from '@/core/layout/useFetchAgain';
import type { Video } from '@/core/schemas/videos';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { NoResultsImage } from '@/core/ui/images/outcomeImages';
import { Loader } from '@/core/ui/Loader';
import { PageTitle, useTitleScroll } from '@/core/ui/pages/pageTitle';
import { Retry } from '@/core/ui/Retry';
import { useEventCallback } from '@/core/util/hooks';
import { VideoListItem } from './VideoListItem';
import { selectHasMoreVideos, selectVideos, videosSlice } from './videosSlice';

const PADDING = 20;
/** Rows that far away stay, or a video would begin anew each time that it comes back into view. */
const DRAWN_AHEAD = 50 * 330;

export function VideosPlaylistScreenContent({ playlistId, scrollToVideoId }: { playlistId: string; scrollToVideoId?: string }) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const { width } = useContainerDimensions();
  const { playlists, videosByPlaylistId, playlistsMetadataByPlaylistId, hasError, isFetched } = useReduxState(selectVideos);
  const fetch = useReduxAction(videosSlice.actions.fetch);
  const fetchMore = useReduxAction(videosSlice.actions.fetchMore);
  const [playingVideoId, setPlayingVideoId] = useState<string>();
  const onScroll = useTitleScroll();
  const list = useRef<FlashListRef<Video>>(null);

  const playlist = playlists.find(({ id }) => id === playlistId);
  const videos = videosByPlaylistId[playlistId];
  const metadata = playlistsMetadataByPlaylistId[playlistId];
  const hasMore = selectHasMoreVideos(videos, metadata);
  // -1 stands for no link, for videos not loaded yet and for a linked video that isn't among those
  // loaded.
  const linkedIndex = videos?.findIndex(({ snippet }) => snippet.resourceId.videoId === scrollToVideoId) ?? -1;

  const load = useEventCallback(() => {
    // `onFetch` replaces the whole state, so fetching although videos are there would throw away
    // the pages loaded after the first.
    if (!videos) fetch();
  });
  useEffect(load, [load]);
  useFetchAgain(hasError && !videos, fetch);
  // Stops as soon as the video is found, the pages run out or a request fails. Without the check
  // of `hasError` a failing request would count as a reason to go on.
  const isLinkAhead = scrollToVideoId !== undefined && linkedIndex === -1 && hasMore && !hasError;
  // `videos` is a dependency because `isLinkAhead` stays true from page to page; the new array is
  // what asks for the next one. With pages of 10 and the linked video in 25th place, the second
  // and third page are fetched, and `linkedIndex` becomes 24.
  useEffect(() => {
    if (isLinkAhead) fetchMore(playlistId);
  }, [isLinkAhead, videos, fetchMore, playlistId]);
  useEffect(() => {
    // Nothing to scroll to at -1, and the row at 0 is on top already.
    if (linkedIndex < 1) return undefined;
    const timer = setTimeout(() => void list.current?.scrollToIndex({ index: linkedIndex, animated: true }), 500);
    // Leaving the screen or a changed index cancels a scroll that hasn't begun.
    return () => clearTimeout(timer);
  }, [linkedIndex]);

  if (!videos) {
    if (hasError) return <Retry onRetry={() => fetch()} />;
    // A known playlist without videos isn't empty: its first page has failed, and `onFetch`
    // arrives just before the `setHasError` that brings up the retry. The loader covers that
    // moment; only an unknown playlist after a finished fetch leads to the view below.
    if (!isFetched || playlist) return <Loader />;
    return <PresentationView ImageComponent={NoResultsImage} title={translate('videos.none')} />;
  }
  return (
    <CoreFlatList
      ref={list}
      data={videos}
      keyExtractor={({ snippet }) => snippet.resourceId.videoId}
      renderItem={({ item }) => {
        const { videoId } = item.snippet.resourceId;
        return (
          <VideoListItem
            video={item}
            width={width - 2 * PADDING}
            shouldPauseVideo={playingVideoId !== undefined && playingVideoId !== videoId}
            shouldFlash={videoId === scrollToVideoId}
            onVideoStartedPlaying={setPlayingVideoId}
          />
        );
      }}
      drawDistance={DRAWN_AHEAD}
      onScroll={onScroll}
      onEndReached={() => {
        // After an error the footer offers a retry instead, so scrolling at the end doesn't repeat
        // a failing request by itself.
        if (hasMore && !hasError) fetchMore(playlistId);
      }}
      contentContainerStyle={{ paddingBottom: getFooterBottomOffset(insets) }}
      ListHeaderComponent={
        <CoreView paddingHorizontal={PADDING} paddingBottom={10}>
          <PageTitle
            description={
              metadata && translate(metadata.totalVideosCount === 1 ? 'videos.one' : 'videos.count', { count: metadata.totalVideosCount })
            }
          >
            {playlist?.snippet.title ?? ''}
          </PageTitle>
        </CoreView>
      }
      ListEmptyComponent={<PresentationView ImageComponent={NoResultsImage} title={translate('videos.none')} />}
      ListFooterComponent={
        hasMore ? (
          hasError ? (
            <Retry flex="unset" marginVertical={20} onRetry={() => fetchMore(playlistId)} />
          ) : (
            <Loader flex="unset" marginVertical={20} />
          )
        ) : null
      }
    />
  );
}
