/*
 * Fetches the methods that money can be withdrawn to, for the one currency named in the query, and
 * describes the shape in which they are expected. The types are inferred from the schemas, so
 * changing a schema changes what is accepted and what the callers see together.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { StoredPaymentMethodTypeSchema } from '@/core/schemas/paymentMethods';
import { tolerantArray } from '@/core/schemas/tolerant';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';

/**
 * Any other status fails to parse, so a new one has to be added here before a method that carries
 * it is accepted.
 */
export const PaymentMethodVerificationStatusSchema = z.enum(['UNVERIFIED', 'VERIFYING', 'VERIFIED']);
export type PaymentMethodVerificationStatus = z.infer<typeof PaymentMethodVerificationStatusSchema>;

/** Where money can be paid out to. */
export const WithdrawalMethodSchema = z.object({
  id: z.string(),
  providerId: z.number(),
  type: StoredPaymentMethodTypeSchema,
  name: z.string(),
  expired: z.boolean(),
  expiryDate: z.string().nullable().default(null),
  isVerifiable: z.boolean(),
  verificationStatus: PaymentMethodVerificationStatusSchema,
  documentsRequested: z.boolean().optional(),
  providerLogoUrl: z.string().nullable().default(null),
  /** The most that it takes, in the currency that it was asked for; null takes any amount. */
  withdrawalLimit: z.number().nullable(),
});
export type WithdrawalMethod = z.infer<typeof WithdrawalMethodSchema>;

export const useGetWithdrawalMethods = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getWithdrawalMethods',
      method: 'GET',
      path: '/rest/v2/used-methods/withdraw',
      payload: { query: { currency: z.string() } },
      response: tolerantArray(WithdrawalMethodSchema),
    },
  },
});
// Runs once, when this module is first loaded, on the same hook that callers import.
oldAfterMovedMoney(useGetWithdrawalMethods);
