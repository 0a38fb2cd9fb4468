import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { PieIdSchema } from '@/core/schemas/pies';
import { getAreInstitutionalPiesEnabled, getIsAccountEligibleForPies } from '@/features/instruments/pieEligibility';
import { getAccountCurrencyCode, getAccountTradingType } from '@/store/customer/customer';
import { refetchPieInDoubt } from './pieEndpoints';
import { InstitutionalPieGroupSchema, InstitutionalPieSchema } from './pieSchemas';

/** The current account's where nobody names one, so that both requests share an answer. */
export const InstitutionalPieSafeCurrencyPayloadSchema = {
  currencyCode: z
    .string()
    .optional()
    .transform((currencyCode) => currencyCode ?? getAccountCurrencyCode() ?? ''),
};

/** One ready-made pie. */
export const useGetInstitutionalPie = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstitutionalPie',
      method: 'GET',
      path: '/rest/pies/templates/v1/institutional/:pieId',
      payload: { path: { pieId: z.int() }, query: InstitutionalPieSafeCurrencyPayloadSchema },
      response: InstitutionalPieSchema,
    },
    // On the page of a copy nothing offers another try.
    options: { retryAttempts: 2 },
  },
});

const refuseWhoMayNotHaveThem: Interceptor = async (_request, context) =>
  (await getIsAccountEligibleForPies()) && getAreInstitutionalPiesEnabled()
    ? context.continue()
    : context.err({ type: 'unknown', statusCode: 403, info: { code: 'NotEligibleForInstitutionalPies' } });

/** The variants of a ready-made pie. */
export const useGetInstitutionalPieGroup = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstitutionalPieGroup',
      method: 'GET',
      path: '/rest/pies/templates/v1/institutional/groups/:groupId',
      payload: { path: { groupId: z.int() }, query: InstitutionalPieSafeCurrencyPayloadSchema },
      response: InstitutionalPieGroupSchema,
    },
    interceptors: [refuseWhoMayNotHaveThem],
  },
  writeTo({ pieVariants }, { query }) {
    for (const variant of pieVariants) useGetInstitutionalPie.setData({ path: { pieId: variant.id }, query }, variant);
  },
});

/** A copy stays as it is, whatever becomes of its original. */
export const useUnlinkInstitutionalPie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'unlinkInstitutionalPie',
      method: 'DELETE',
      path: '/rest/autoinvest/v1/institutional-pies/:pieId/unlink',
      payload: { path: { pieId: PieIdSchema } },
    },
    options: { isIdempotent: true },
  },
  onWillExecute: refetchPieInDoubt,
});

/** What is offered to whoever has no pie in mind. */
export const useGetSuggestedInstitutionalPies = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getSuggestedInstitutionalPies',
      method: 'GET',
      path: '/rest/pies/templates/v1/institutional/groups/suggested',
      payload: { query: InstitutionalPieSafeCurrencyPayloadSchema },
      response: z.object({ pieGroups: z.array(InstitutionalPieGroupSchema) }),
    },
  },
  writeTo({ pieGroups }, { query }) {
    for (const group of pieGroups) useGetInstitutionalPieGroup.setData({ path: { groupId: group.id }, query }, group);
  },
});

/** A pension's first screen shows them at once. */
export async function maybePrefetchStartInvestingWithPiesData(): Promise<void> {
  if (getAccountTradingType() === 'SIPP' && getAreInstitutionalPiesEnabled()) await useGetSuggestedInstitutionalPies.execute({ query: {} });
}
