import { z } from 'zod';
import { sortBy } from '@/core/util/collections';

// How money can be paid in. Unknown kinds fail here: a deposit isn't started with what this version can't handle.
// `paymentMethods.ts` reads the same records where any method may turn up.

export const CardPaymentMethodTypeSchema = z.enum(['VISA', 'MC', 'MAESTRO', 'CARTES_BANCAIRES']);
export type CardPaymentMethodType = z.infer<typeof CardPaymentMethodTypeSchema>;
export const WalletPaymentMethodTypeSchema = z.enum(['APPLE_PAY', 'GOOGLE_PAY']);
export type WalletPaymentMethodType = z.infer<typeof WalletPaymentMethodTypeSchema>;

const bankingTypes = ['BANK', 'BLIK', 'DIRECT_EBANKING', 'ONLINE_BANKING_PL', 'GIROPAY', 'IDEAL', 'INSTANT_BANKING'] as const;
export const StoredPaymentMethodTypes = [
  ...CardPaymentMethodTypeSchema.options,
  ...WalletPaymentMethodTypeSchema.options,
  ...bankingTypes,
] as const;

export const PaymentMethodTypeSchema = z.enum([...StoredPaymentMethodTypes, 'ACCOUNT_CASH']);
export type PaymentMethodType = z.infer<typeof PaymentMethodTypeSchema>;
/** Money of another account, or a card that is yet to be entered. */
export const DepositMethodTypeSchema = z.enum([...PaymentMethodTypeSchema.options, 'MOVE_FUNDS', 'NEW_CARD']);
export type DepositMethodType = z.infer<typeof DepositMethodTypeSchema>;

export const isCardPaymentMethodType = (value: unknown): value is CardPaymentMethodType =>
  CardPaymentMethodTypeSchema.safeParse(value).success;
export const isWalletPaymentMethodType = (value: unknown): value is WalletPaymentMethodType =>
  WalletPaymentMethodTypeSchema.safeParse(value).success;

/** Where a method stands that has no place of its own: after all that have one. */
export const DefaultDepositMethodPriorityIndex = 1000;

type Placed = { priorityIndex?: number | null };
const getPriorityIndex = ({ priorityIndex }: Placed) => priorityIndex ?? DefaultDepositMethodPriorityIndex;
export const sortMethodsByPriorityIndex = <Method extends Placed>(methods: readonly Method[]): Method[] =>
  sortBy(methods, getPriorityIndex);

/** One that the customer has used, and the service keeps. */
export const SavedDepositMethodSchema = z.object({
  providerId: z.number(),
  id: z.string(),
  type: PaymentMethodTypeSchema,
  /** A card's last digits, or the account's name or number. */
  name: z.string(),
  providerLogoUrl: z.string().nullable().default(null),
  hasDepositFee: z.boolean().optional(),
  associatedRecurringPayments: z.boolean().optional(),
  expired: z.boolean(),
  priorityIndex: z.number().nullish(),
});
export type SavedDepositMethod = z.infer<typeof SavedDepositMethodSchema>;

export const SavedDepositMethodsResponseSchema = z
  .array(SavedDepositMethodSchema)
  .transform((methods) => sortMethodsByPriorityIndex(methods));

/** One that the customer may use. */
export const DepositMethodSchema = z.object({
  providerId: z.number(),
  name: DepositMethodTypeSchema,
  supportedCurrencies: z.array(z.string()),
  hasFee: z.boolean(),
  supportsRecurring: z.boolean(),
  priorityIndex: z.number().optional(),
});
export type DepositMethod = z.infer<typeof DepositMethodSchema>;

/** Where cards are taken, a new one can be entered. */
export const AvailableDepositMethodsResponse = z.array(DepositMethodSchema).transform((methods) => {
  const cards = methods.filter(({ name }) => isCardPaymentMethodType(name));
  const [first] = cards;
  if (!first || methods.some(({ name }) => name === 'NEW_CARD')) return sortMethodsByPriorityIndex(methods);
  const newCard: DepositMethod = {
    ...first,
    name: 'NEW_CARD',
    supportsRecurring: cards.some(({ supportsRecurring }) => supportsRecurring),
    priorityIndex: Math.min(...cards.map(getPriorityIndex)),
  };
  return sortMethodsByPriorityIndex([...methods, newCard]);
});

export const LastUsedDepositMethodSchema = z.object({ type: PaymentMethodTypeSchema, providerId: z.number(), id: z.string().nullish() });

/** `fee`, a fraction, is charged on what exceeds the free rest of the threshold. */
export const DepositFeeSchema = z.object({ used: z.number(), threshold: z.number(), fee: z.number() });
export type DepositFee = z.infer<typeof DepositFeeSchema>;
export const DepositFeesByCurrencySchema = z.record(z.string(), DepositFeeSchema.optional());
export type DepositFeesByCurrency = z.infer<typeof DepositFeesByCurrencySchema>;
export const NoDepositFee: Readonly<DepositFee> = Object.freeze({ fee: 0, threshold: 0, used: 0 });

export const DepositLimitSchema = z.object({ min: z.number(), max: z.number(), defaultValue: z.number(), recurringMin: z.number() });
export type DepositLimit = z.infer<typeof DepositLimitSchema>;
export const DepositLimitsByCurrencySchema = z.record(z.string(), DepositLimitSchema.optional());

/** An account of the service, into which the customer pays by bank transfer. */
export const BankDetailsSchema = z.object({
  id: z.number(),
  bankName: z.string(),
  beneficiary: z.string(),
  currency: z.string(),
  beneficiaryAddress: z.string(),
  accountNumber: z.string().nullish(),
  bankAddress: z.string().nullish(),
  bic: z.string().nullish(),
  iban: z.string().nullish(),
  sortCode: z.string().nullish(),
  bankCode: z.string().nullish(),
  bsb: z.string().nullish(),
});
export type BankDetails = z.infer<typeof BankDetailsSchema>;

/** Which numbers name a bank account in the customer's country. */
export const BankAccountInputTypeSchema = z.object({
  accountNumber: z.enum(['IBAN', 'BBAN']),
  code: z.enum(['SWIFT', 'SORT', 'BSB']).optional(),
});
export type BankAccountInputType = z.infer<typeof BankAccountInputTypeSchema>;

/** Where a deposit was started. */
export const DepositSourceUISchema = z.enum([
  'manage-funds',
  'payment-methods',
  'payment-method-details',
  'more-menu',
  'notification',
  'trade',
  'trade-currency-change',
  'onboarding',
  'referral-code',
  'promo-code',
  'pie-invest',
  'create-pie-manual-invest',
  'wallet-details',
  'app-header',
  'cards',
  'choose-how-to-start-investing',
  'start-investing-with-pies',
  'interest-on-cash',
  'link-redirect',
  'cash-isa-home',
  'portfolio-chart',
  'portfolio-cash-section',
  'promo-interest-code',
  'cfd-portfolio-header',
  'cfd-portfolio-margin-flyout',
  'pot-view',
  'spending-pots-onboarding-success',
  'spending-pots-move-cash-promo',
  'universal-link',
  'email-universal-link',
  'move-cash',
  'home-screen-cash-widget',
  'recurring-payments',
]);
export type DepositSourceUI = z.infer<typeof DepositSourceUISchema>;
