import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createLiveOnlyInterceptor } from '@/core/api/interceptors';
import { TaxExemptionDataSchema } from '@/core/schemas/tax';
import { useGetTaxOverview } from './taxOverviewEndpoints';

const path = '/rest/customer-taxes/v1/customers/exemption';
const untilChanged = { staleAfterMs: 'never', garbageCollectAfterMs: 'never' } as const;

/** The orders by which a part of what the customer earns stays free of tax, one for each year. */
export const useGetCustomerTaxExemption = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerTaxExemption',
      method: 'GET',
      path,
      response: z.object({ exemptionByYear: z.record(z.string(), TaxExemptionDataSchema) }),
    },
  },
  options: untilChanged,
});

export const useGetCustomerTaxExemptionStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCustomerTaxExemptionStatus',
      method: 'GET',
      path: `${path}-status`,
      response: z.object({ hasExemption: z.boolean() }),
    },
    interceptors: [createLiveOnlyInterceptor()],
  },
  options: untilChanged,
});

const { exemptionId, autoRenew, maritalStatus, spouseDetails } = TaxExemptionDataSchema.shape;
const TaxExemptionOrderSchema = z.object({
  exemptionId,
  year: z.string(),
  autoRenew,
  currentExemptionLimit: z.number(),
  maritalStatus,
  spouseDetails,
});
export type TaxExemptionOrder = z.infer<typeof TaxExemptionOrderSchema>;

/** After an order, which has an id from then on. */
export function refreshTaxExemption(): void {
  void useGetCustomerTaxExemption.execute({}, { staleAfterMs: 0 });
  useGetCustomerTaxExemptionStatus.invalidate({});
  useGetTaxOverview.invalidate({});
}

export const useSubmitCustomerTaxExemption = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'createSubmitCustomerTaxExemption', method: 'POST', path, payload: { body: TaxExemptionOrderSchema } },
  },
  onDidExecute: refreshTaxExemption,
});
