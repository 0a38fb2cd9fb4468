import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { AiSectionsSchema } from '@/core/schemas/aiSections';
import { getCustomerId } from '@/store/customer/customer';

export const SpendingAnalysisSchema = z.object({
  id: z.number(),
  sections: AiSectionsSchema,
  /** Shown before the whole text is opened. */
  preview: z.string(),
  /** Server times, in milliseconds. */
  timeExpiring: z.number(),
  timeGenerated: z.number(),
});
export type SpendingAnalysis = z.infer<typeof SpendingAnalysisSchema>;

export const SpendingAnalysisStateSchema = z.object({ consentAccepted: z.boolean(), spendingAnalysis: SpendingAnalysisSchema.optional() });

const path = '/rest/spending-analyses/v1/spending-analysis';

export const useGetCardsSpendingAnalysis = createUseEndpoint({
  endpoint: { route: { name: 'getCardsSpendingAnalysis', method: 'GET', path, response: SpendingAnalysisStateSchema } },
  persistence: { key: getCustomerId },
  options: {
    /** Without one, only writing one changes that. */
    staleAfterMs: ({ data, dataUpdatedAt }) =>
      data?.spendingAnalysis ? Math.max(0, data.spendingAnalysis.timeExpiring - dataUpdatedAt) : 'never',
  },
});

/** A write: nothing repeats it by itself. The customer may, since one more takes the place of the first. */
export const useGenerateCardsSpendingAnalysis = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'generateCardsSpendingAnalysis', method: 'POST', path, response: SpendingAnalysisSchema },
    options: { isIdempotent: true },
  },
  onDidExecute: (spendingAnalysis) => void useGetCardsSpendingAnalysis.updateData({}, (state) => ({ ...state, spendingAnalysis })),
});

export const useSetCardsSpendingAnalysisDisclaimerConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setCardsSpendingAnalysisDisclaimerConsent', method: 'POST', path: '/rest/spending-analyses/v1/disclaimers/consent' },
    options: { isIdempotent: true },
  },
  onDidExecute: () => void useGetCardsSpendingAnalysis.updateData({}, (state) => ({ ...state, consentAccepted: true })),
});

export const useGetCardsSpendingAnalysisFeatureFlags = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCardsSpendingAnalysisFeatureFlags',
      method: 'GET',
      path: '/rest/spending-analyses/v1/feature-flags',
      response: z.object({ isSpendingAnalysisEnabled: z.boolean() }),
    },
    options: { retryAttempts: 2 },
  },
  persistence: { key: getCustomerId },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});
