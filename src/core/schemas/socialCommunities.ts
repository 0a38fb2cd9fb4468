import { z } from 'zod';

export const CommunitySchema = z.object({
  id: z.string(),
  name: z.string(),
  avatarUrl: z.string(),
  members: z.number(),
  posts: z.number(),
  /** 0 while the current customer hasn't joined. */
  joinedAt: z.number(),
  isNew: z.boolean(),
  readOnly: z.boolean(),
  /** Of the instrument that it is about. */
  cashtag: z.string().nullable(),
});
export type Community = z.infer<typeof CommunitySchema>;

/** The orders in which a community lists its posts. */
export const CommunityPostCategorySchema = z.enum(['top', 'new', 'hot']);
export type CommunityPostCategory = z.infer<typeof CommunityPostCategorySchema>;
