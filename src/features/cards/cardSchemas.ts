import { z } from 'zod';
import { CustomerAddressSchema } from '@/core/schemas/customer';
import { MerchantCategorySchema } from '@/core/schemas/merchantCategory';
import { safeStringUnion } from '@/core/schemas/tolerant';

export const CardStatusSchema = z.enum(['FROZEN', 'TERMINATED', 'ACTIVE']);
export type CardStatus = z.infer<typeof CardStatusSchema>;

export const CardTypeSchema = z.enum(['VIRTUAL', 'PHYSICAL', 'SINGLE_USE']);
export type CardType = z.infer<typeof CardTypeSchema>;

export const CardColorSchema = z.enum(['WHITE', 'BLACK', 'BLUE', 'GREEN', 'ORANGE', 'YELLOW', 'PINK', 'PURPLE', 'DEEP_PURPLE']);
export type CardColor = z.infer<typeof CardColorSchema>;

export const CardWalletStatusSchema = z.enum(['ACTIVE', 'TERMINATED']);

/** One of its places in a phone's wallet. */
export const CardWalletSchema = z.object({
  tokenReferenceId: z.string(),
  provider: safeStringUnion(['APPLE', 'GOOGLE']),
  deviceName: z.string(),
  deviceType: z.string(),
  status: safeStringUnion(['PENDING_VERIFICATION', 'ACTIVE']),
});
export type CardWallet = z.infer<typeof CardWalletSchema>;

/** Nothing that could be paid with: number and security code never come here. */
export const CardSchema = z.object({
  id: z.number(),
  lastFour: z.string(),
  expiryDate: z.string(),
  status: CardStatusSchema,
  /** Who or what set the status. */
  statusReason: z.enum(['KYC', 'CLIENT', 'ADMIN', 'SYSTEM', 'OTHER']).catch('OTHER'),
  type: CardTypeSchema,
  color: CardColorSchema,
  cardholderNames: z.string(),
  requiresAppleWalletInAppVerification: z.boolean(),
  wallets: z.array(CardWalletSchema),
});
export type Card = z.infer<typeof CardSchema>;

export const CardCreationCostsSchema = z.object({
  delivery: z.number(),
  manufacturing: z.number(),
  currencyCode: z.string(),
  /** By currency code. */
  requiredBalances: z.record(z.string(), z.number()),
});
export type CardCreationCosts = z.infer<typeof CardCreationCostsSchema>;

export const CardCreationLimitsSchema = z.object({ virtualCardLimitReached: z.boolean(), singleUseCardLimitReached: z.boolean() });

export const CardDeliveryCountrySchema = z.object({ code: z.string(), priority: z.number() });

export const CardRequiredDocumentsSchema = z.object({
  documents: z.array(z.object({ type: z.enum(['ID', 'PROOF_OF_ADDRESS', 'SELFIE']), isRequired: z.boolean() })),
});

export const CardsTermsAndConditionsResponseSchema = z.object({ hasAccepted: z.boolean() });

export const CustomerAddressForCardsSchema = CustomerAddressSchema.extend({ isEligibleForCardDelivery: z.boolean() });
export type CustomerAddressForCards = z.infer<typeof CustomerAddressForCardsSchema>;

/** Where the issuer's widgets are: only they show number, security code and PIN. */
export const MarqetaWidgetsConfigSchema = z.object({ baseUrl: z.string(), applicationId: z.string() });
export type MarqetaWidgetsConfig = z.infer<typeof MarqetaWidgetsConfigSchema>;

const PaymentLimitTypeSchema = z.enum(['SINGLE', 'SINGLE_ATM', 'SINGLE_MONEY_TRANSFER', 'UNVERIFIED_WITHDRAWAL']);
const PeriodicLimitTypeSchema = safeStringUnion([
  'DAILY',
  'DAILY_ATM',
  'MONTHLY',
  'MONTHLY_ATM',
  'DAILY_MONEY_TRANSFER',
  'MONTHLY_MONEY_TRANSFER',
  'ATM_FEE_FREE_WITHDRAWAL',
]);
export const CardLimitTypeSchema = z.union([PaymentLimitTypeSchema, PeriodicLimitTypeSchema]);
export type CardLimitType = z.infer<typeof CardLimitTypeSchema>;
/** What the customer sets. */
export type OwnCardLimitType = Exclude<CardLimitType, 'UNVERIFIED_WITHDRAWAL' | 'ATM_FEE_FREE_WITHDRAWAL' | 'UNKNOWN'>;

const limitAmounts = {
  max: z.number(),
  /** The highest that the customer may choose. */
  maxAllowedLimit: z.number(),
};
export const CardLimitSchema = z.union([
  z.object({ type: PaymentLimitTypeSchema, spent: z.null(), ...limitAmounts, resetTime: z.null() }),
  z.object({ type: PeriodicLimitTypeSchema, spent: z.number(), ...limitAmounts, resetTime: z.string() }),
]);
export type CardLimit = z.infer<typeof CardLimitSchema>;

/** Money back for what was spent, paid out on its own. */
export const CardsCashbackSchema = z.object({
  id: z.number(),
  clientReferenceId: z.string(),
  amount: z.number(),
  currencyCode: z.string(),
  timeCreated: z.string(),
});
export type CardsCashback = z.infer<typeof CardsCashbackSchema>;

export const CashbackCoefficientsSchema = z.object({ base: z.number(), promotional: z.number(), active: z.number() });

export const CampaignDetailsSchema = z.object({
  campaignName: safeStringUnion(['CASHBACK_SIMPLE', 'CASHBACK_REINVEST']),
  tncDeadline: z.string(),
  /** Null while none runs. */
  campaignEnd: z.string().nullable(),
});
export type CampaignDetails = z.infer<typeof CampaignDetailsSchema>;

export const MerchantLogoSchema = z.object({
  url: z.string(),
  /** How long it may take before the category's picture takes its place. */
  readTimeout: z.number(),
});

const ChallengeMerchantSchema = z.object({ name: z.string(), category: MerchantCategorySchema, logo: MerchantLogoSchema.nullish() });
export const MerchantSchema = ChallengeMerchantSchema.extend({ address: z.string() });
export type Merchant = z.infer<typeof MerchantSchema>;

/** A payment that waits for the customer's word. */
export const Transaction3dsChallengeSchema = z.object({
  acsTransactionId: z.string(),
  timeCreated: z.string(),
  timeExpired: z.string(),
  amount: z.number(),
  currencyCode: z.string(),
  merchant: ChallengeMerchantSchema,
  cardLastFour: z.string(),
  cardColor: CardColorSchema,
  type: safeStringUnion(['PAYMENT', 'SUBSCRIPTION', 'CARD_VERIFICATION']),
  /** By currency code, what the customer's money in it must come to. One currency is enough. */
  requiredBalances: z.record(z.string(), z.number()).nullish(),
});
export type Transaction3dsChallenge = z.infer<typeof Transaction3dsChallengeSchema>;

export const Transaction3dsChallengeDecisionSchema = z.enum(['CONFIRM', 'REJECT']);
export type Transaction3dsChallengeDecision = z.infer<typeof Transaction3dsChallengeDecisionSchema>;

/** What a payment brought into a pie. */
export const CardTransactionRoundUpSchema = z.object({ amount: z.number(), currencyCode: z.string(), pieId: z.number().nullish() });

export const CardTransactionSchema = z.object({
  id: z.number(),
  clientReferenceId: z.string(),
  timeCreated: z.string(),
  status: safeStringUnion(['PENDING', 'COMPLETED', 'REVERTED', 'PARTIALLY_REVERTED', 'DECLINED']),
  /** "REFUND" and "PAYOUT" bring money in, "CARD_VERIFICATION" moves none, all others spend. */
  type: safeStringUnion(['PURCHASE', 'ATM_WITHDRAWAL', 'MONEY_TRANSFER', 'REFUND', 'PAYOUT', 'CARD_VERIFICATION']),
  isRecurring: z.boolean(),
  /** Without a sign, fees included. */
  amount: z.number(),
  currencyCode: z.string(),
  merchant: MerchantSchema,
  cardId: z.number(),
  /** Why it was declined or reverted. */
  statusReason: z.string().nullable(),
  statusReasonParams: z.unknown().optional(),
  /** A new one mustn't cost the customer the whole list. Nor must a supplement that looks different. */
  paymentChannel: z.enum(['POS', 'ONLINE', 'ATM', 'OTHER']).nullable().catch(null),
  cashback: z.object({ amount: z.number(), currencyCode: z.string() }).nullable().catch(null),
  /** When what it holds is free again. */
  expectedReversalDate: z.string().nullable(),
  currencyConversion: z.object({ fee: z.number() }).nullable(),
  atmWithdrawalFee: z.number().nullable(),
  canGenerateStatement: z.boolean(),
  roundUp: CardTransactionRoundUpSchema.nullable().catch(null),
});
export type CardTransaction = z.infer<typeof CardTransactionSchema>;
