import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { AiSectionsSchema } from '@/core/schemas/aiSections';

export const PortfolioAnalysisSchema = z.object({
  id: z.number(),
  sections: AiSectionsSchema,
  /** Shown before the whole text is opened. */
  preview: z.string(),
  /** Server times, in milliseconds. */
  timeExpiring: z.number(),
  timeGenerated: z.number(),
});
export type PortfolioAnalysis = z.infer<typeof PortfolioAnalysisSchema>;

export const PortfolioAnalysisStateSchema = z.object({ consentAccepted: z.boolean(), analysis: PortfolioAnalysisSchema.optional() });
export type PortfolioAnalysisState = z.infer<typeof PortfolioAnalysisStateSchema>;
export const PieAiAnalysisResponse = z.object({ analysis: PortfolioAnalysisSchema.optional() });
export const GeneratedPieAiAnalysisResponse = z.object({ analysis: PortfolioAnalysisSchema });

const portfolioPath = '/rest/portfolio-analyses/v1/portfolio/analysis';
const personalPiePath = '/rest/pie-analyses/v1/pie/personal/:pieId/analysis';
const socialPiePath = '/rest/pie-analyses/v1/pie/social/:pieId/analysis';

/** Until it expires. Where there is none, only generating one changes that. */
const staleAfterMs = ({ data, dataUpdatedAt }: { data: { analysis?: PortfolioAnalysis } | null; dataUpdatedAt: number }) =>
  data?.analysis ? Math.max(0, data.analysis.timeExpiring - dataUpdatedAt) : ('never' as const);

export const useGetPortfolioAnalysis = createUseEndpoint({
  endpoint: { route: { name: 'getPortfolioAnalysis', method: 'GET', path: portfolioPath, response: PortfolioAnalysisStateSchema } },
  // Pies ask it for the consent, long after it was read.
  options: { staleAfterMs, garbageCollectAfterMs: 'never' },
});

export const useGetPortfolioPieAnalysis = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPortfolioPieAnalysis',
      method: 'GET',
      path: personalPiePath,
      payload: { path: { pieId: z.number() } },
      response: PieAiAnalysisResponse,
    },
  },
  options: { staleAfterMs },
});

export const useGetSocialPieAnalysis = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPersonalPieAnalysis',
      method: 'GET',
      path: socialPiePath,
      payload: { path: { pieId: z.string() } },
      response: PieAiAnalysisResponse,
    },
  },
  options: { staleAfterMs },
});

// Generating is a write: nothing repeats it by itself. The customer may, since one more takes the place of the first.

export const useGeneratePortfolioAnalysis = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'generatePortfolioAnalysis', method: 'POST', path: portfolioPath, response: PortfolioAnalysisSchema },
    options: { isIdempotent: true },
  },
  onDidExecute: (analysis) => void useGetPortfolioAnalysis.updateData({}, (state) => ({ ...state, analysis })),
});

export const useSetPortfolioAnalysisDisclaimerConsent = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'setPortfolioAnalysisDisclaimerConsent', method: 'POST', path: '/rest/portfolio-analyses/v1/disclaimers/consent' },
    options: { isIdempotent: true },
  },
  onDidExecute: () => void useGetPortfolioAnalysis.updateData({}, (state) => ({ ...state, consentAccepted: true })),
});

export const useGeneratePortfolioPieAnalysis = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'generatePersonalPieAnalysis',
      method: 'POST',
      path: personalPiePath,
      payload: { path: { pieId: z.number() } },
      response: GeneratedPieAiAnalysisResponse,
    },
    options: { isIdempotent: true },
  },
  onDidExecute: (answer, payload) => useGetPortfolioPieAnalysis.setData(payload, answer),
});

export const useGenerateSocialPieAnalysis = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'generateSocialPieAnalysis',
      method: 'POST',
      path: socialPiePath,
      payload: { path: { pieId: z.string() } },
      response: GeneratedPieAiAnalysisResponse,
    },
    options: { isIdempotent: true },
  },
  onDidExecute: (answer, payload) => useGetSocialPieAnalysis.setData(payload, answer),
});
