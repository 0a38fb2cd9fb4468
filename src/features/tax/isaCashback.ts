import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { Time } from '@/core/util/time';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { getAccountTradingType, getAccountType } from '@/store/customer/customer';

/** Money back for what was brought into a stocks ISA, paid bit by bit. */
export const useGetIsaCashbackDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getIsaCashbackDetails',
      method: 'GET',
      path: '/rest/v1/cashback-distribution',
      response: z.object({
        enabled: z.boolean(),
        distributedCashback: z.number().optional(),
        remainingCashback: z.number().optional(),
        currency: z.string().optional(),
        /** 12.5 is 12.5 %. */
        distributedPercentage: z.number().optional(),
      }),
    },
    interceptors: [
      async (_, context) =>
        getAccountType() === 'LIVE' && getAccountTradingType() === 'ISA' ? context.continue() : context.ok({ enabled: false }),
    ],
    options: { retryAttempts: 3 },
  },
  options: { staleAfterMs: 5 * Time.MINUTE, garbageCollectAfterMs: 'never', refreshOnReconnect: 'always' },
});
oldAfterMovedMoney(useGetIsaCashbackDetails);
