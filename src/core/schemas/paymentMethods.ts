import { z } from 'zod';
import { sortBy, uniq } from '@/core/util/collections';
import { StoredPaymentMethodTypes, isCardPaymentMethodType } from './depositMethods';
import { safeStringUnion } from './tolerant';

// Payment methods wherever any may turn up: a kind that only newer versions know reads as "UNKNOWN", and its record stays.

export const StoredPaymentMethodTypeSchema = safeStringUnion(StoredPaymentMethodTypes);
export const AnyPaymentMethodTypeSchema = safeStringUnion(['ACCOUNT_CASH', 'MOVE_FUNDS', 'NEW_CARD', ...StoredPaymentMethodTypes]);
export type AnyPaymentMethodType = z.infer<typeof AnyPaymentMethodTypeSchema>;

/** One that the customer may use. */
export const PaymentMethodSchema = z.object({
  providerId: z.number(),
  name: AnyPaymentMethodTypeSchema,
  hasFee: z.boolean(),
  supportsRecurring: z.boolean(),
  supportedCurrencies: z.array(z.string()),
  priorityIndex: z.number().optional(),
});
export type PaymentMethod = z.infer<typeof PaymentMethodSchema>;

const getPriorityIndex = ({ priorityIndex = 0 }: PaymentMethod) => priorityIndex;

/** Where cards are taken, a new one can be entered, in whatever currency any of them takes. */
export const AvailablePaymentMethodsResponseSchema = z.array(PaymentMethodSchema).transform((methods) => {
  const cards = methods.filter(({ name }) => isCardPaymentMethodType(name));
  const [first] = cards;
  if (!first || methods.some(({ name }) => name === 'NEW_CARD')) return sortBy(methods, getPriorityIndex);
  const newCard: PaymentMethod = {
    name: 'NEW_CARD',
    hasFee: cards.some(({ hasFee }) => hasFee),
    providerId: first.providerId,
    supportsRecurring: cards.some(({ supportsRecurring }) => supportsRecurring),
    supportedCurrencies: uniq(cards.flatMap(({ supportedCurrencies }) => supportedCurrencies)),
    priorityIndex: Math.min(...cards.map(getPriorityIndex)),
  };
  return sortBy([...methods, newCard], getPriorityIndex);
});

/** The brands that the card form takes. */
export const getAllowedCardTypes = (
  methods: readonly { name: AnyPaymentMethodType; supportsRecurring: boolean }[],
  recurringOnly = false,
) =>
  methods
    .filter(({ supportsRecurring }) => supportsRecurring || !recurringOnly)
    .map(({ name }) => name)
    .filter(isCardPaymentMethodType);

/** One that the customer has used. */
export const UsedPaymentMethodSchema = z.object({
  providerId: z.number(),
  id: z.string(),
  name: z.string(),
  type: AnyPaymentMethodTypeSchema,
  expired: z.boolean(),
  providerLogoUrl: z.string().nullable().default(null),
});

/** @public */
export const DepositPaymentMethodSchema = UsedPaymentMethodSchema.extend({
  associatedRecurringPayments: z.boolean().optional(),
  hasDepositFee: z.boolean().optional(),
  priorityIndex: z.number().nullish(),
});

/** @public */
export const BankAccountVerificationStatusSchema = z.enum(['VERIFIED', 'UNVERIFIED', 'VERIFYING', 'VERIFICATION_REQUIRED']);
