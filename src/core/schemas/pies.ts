import { z } from 'zod';
import { safeStringUnion } from './tolerant';

export const PieIdSchema = z.int();
export type PieId = z.infer<typeof PieIdSchema>;

export const PieBalanceStateSchema = z.object({
  /** How far the holdings have drifted from their targets. */
  status: safeStringUnion(['NO_INVESTMENT', 'ONGOING_ACTION', 'PERFECTLY_BALANCED', 'BALANCED', 'SLIGHTLY_UNBALANCED', 'VERY_UNBALANCED']),
  canRebalance: z.boolean(),
});
export type PieBalanceState = z.infer<typeof PieBalanceStateSchema>;

export const PieResultSchema = z.object({
  priceAvgInvestedValue: z.number(),
  priceAvgValue: z.number(),
  priceAvgResult: z.number(),
  /** The result as a fraction of the invested value. */
  priceAvgResultCoef: z.number(),
  /** Waits inside the pie to be invested. */
  cash: z.number(),
});
export type PieResult = z.infer<typeof PieResultSchema>;

export const PieInstrumentIssueSchema = z.object({
  /** Part of the keys of its texts. */
  name: z.string(),
  severity: z.enum(['INFORMATIVE', 'REVERSIBLE', 'IRREVERSIBLE']),
});
export type PieInstrumentIssue = z.infer<typeof PieInstrumentIssueSchema>;

export const PieSliceSchema = z.object({
  ticker: z.string(),
  /** A fraction; 0 marks a slice that was removed while its shares are still held. */
  expectedShare: z.number(),
  currentShare: z.number(),
  ownedQuantity: z.number(),
  result: PieResultSchema.pick({ priceAvgInvestedValue: true, priceAvgValue: true, priceAvgResult: true }),
  issues: z.array(PieInstrumentIssueSchema),
});
export type PieSlice = z.infer<typeof PieSliceSchema>;

/** The part of a pie that the portfolio room keeps current. The whole record extends it. */
export const PieUpdateSchema = z.object({
  id: PieIdSchema,
  balanceState: PieBalanceStateSchema,
  /** Towards the goal, as a fraction. */
  progress: z.number().nullable(),
  result: PieResultSchema,
  dividendDetails: z.object({ gained: z.number(), inCash: z.number(), reinvested: z.number() }),
  instruments: z.array(PieSliceSchema).optional(),
});
export type PieUpdate = z.infer<typeof PieUpdateSchema>;
