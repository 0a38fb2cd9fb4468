import { z } from 'zod';
import { tolerantArray } from './tolerant';

/** A text that was generated, in parts. Kinds of items that came later are left out. */
export const AiSectionsSchema = z.array(
  z.object({
    headline: z.string().optional(),
    highlighted: z.boolean().optional(),
    isBordered: z.boolean().optional(),
    items: tolerantArray(z.object({ type: z.enum(['bullet', 'paragraph']), text: z.string() })),
  }),
);
export type AiSections = z.infer<typeof AiSectionsSchema>;
