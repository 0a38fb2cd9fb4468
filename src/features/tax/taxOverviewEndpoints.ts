import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { allowWhen, createLiveOnlyInterceptor } from '@/core/api/interceptors';
import { getCustomerDealer } from '@/store/customer/customer';

const TaxOverviewSchema = z.object({
  /** Null where none is offered. */
  lossCertificate: z
    .object({
      status: z.enum(['NOT_REQUESTED', 'REQUESTED', 'UNKNOWN']).catch('UNKNOWN'),
      /** Until then it can be requested. */
      endTimestamp: z.string(),
    })
    .nullable(),
  exemption: z.object({ limit: z.number(), used: z.number() }).nullable(),
  taxYear: z.number().int(),
});
export type TaxOverview = z.infer<typeof TaxOverviewSchema>;

export const useGetTaxOverview = createUseEndpoint({
  endpoint: { route: { name: 'getTaxOverview', method: 'GET', path: '/rest/taxes/v1/overview', response: TaxOverviewSchema } },
  options: { garbageCollectAfterMs: 0 },
});

export const useGetTaxOverviewEligibility = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getTaxOverviewEligibility',
      method: 'GET',
      path: '/rest/taxes/v1/overview/eligibility',
      response: z.object({ eligible: z.boolean() }),
    },
    interceptors: [
      createLiveOnlyInterceptor(),
      allowWhen(
        () => getCustomerDealer() === 'ZELVDE',
        () => ({ type: 'unknown', statusCode: 403, info: { code: 'UnsupportedDealer', dealer: getCustomerDealer() } }),
      ),
    ],
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** False until the service has said otherwise. */
export const useIsEligibleForTaxOverview = (): boolean => useGetTaxOverviewEligibility({}).data?.eligible ?? false;

const path = '/rest/taxes/v1/loss-certificate';
const setStatus = (status: 'REQUESTED' | 'NOT_REQUESTED') => () =>
  void useGetTaxOverview.updateData({}, ({ lossCertificate }) => {
    if (lossCertificate) lossCertificate.status = status;
  });

export const useRequestTaxLossCertificate = createUseMutationEndpoint({
  endpoint: { route: { name: 'requestTaxLossCertificate', method: 'POST', path } },
  onDidExecute: setStatus('REQUESTED'),
});
export const useCancelTaxLossCertificate = createUseMutationEndpoint({
  endpoint: { route: { name: 'cancelTaxLossCertificate', method: 'DELETE', path } },
  onDidExecute: setStatus('NOT_REQUESTED'),
});
