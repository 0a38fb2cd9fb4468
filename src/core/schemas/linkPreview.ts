import { z } from 'zod';

export const NetworkImageDataSchema = z.object({ url: z.string(), width: z.number(), height: z.number() });
export type NetworkImageData = z.infer<typeof NetworkImageDataSchema>;

const link = { id: z.number(), url: z.string() };

export const LinkPreviewSchema = z.discriminatedUnion('type', [
  z.object({
    ...link,
    type: z.literal('tweet'),
    text: z.string(),
    author: z.object({ name: z.string(), handle: z.string().optional(), avatar: z.string().optional() }),
    image: NetworkImageDataSchema.optional(),
    ts: z.number().optional(),
  }),
  z.object({ ...link, type: z.literal('image'), image: NetworkImageDataSchema }),
  z.object({
    ...link,
    type: z.literal('generic'),
    title: z.string(),
    image: NetworkImageDataSchema.optional(),
    favicon: z.string().optional(),
    siteName: z.string().optional(),
    description: z.string().optional(),
    ts: z.number().optional(),
  }),
]);
export type LinkPreview = z.infer<typeof LinkPreviewSchema>;
