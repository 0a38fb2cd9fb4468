/*
 * Declares which deposit events may be logged and with what data, and derives from those same keys
 * the names that callers may use. The common fields are all optional, so a plain event also passes
 * when no deposit is running. Fields added through extend are required, and an event that lacks
 * one fails to parse.
 */
import { z } from 'zod';
import { DepositMethodTypeSchema, DepositSourceUISchema, PaymentMethodTypeSchema } from '@/core/schemas/depositMethods';

const newMethod = z.templateLiteral(['new-', DepositMethodTypeSchema]);
/**
 * The last part takes any string, so "saved-VISA-•• 4242" fits as long as VISA is a payment method
 * type.
 */
const savedMethod = z.templateLiteral(['saved-', PaymentMethodTypeSchema, '-', z.string()]);
export const DepositMethodLoggingValueSchema = z.union([newMethod, savedMethod]);

/** Of the running deposit, where there is one. */
const flow = z.object({
  sourceUI: DepositSourceUISchema.optional(),
  currency: z.string().optional(),
  amount: z.number().optional(),
  method: DepositMethodLoggingValueSchema.optional(),
  recurringOn: z.boolean().optional(),
  recommendedAmountUsed: z.boolean().optional(),
  suggestedAmountUsed: z.boolean().optional(),
  step: z.string().optional(),
});

/** All that is told of deposits, by name: an event that isn't here, or says something else, goes nowhere. */
export const AmplitudeEventsSchema = {
  'deposit-v2-method-changed': flow,
  'deposit-v2-currency-changed': flow,
  'deposit-v2-select-amount-suggestion-tapped': flow.extend({ value: z.number(), suggestedAmounts: z.array(z.number()) }),
  'deposit-v2-move-funds-suggestion-tapped': flow.extend({ percentValue: z.literal([25, 50, 75, 100]) }),
  'deposit-v2-move-funds-main-button-tapped': flow.extend({
    fromAccount: z.string(),
    isAmountValid: z.boolean(),
    isCurrencyConversion: z.boolean(),
  }),
  'deposit-v2-step-amount': flow,
  'deposit-v2-step-methods': flow,
  'deposit-v2-step-result': flow,
  'deposit-v2-step-move-funds': flow.extend({ fromAccount: z.string(), isCurrencyConversion: z.boolean() }),
  'deposit-v2-step-move-funds-success': flow.extend({
    from: z.string(),
    to: z.string(),
    movedAmountCurrency: z.string(),
    movedAmount: z.number(),
  }),
  'deposit-v2-step-connect-bank-account-authorise': flow,
  'deposit-v2-step-connect-bank-account-success': flow,
};

type Name = keyof typeof AmplitudeEventsSchema extends `deposit-v2-${infer Event}` ? Event : never;
/**
 * "extends infer Event" turns the union into a type parameter, so the inner condition is tested
 * for each name separately: "step-amount" gives "amount" and "method-changed" drops out. Tested as
 * a whole, the mixed union would give never.
 */
export type DepositStep = Name extends infer Event ? (Event extends `step-${infer Step}` ? Step : never) : never;
export type DepositEvent = Exclude<Name, `step-${string}`>;
