import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { AiSectionsSchema } from '@/core/schemas/aiSections';
import { orEmptyText } from '@/core/schemas/tolerant';
import { registerAiDisclaimerFlyout } from '@/core/ui/components/registerAiDisclaimerFlyout';

const InstrumentSummarySchema = z.object({
  voiceoverUrl: z.string().optional(),
  preview: z.string(),
  sections: AiSectionsSchema,
  timeUpdated: z.number(),
});
export type InstrumentSummary = z.infer<typeof InstrumentSummarySchema>;

/** An empty text where there is none. */
export const useGetInstrumentSummary = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentSummary',
      method: 'GET',
      path: '/rest/instrument-analyses/v2/summaries',
      payload: { query: { ticker: z.string() } },
      response: orEmptyText(InstrumentSummarySchema),
    },
    options: { retryAttempts: 2 },
  },
});

/** Whether the customer knows what a generated text is worth. */
export const useGetSummaryDisclaimerConsent = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSummaryDisclaimerConsent',
      method: 'GET',
      path: '/rest/instrument-analyses/v1/disclaimers/consent',
      response: z
        .boolean()
        .nullable()
        .transform((hasConsented) => hasConsented ?? false),
    },
    options: { retryAttempts: 2 },
  },
});

export const useSetSummaryDisclaimerConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setSummaryDisclaimerConsent', method: 'POST', path: '/rest/instrument-analyses/v1/disclaimers/consent' },
    options: { isIdempotent: true },
  },
});

/** Called once at start-up. */
export const startFollowingSummaryConsent = () =>
  useSetSummaryDisclaimerConsent.onDidExecute(() => useGetSummaryDisclaimerConsent.setData({}, true));

export const instrumentAiSummaryDisclaimerFlyout = registerAiDisclaimerFlyout('instrumentAiSummaryDisclaimer', async () => ({
  textKey: 'instrument.ai-summary.disclaimer',
  useSetConsent: useSetSummaryDisclaimerConsent,
  testID: 'ai-summary-disclaimer',
}));
