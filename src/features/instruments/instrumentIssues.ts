import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { PieIdSchema, PieInstrumentIssueSchema } from '@/core/schemas/pies';
import { safeSchemaUnion, tolerantArray } from '@/core/schemas/tolerant';

const ResolveActionSchema = z.object({
  name: z.string(),
  context: z.object({ subclasses: z.array(z.string()).optional() }).optional(),
});
export type InstrumentIssueResolveAction = z.infer<typeof ResolveActionSchema>;

/** Null where there is none. */
export const InstrumentIssuesResolveActionResponseSchema = safeSchemaUnion([ResolveActionSchema]);

/** What the customer can do about it. */
export const useGetInstrumentIssueResolveAction = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentIssueResolveAction',
      method: 'GET',
      path: '/rest/autoinvest/v1/instrument-issues/:issueName/resolve-action',
      payload: { path: { issueName: z.string() }, query: { ticker: z.string(), pieId: PieIdSchema.optional() } },
      response: InstrumentIssuesResolveActionResponseSchema,
    },
  },
});

/** By ticker, what keeps instruments from being held in a pie, or is worth knowing first. */
export const useGetInstrumentsIssues = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsIssues',
      method: 'POST',
      path: '/rest/autoinvest/v1/instrument-issues/search',
      payload: { body: z.object({ tickers: z.array(z.string()) }) },
      response: z.record(z.string(), tolerantArray(PieInstrumentIssueSchema).optional()),
    },
  },
  options: { staleAfterMs: 0 },
});
