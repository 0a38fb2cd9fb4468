import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { allowWhen, createRefusal } from '@/core/api/interceptors';
import { Time } from '@/core/util/time';
import { getAccountTradingType, useAccountTradingType } from '@/store/customer/customer';
import {
  AccountBeneficiariesListSchema,
  AccountBeneficiariesStatusSchema,
  type AccountBeneficiary,
  AccountBeneficiaryEditAllocationSchema,
  AccountBeneficiarySchema,
  AccountBeneficiarySubmissionSchema,
} from './beneficiarySchemas';

const path = '/rest/v1/customers/beneficiaries';

export const useGetAccountBeneficiaries = createUseEndpoint({
  endpoint: { route: { name: 'getAccountBeneficiaries', method: 'GET', path, response: AccountBeneficiariesListSchema } },
  options: { refreshOnFocus: true, staleAfterMs: 5 * Time.MINUTE },
});

export const useGetAccountBeneficiariesStatus = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getAccountBeneficiariesStatus',
      method: 'GET',
      path: `${path}/status`,
      response: z.object({ status: AccountBeneficiariesStatusSchema }),
    },
    interceptors: [allowWhen(() => getAccountTradingType() === 'SIPP', createRefusal(403, 'WrongTradingType'))],
  },
  options: { staleAfterMs: 3 * Time.MINUTE },
});

export const useGetBeneficiariesRelationshipOptions = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getBeneficiariesRelationshipOptions',
      method: 'GET',
      path: '/rest/v1/beneficiaries/relationships',
      response: z.array(z.string()),
    },
  },
  options: { garbageCollectAfterMs: 'never' },
});

// A change of one detail sends all that the list has of somebody: each write is in it before the service is asked again, or the next
// change would take the last one back.

function refreshBeneficiaries(): void {
  useGetAccountBeneficiaries.invalidate({});
  useGetAccountBeneficiariesStatus.invalidate({});
}

/** Stores one beneficiary: a new one has no id yet. */
export const useSubmitAccountBeneficiary = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitAccountBeneficiary',
      method: 'PUT',
      path,
      payload: { body: AccountBeneficiarySubmissionSchema },
      response: AccountBeneficiarySchema,
    },
  },
  onDidExecute(stored) {
    useGetAccountBeneficiaries.updateData({}, (list) => {
      const index = list.findIndex(({ id }) => id === stored.id);
      list.splice(index === -1 ? list.length : index, 1, stored);
    });
    refreshBeneficiaries();
  },
});

export const useSubmitAccountBeneficiariesAllocations = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'submitAccountBeneficiariesAllocations',
      method: 'POST',
      path: `${path}/distribution`,
      payload: { body: z.array(AccountBeneficiaryEditAllocationSchema) },
    },
  },
  onDidExecute(_, { body }) {
    useGetAccountBeneficiaries.updateData({}, (list) =>
      list.flatMap((beneficiary) => {
        const change = body.find(({ id }) => id === beneficiary.id);
        return change?.isDeleted ? [] : [{ ...beneficiary, allocation: change?.allocation ?? beneficiary.allocation }];
      }),
    );
    refreshBeneficiaries();
  },
});

/** Deletes whoever was added and never got a share. */
export const useDiscardBeneficiaryChanges = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'discardBeneficiaryChanges', method: 'DELETE', path: `${path}/zero-allocated` },
    options: { isIdempotent: true },
  },
  onDidExecute() {
    useGetAccountBeneficiaries.updateData({}, (list) => list.filter(({ allocation }) => allocation > 0));
    refreshBeneficiaries();
  },
});

/** Of the current account; nothing for one that isn't a pension. @public */
export const useAccountBeneficiariesStatus = () =>
  useGetAccountBeneficiariesStatus(useAccountTradingType() === 'SIPP' ? {} : null).data?.status;

/** With its place in the list, which gives it its colour. */
export function useGetBeneficiaryById(id: number): (AccountBeneficiary & { index: number }) | undefined {
  const { data } = useGetAccountBeneficiaries({});
  const index = data?.findIndex((beneficiary) => beneficiary.id === id) ?? -1;
  return data?.[index] && { ...data[index], index };
}
