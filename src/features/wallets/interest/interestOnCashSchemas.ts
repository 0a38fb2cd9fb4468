/*
 * Describes an interest payment in two depths, brief for the list and full for the details, and a
 * page of the brief ones. The types are inferred from the schemas, so a field is changed in one
 * place.
 */
import { z } from 'zod';

export const InterestOnCashPaymentBaseSchema = z.object({
  id: z.string(),
  currency: z.string(),
  executionDate: z.number(),
  interestNetAmount: z.number(),
});
export type InterestOnCashPaymentBase = z.infer<typeof InterestOnCashPaymentBaseSchema>;

/**
 * `tax` and `taxEUR` may be left out, but a null in them fails the check. `withholdTax` is
 * required, so the details always have a tax to fall back on.
 */
export const InterestOnCashPaymentSchema = InterestOnCashPaymentBaseSchema.extend({
  withholdTax: z.number(),
  interestGrossAmount: z.number(),
  taxRate: z.number(),
  isTaxPending: z.boolean(),
  tax: z.number().optional(),
  taxEUR: z.number().optional(),
});

/** One page; the next is asked for with the last payment's `executionDate`. */
export const InterestOnCashPaymentsSchema = z.object({
  transactions: z.array(InterestOnCashPaymentBaseSchema),
  pagination: z.object({ hasNext: z.boolean() }),
});
export type InterestOnCashPayments = z.infer<typeof InterestOnCashPaymentsSchema>;
