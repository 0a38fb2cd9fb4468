/*
 * Two read requests of the video help, each with a zod schema for its query and its answer: one
 * for the playlists, one for a page of a single playlist's videos. `fetchVideos.ts` executes both.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { PlaylistSchema, VideoSchema } from '@/core/schemas/videos';

const part = z.literal('snippet');

/** Of the app's own channel on the outside platform. */
export const getVideoPlaylists = createEndpoint({
  access: 'read',
  route: {
    name: 'getVideoPlaylists',
    method: 'GET',
    path: '/youtube-mobile/playlists',
    payload: { query: { part, maxResults: z.number() } },
    response: z.object({ items: tolerantArray(PlaylistSchema) }),
  },
});

/**
 * Pages are chained by token: `nextPageToken` of one answer goes out as `pageToken` of the next
 * request, which is left out for the first page.
 */
export const getPlaylistVideos = createEndpoint({
  access: 'read',
  route: {
    name: 'getPlaylistVideos',
    method: 'GET',
    path: '/youtube-mobile/playlistItems',
    payload: { query: { part, playlistId: z.string(), maxResults: z.number(), pageToken: z.string().optional() } },
    response: z.object({
      items: tolerantArray(VideoSchema),
      nextPageToken: z.string().optional(),
      pageInfo: z.object({ totalResults: z.number() }),
    }),
  },
});
