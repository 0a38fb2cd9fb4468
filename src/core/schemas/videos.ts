import { z } from 'zod';

const ThumbnailSchema = z.object({ url: z.string(), width: z.number().optional(), height: z.number().optional() });

export const VideoPlaylistThumbnailsSchema = z.object({
  default: ThumbnailSchema.optional(),
  medium: ThumbnailSchema.optional(),
  high: ThumbnailSchema.optional(),
  standard: ThumbnailSchema.optional(),
  maxres: ThumbnailSchema.optional(),
});
export type VideoPlaylistThumbnails = z.infer<typeof VideoPlaylistThumbnailsSchema>;

export const VideoSchema = z.object({
  snippet: z.object({
    title: z.string(),
    description: z.string(),
    resourceId: z.object({ videoId: z.string() }),
    publishedAt: z.string(),
    thumbnails: VideoPlaylistThumbnailsSchema,
  }),
});
export type Video = z.infer<typeof VideoSchema>;

export const PlaylistSchema = z.object({
  id: z.string(),
  snippet: z.object({ title: z.string(), description: z.string() }),
});
export type Playlist = z.infer<typeof PlaylistSchema>;
