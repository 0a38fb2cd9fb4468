import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';

/** What was paid into an ISA and waits there until its declaration for the tax year is renewed. */
export const useGetIsaDelayedPaymentsAmount = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getIsaDelayedPaymentsAmount',
      method: 'GET',
      path: '/rest/v1/delayed-payments/isa',
      response: z.object({ amount: z.number().nullish().default(null) }),
    },
  },
});
oldAfterMovedMoney(useGetIsaDelayedPaymentsAmount);
