/*
 * Declares the GET endpoint for the empty portfolio's list and the zod schema of its response.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { AutomatedInstrumentsListSchema, AutomatedListComputedDataSchema } from '@/core/schemas/instrumentLists';

const EmptyPortfolioListSchema = z.object({ data: AutomatedInstrumentsListSchema, computedData: AutomatedListComputedDataSchema });
/**
 * Inferred from the schema, so a changed field needs an edit in one place only.
 */
export type EmptyPortfolioList = z.infer<typeof EmptyPortfolioListSchema>;

/** What somebody without coins may begin with. */
export const useGetEmptyPortfolioList = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEmptyPortfolioAutomatedList',
      method: 'GET',
      path: '/rest/watchlists/v6/automated-lists/empty-portfolio-state',
      response: EmptyPortfolioListSchema,
    },
  },
});
