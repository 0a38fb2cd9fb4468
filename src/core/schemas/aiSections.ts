import { z } from 'zod';

/** A text that was generated, in parts. */
export const AiSectionsSchema = z.array(
  z.object({
    headline: z.string().optional(),
    highlighted: z.boolean().optional(),
    isBordered: z.boolean().optional(),
    items: z.array(z.object({ type: z.enum(['bullet', 'paragraph']), text: z.string() })),
  }),
);
export type AiSections = z.infer<typeof AiSectionsSchema>;
