import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { tolerantArray } from '@/core/schemas/tolerant';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { WithdrawalMethodSchema, useGetWithdrawalMethods } from './withdrawalMethods';

/** One that the customer has paid in with, or that money can be paid out to. */
export const CustomerPaymentMethodSchema = WithdrawalMethodSchema.omit({ withdrawalLimit: true });
export type CustomerPaymentMethod = z.infer<typeof CustomerPaymentMethodSchema>;

export const useGetPaymentMethods = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPaymentMethods',
      method: 'GET',
      path: '/rest/v1/payment-methods',
      response: tolerantArray(CustomerPaymentMethodSchema),
    },
  },
});

export const PaymentMethodDetailsSchema = z.object({
  /** Others only take back what came from them. */
  supportsPayouts: z.boolean(),
  withdrawalLimit: z.number().nullable().default(null),
  /** What can go back to a method without payouts, by currency. */
  balances: z
    .array(z.object({ amount: z.number(), currency: z.string() }))
    .nullable()
    .default(null),
});
export type PaymentMethodDetails = z.infer<typeof PaymentMethodDetailsSchema>;

export const useGetPaymentMethodDetails = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPaymentMethodDetails',
      method: 'GET',
      path: '/rest/v1/providers/:providerId/methods/:id',
      payload: { path: { id: z.string(), providerId: z.number() } },
      response: PaymentMethodDetailsSchema,
    },
  },
});
oldAfterMovedMoney(useGetPaymentMethods, useGetPaymentMethodDetails);

/** After one has come or gone. */
export function refreshPaymentMethods(): void {
  useGetPaymentMethods.invalidate({});
  useGetWithdrawalMethods.invalidate(() => true);
}
