import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';

const path = '/rest/social-news-summarizer/v1';

const item = { id: z.string(), text: z.string(), sourceArticleIds: z.array(z.string()) };

/** Each item names the posts that it was drawn from. Kinds that came later are left out. */
export const NewsSummarySectionsSchema = tolerantArray(
  z.object({
    id: z.string(),
    headline: z.string().optional(),
    type: z.literal('section'),
    items: tolerantArray(
      z.discriminatedUnion('type', [z.object({ type: z.literal('bullet'), ...item }), z.object({ type: z.literal('paragraph'), ...item })]),
    ),
    isBordered: z.boolean().optional(),
  }),
);
export type NewsSummarySection = z.infer<typeof NewsSummarySectionsSchema>[number];
export type NewsSummaryItem = NewsSummarySection['items'][number];

const NewsSummarySchema = z.object({
  /** Empty where it isn't read out. */
  voiceoverUrl: z.string(),
  preview: z.string(),
  sections: NewsSummarySectionsSchema,
  timeExpiring: z.number(),
  timeGenerated: z.number(),
});
export type NewsSummary = z.infer<typeof NewsSummarySchema>;

/** The day's news, written by a machine. */
export const useGetSocialNewsSummary = createUseEndpoint({
  endpoint: { route: { name: 'getSocialNewsSummary', method: 'GET', path: `${path}/news-summaries/general`, response: NewsSummarySchema } },
});

/** Whether the customer knows what such news are worth. What they agreed to for instruments has other words. */
export const useGetNewsSummaryDisclaimerConsent = createUseEndpoint({
  endpoint: {
    route: { name: 'getNewsSummaryDisclaimerConsent', method: 'GET', path: `${path}/disclaimers/consent`, response: z.boolean() },
  },
});

export const useSetNewsSummaryDisclaimerConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setNewsSummaryDisclaimerConsent', method: 'POST', path: `${path}/disclaimers/consent` },
    options: { isIdempotent: true },
  },
  onDidExecute: () => useGetNewsSummaryDisclaimerConsent.setData({}, true),
});
