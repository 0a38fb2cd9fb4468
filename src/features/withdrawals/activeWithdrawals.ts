/*
 * Describes a withdrawal and fetches the active ones through a cached endpoint. An interceptor
 * looks at the account before the request goes on, and the schemas then check the answer. The
 * exported prefetch fills the same query that the home widget reads.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createGenericInterceptor } from '@/core/api/interceptors';
import { PaymentMethodTypeSchema } from '@/core/schemas/depositMethods';
import { EmptyArray } from '@/core/util/empty';
import { Time } from '@/core/util/time';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { getAccountType, getIsAccountReadyToTrade } from '@/store/customer/customer';

export const WithdrawalStatusSchema = z.enum([
  'PENDING',
  'PROCESSING',
  'UNDER_REVIEW',
  'ACTION_REQUIRED',
  'REJECTED',
  'FAILED',
  'CANCELLED',
  'PARTIALLY_EXECUTED',
  'EXECUTED',
]);
export type WithdrawalStatus = z.infer<typeof WithdrawalStatusSchema>;

/**
 * An amount may come as a number or as text: ' 12.50 ' is trimmed and becomes 12.5. Blank text is
 * refused before the conversion, which would otherwise turn it into 0. A status that isn't in the
 * enum is read as `PROCESSING`, so one new value doesn't make the whole list fail.
 */
export const WithdrawalSchema = z.object({
  withdrawalRequestId: z.string(),
  methodType: PaymentMethodTypeSchema,
  methodName: z.string(),
  methodLogoUrl: z.string().nullish(),
  currency: z.string(),
  amount: z.union([z.number(), z.string().trim().min(1).pipe(z.coerce.number())]),
  status: WithdrawalStatusSchema.catch('PROCESSING'),
});
export type Withdrawal = z.infer<typeof WithdrawalSchema>;

/** Those on their way to the customer. Only a live account that is ready has any. */
export const useGetActiveWithdrawals = createUseEndpoint({
  endpoint: {
    route: { name: 'getActiveWithdrawals', method: 'GET', path: '/rest/v4/withdraw/requests/active', response: z.array(WithdrawalSchema) },
    interceptors: [
      createGenericInterceptor(async (_, context) => {
        // Any account that isn't live gets an empty list as a success, without going on to the
        // service.
        if (getAccountType() !== 'LIVE') return context.ok(EmptyArray);
        if (getIsAccountReadyToTrade()) return context.continue();
        // A live account that isn't ready gets an error and not an empty list, so that "not known
        // yet" can be told from "none".
        return context.err({ type: 'unknown', statusCode: 403, info: { code: 'WrongReadyToTradeState' } });
      }),
    ],
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 5 * Time.MINUTE, garbageCollectAfterMs: 'never', refreshOnReconnect: 'always' },
});
oldAfterMovedMoney(useGetActiveWithdrawals);

/**
 * Uses the same empty parameters as the widget's hook, so both mean the same query.
 */
export const prefetchActiveWithdrawals = () => useGetActiveWithdrawals.execute({});
