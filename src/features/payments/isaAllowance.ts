import { z } from 'zod';
import { BaseUrlPresets } from '@/core/api/baseUrlPresets';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { allowWhen } from '@/core/api/interceptors';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { getAccountTradingType, getCustomerId, isTradingTypeIsa } from '@/store/customer/customer';

export const IsaAllowanceTradingTypeSchema = z.enum(['ISA', 'CASH_ISA']);
export type IsaAllowanceTradingType = z.infer<typeof IsaAllowanceTradingTypeSchema>;

/** In the account's currency. */
export const IsaAllowanceAmountsSchema = z.object({ ISA: z.number().optional(), CASH_ISA: z.number().optional() });
export type IsaAllowanceAmounts = z.infer<typeof IsaAllowanceAmountsSchema>;

/** Of the current tax year; both kinds of ISA share one. */
export const IsaAllowanceSchema = z.object({
  replaceable: IsaAllowanceAmountsSchema,
  totalAccountRemaining: IsaAllowanceAmountsSchema,
  limit: IsaAllowanceAmountsSchema,
  used: IsaAllowanceAmountsSchema,
  totalIsaRemaining: z.number(),
});

export const useGetIsaAllowance = createUseEndpoint({
  endpoint: {
    route: { name: 'getIsaAllowance', method: 'GET', path: '/rest/v1/isa-allowance', response: IsaAllowanceSchema },
    interceptors: [
      allowWhen(
        () => isTradingTypeIsa(getAccountTradingType()),
        () => ({ type: 'unknown', statusCode: 403, info: { code: 'WrongTradingType', accountTradingType: getAccountTradingType() } }),
      ),
    ],
    options: { baseUrl: BaseUrlPresets.getLiveBaseUrl },
  },
  persistence: { key: getCustomerId },
  options: { garbageCollectAfterMs: 'never', refreshOnReconnect: 'always' },
});
oldAfterMovedMoney(useGetIsaAllowance);
