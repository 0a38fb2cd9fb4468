import { z } from 'zod';
import { PieActionSchema, PieBalanceStateSchema, PieIdSchema } from '@/core/schemas/pies';
import { safeStringUnion } from '@/core/schemas/tolerant';

// Orders of a pie

export const PieOrderRequestSchema = z.object({
  ticker: z.string(),
  /** Money, positive for buys and sells. */
  change: z.number(),
  /** Sells the whole holding. */
  allShares: z.boolean(),
});
export type PieOrderRequest = z.infer<typeof PieOrderRequestSchema>;

const PieBuySchema = PieOrderRequestSchema.omit({ allShares: true });
export type PieBuy = z.infer<typeof PieBuySchema>;

/** What an investment would buy. `usedBucketCash` comes from the pie's own cash. */
export const PieInvestOrdersSchema = z.object({ usedBucketCash: z.number(), buys: z.array(PieBuySchema) });

/** What a withdrawal would sell. `usedBucketCash` is paid out of the pie's own cash. */
export const PieWithdrawOrdersSchema = z.object({ usedBucketCash: z.number(), sells: z.array(PieOrderRequestSchema) });

/** `id` goes back to the service to execute just these orders. */
export const PieRebalanceOrdersSnapshotSchema = z.object({
  id: z.int(),
  buys: z.array(PieOrderRequestSchema),
  sells: z.array(PieOrderRequestSchema),
});
export type PieRebalanceOrdersSnapshot = z.infer<typeof PieRebalanceOrdersSnapshotSchema>;

/** A slice of a pie that isn't made yet. */
export const PieSliceForInvestOrdersSchema = z.object({ ticker: z.string(), expectedShare: z.number() });

// What runs

export const PieActionOrderStatusSchema = z.enum(['WAITING', 'PENDING', 'PARTIALLY_FILLED', 'FILLED', 'CANCELLED', 'REJECTED', 'FAILED']);
export type PieActionOrderStatus = z.infer<typeof PieActionOrderStatusSchema>;

export const PieActionOrderSchema = z.object({
  id: z.int(),
  ticker: z.string(),
  status: PieActionOrderStatusSchema,
  isCancellable: z.boolean(),
  isCancelling: z.boolean(),
  /** Money, negative for sells. */
  value: z.number(),
  allShares: z.boolean(),
});
export type PieActionOrder = z.infer<typeof PieActionOrderSchema>;

export const PieActionUpdateSchema = z.object({
  pieId: PieIdSchema,
  action: PieActionSchema.nullable(),
  balanceState: PieBalanceStateSchema.optional(),
});
export type PieActionUpdate = z.infer<typeof PieActionUpdateSchema>;

// What orders would cost

/** Values and quantities are negative for sells. */
export const PieActionReviewBodySchema = z.object({
  valueOrders: z.array(z.object({ ticker: z.string(), value: z.number() })),
  quantityOrders: z.array(z.object({ ticker: z.string(), quantity: z.number() })),
});
export type PieActionReviewBody = z.infer<typeof PieActionReviewBodySchema>;

export const PieActionReviewResponseSchema = z.object({
  sharesValue: z.number(),
  /** What is paid or, after sells, paid out: positive either way. */
  total: z.number(),
  costs: z.record(z.string(), z.number()),
});

// Holdings that move between the account and a pie

export const PieImportExportPayloadSchema = z.array(
  z.object({
    ticker: z.string(),
    allShares: z.boolean(),
    /** Positive into the pie, negative out of it. */
    quantityChange: z.number(),
    /** The slice's target afterwards; 0 for one that leaves. */
    share: z.number(),
  }),
);
export type PieImportExportPayload = z.infer<typeof PieImportExportPayloadSchema>;

// Ready-made pies

const AverageAnnualReturnsSchema = z.object({
  currency: z.string().nullish(),
  backtestedDate: z.string().nullish(),
  inceptionDate: z.string().nullish(),
  lastUpdated: z.string().nullish(),
  fields: z.array(
    z.object({
      keyType: safeStringUnion(['DATE', 'LOCALIZATION']),
      /** A date, or part of a text's key: "oneYear". */
      key: z.string(),
      /** A fraction. */
      value: z.number(),
    }),
  ),
});

export const InstitutionalPieSchema = z.object({
  id: z.int(),
  name: z.string(),
  /** A higher one is a newer composition. */
  version: z.int(),
  /** Its yearly cost, as a fraction. */
  ter: z.number(),
  beta: z.number().nullish(),
  assetTypes: z.array(z.object({ key: z.string(), percent: z.number() })),
  /** Fractions, the largest first. */
  holdings: z
    .array(z.object({ ticker: z.string(), percent: z.number() }))
    .transform((holdings) => holdings.toSorted((a, b) => b.percent - a.percent)),
  groupName: z.string(),
  groupId: z.int(),
  brandName: z.string(),
  providerName: z.string(),
  averageAnnualReturns: AverageAnnualReturnsSchema.nullish(),
});
export type InstitutionalPie = z.infer<typeof InstitutionalPieSchema>;

/** Variants of one ready-made pie. */
export const InstitutionalPieGroupSchema = z.object({
  id: z.int(),
  groupName: z.string(),
  brandName: z.string(),
  providerName: z.string(),
  pieVariants: z.array(InstitutionalPieSchema),
  /** The one that is chosen first. */
  defaultPieId: z.int(),
  highlightType: safeStringUnion(['default-pie']).optional(),
});
export type InstitutionalPieGroup = z.infer<typeof InstitutionalPieGroupSchema>;

export const InstitutionalPieLabelSchema = z.object({ id: z.int(), key: z.string() });
