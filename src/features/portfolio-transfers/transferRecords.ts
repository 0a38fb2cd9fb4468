import { z } from 'zod';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { safeStringUnion, tolerantArray } from '@/core/schemas/tolerant';
import { DocumentCentralDocumentSchema } from '@/features/history/documentCentral';

// What the service knows of holdings and cash that move between brokers

export const PortfolioTransferStatusSchema = safeStringUnion([
  'PENDING_CONSENT',
  'IN_COMMUNICATION',
  'PENDING',
  'IN_PROGRESS',
  'IN_QUEUE',
  'REJECTED',
  'CANCELLED',
  'COMPLETED',
]);
export type PortfolioTransferStatus = z.infer<typeof PortfolioTransferStatusSchema>;

/** "IN" is into this account. */
export const PortfolioTransferDirectionSchema = z.enum(['IN', 'OUT']);
export type PortfolioTransferDirection = z.infer<typeof PortfolioTransferDirectionSchema>;

export const PortfolioTransferTypeSchema = safeStringUnion(['STOCKS', 'CASH', 'STOCKS & CASH']);
export type PortfolioTransferType = z.infer<typeof PortfolioTransferTypeSchema>;

/** Where transfers from a broker wait for each other. */
export const PortfolioTransferQueueSchema = z.object({ position: z.number(), estimatedDays: z.number() });
export type PortfolioTransferQueue = z.infer<typeof PortfolioTransferQueueSchema>;

/** How much moves of what was paid into an ISA. The amount counts where it is a part. */
export const IsaPortfolioTransferSubscriptionSchema = z.object({ type: z.enum(['FULL', 'PARTIAL']), amount: z.number().optional() });
export type IsaPortfolioTransferSubscription = z.infer<typeof IsaPortfolioTransferSubscriptionSchema>;
export const AllIsaPortfolioTransferSubscriptionTypes = IsaPortfolioTransferSubscriptionSchema.shape.type.options;

/** What a broker takes part in, for each kind of account there. */
const BrokerSettingsSchema = z.object({
  externalAccountType: TradingTypeSchema,
  transferType: PortfolioTransferTypeSchema,
  queue: PortfolioTransferQueueSchema.nullish(),
  sippSupportsPartial: z.boolean().nullish(),
  /** The customer has to ask that broker first. */
  transferRequestWithOtherBrokerRequired: z.boolean().nullish(),
});
export type PortfolioTransferBrokerSettings = z.infer<typeof BrokerSettingsSchema>;

export const PortfolioTransferBrokerSchema = z.object({
  id: z.number(),
  prettyName: z.string(),
  /** Of its picture. */
  resourcesKey: z.string(),
  settings: z.array(BrokerSettingsSchema).default([]),
});
export type PortfolioTransferBroker = z.infer<typeof PortfolioTransferBrokerSchema>;

export const PortfolioTransferSchema = z.object({
  id: z.number(),
  direction: PortfolioTransferDirectionSchema,
  status: PortfolioTransferStatusSchema,
  /** Absent until a transfer that was just sent is read from the service. */
  type: PortfolioTransferTypeSchema.optional(),
  /** The customer has been shown what became of it. */
  acknowledged: z.boolean(),
  dateCreatedTimestamp: z.number(),
  externalBroker: PortfolioTransferBrokerSchema,
  assetsCount: z.number().default(0),
  transferredAssetsCount: z.number().optional(),
  currentIsaTaxYearSubscription: IsaPortfolioTransferSubscriptionSchema.nullish().catch(undefined),
  previousIsaTaxYearsSubscription: IsaPortfolioTransferSubscriptionSchema.nullish().catch(undefined),
});
export type PortfolioTransfer = z.infer<typeof PortfolioTransferSchema>;

export const IncomingPortfolioTransferSchema = PortfolioTransferSchema.extend({ direction: z.literal('IN') });

const TransferInstrumentSchema = z.object({
  /** By which the service knows it within the transfer. */
  id: z.number(),
  ticker: z.string(),
  /** Paid for each on average. */
  price: z.number(),
});
export type PortfolioTransferInstrument = z.infer<typeof TransferInstrumentSchema>;

/** Without `partial` all of it moves, however much that is by then. */
const TransferCashSchema = z.object({ partial: z.boolean(), amount: z.number().nullish() });
export type PortfolioTransferCash = z.infer<typeof TransferCashSchema>;

export const PortfolioTransferDetailsResponseSchema = z.object({
  status: PortfolioTransferStatusSchema,
  /** The present stage takes longer than it should. */
  delayed: z.boolean().default(false),
  queue: PortfolioTransferQueueSchema.nullish(),
  instruments: z.array(TransferInstrumentSchema).nullish(),
  cash: TransferCashSchema.nullish(),
  documents: tolerantArray(DocumentCentralDocumentSchema).nullish(),
  /** Where the form lies that the customer signs or has signed. */
  formUrl: z.string().nullish(),
});
export type PortfolioTransferDetails = z.infer<typeof PortfolioTransferDetailsResponseSchema>;

// A new transfer

/** What the customer says of a holding at the other broker. */
export const SubmitIncomingPortfolioTransferInstrumentSchema = z.object({
  ticker: z.string(),
  quantity: z.number(),
  price: z.number().optional(),
});
/** Until it is sent. */
export const IncomingTransferInstrumentSchema = SubmitIncomingPortfolioTransferInstrumentSchema.extend({
  /** Its price is that of the day, and not what the customer has paid. */
  countsFromToday: z.boolean().optional(),
});
export type IncomingTransferInstrument = z.infer<typeof IncomingTransferInstrumentSchema>;

/** Which kind of ISA it is at the other broker. */
export const IsaTransferCategorySchema = safeStringUnion(['CASH', 'STOCKS_AND_SHARES']);
export type IsaTransferCategory = z.infer<typeof IsaTransferCategorySchema>;

/** Sold there first, or moved as it is. */
export type TransferRoad = 'CASH' | 'IN_SPECIE';

const signature = { signatureDataUrl: z.string() };

export const CreateIncomingPortfolioTransferFormRequestSchema = z.object({
  externalBrokerId: z.number(),
  externalBrokerClientId: z.string(),
  externalBrokerClientSortCode: z.string().optional(),
  /** Of ISAs only. */
  externalBrokerAccountType: IsaTransferCategorySchema.optional(),
  currentIsaTaxYearSubscription: IsaPortfolioTransferSubscriptionSchema.optional(),
  previousIsaTaxYearsSubscription: IsaPortfolioTransferSubscriptionSchema.optional(),
  isaCashTransferSellSharesDisclaimerAccepted: z.boolean(),
  stocks: z.array(SubmitIncomingPortfolioTransferInstrumentSchema).optional(),
});
export type CreateIncomingPortfolioTransferFormRequest = z.infer<typeof CreateIncomingPortfolioTransferFormRequestSchema>;
export const SubmitIncomingPortfolioTransferRequestSchema = CreateIncomingPortfolioTransferFormRequestSchema.extend(signature);

export const CreateIncomingSippPortfolioTransferFromRequestSchema = z.object({
  externalBrokerId: z.number(),
  externalBrokerClientId: z.string(),
  transferType: PortfolioTransferTypeSchema,
  isFull: z.boolean(),
  transferValue: z.number().optional(),
  requestedAmount: z.number().optional(),
  stocks: z.array(SubmitIncomingPortfolioTransferInstrumentSchema).optional(),
});
export type CreateIncomingSippPortfolioTransferFormRequest = z.infer<typeof CreateIncomingSippPortfolioTransferFromRequestSchema>;
export const SubmitIncomingSippPortfolioTransferFormRequestSchema = CreateIncomingSippPortfolioTransferFromRequestSchema.extend(signature);

export const SubmitIncomingPortfolioTransferResponseSchema = IncomingPortfolioTransferSchema.pick({
  id: true,
  dateCreatedTimestamp: true,
  acknowledged: true,
  assetsCount: true,
  transferredAssetsCount: true,
  status: true,
}).extend({ queue: PortfolioTransferQueueSchema.nullish() });

/** What an instrument has ever cost. Empty where the service doesn't know. */
export const AveragePriceLimitsSchema = z.union([z.object({ lifeTimeLow: z.number(), lifetimeHigh: z.number() }), z.object({})]);
export type AveragePriceLimits = z.infer<typeof AveragePriceLimitsSchema>;

// A pension that leaves

/** Whether the customer did without guidance on their pension. */
export const SippOutgoingPortfolioTransferOptedOutSchema = safeStringUnion(['OPTED_OUT', 'NOT_OPTED_OUT']);
export type SippOutgoingPortfolioTransferOptedOut = z.infer<typeof SippOutgoingPortfolioTransferOptedOutSchema>;
