import { z } from 'zod';
import { type CalendarDate, readCalendarDate } from '@/core/util/calendarDate';
import { RecurringPaymentBaseSchema, RecurringPaymentIdSchema } from './recurringPayments';
import { safeStringUnion, tolerantArray } from './tolerant';

export const PieIdSchema = z.int();
export type PieId = z.infer<typeof PieIdSchema>;

export const PieBalanceStateSchema = z.object({
  /** How far the holdings have drifted from their targets. */
  status: safeStringUnion(['NO_INVESTMENT', 'ONGOING_ACTION', 'PERFECTLY_BALANCED', 'BALANCED', 'SLIGHTLY_UNBALANCED', 'VERY_UNBALANCED']),
  canRebalance: z.boolean(),
});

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
  issues: tolerantArray(PieInstrumentIssueSchema),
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

export const PieIconTypeSchema = z.enum(['ICON', 'TICKER']);
export type PieIconType = z.infer<typeof PieIconTypeSchema>;

/** What becomes of the dividends that a pie earns. */
export const PieDividendCashActionSchema = z.enum(['REINVEST', 'TO_ACCOUNT_CASH']);
export type PieDividendCashAction = z.infer<typeof PieDividendCashActionSchema>;

/** How an amount is spread over the slices. */
export const PieDistributionTypeSchema = safeStringUnion(['BY_TARGETS', 'SELF_BALANCING', 'CUSTOM']);
export type PieDistributionType = z.infer<typeof PieDistributionTypeSchema>;

/** A plan pays in while nobody looks: there is nothing custom about it. */
export const AutoInvestDistributionTypeSchema = safeStringUnion(['BY_TARGETS', 'SELF_BALANCING']);
export type AutoInvestDistributionType = z.infer<typeof AutoInvestDistributionTypeSchema>;

export const PieAutoInvestRecurringPaymentSchema = z
  .object({
    id: RecurringPaymentIdSchema,
    lastPaymentId: z.int().nullish(),
    /** Why the last one failed. "ISA_LIMIT_EXCEEDED" is the year's allowance. */
    lastPaymentError: z.string().nullish(),
  })
  .and(RecurringPaymentBaseSchema);
export type PieAutoInvestRecurringPayment = z.infer<typeof PieAutoInvestRecurringPaymentSchema>;

/** The last day of a plan, whatever time the service puts after it. */
const EndDateSchema = z.string().transform((text, context): CalendarDate => {
  const date = readCalendarDate(text);
  if (date) return date;
  context.addIssue({ code: 'custom', message: 'No such day' });
  return z.NEVER;
});

export const PieSettingsSchema = z.object({
  name: z.string(),
  /** A picture's name, or a ticker where the type says so. */
  icon: z.string().optional(),
  /** One that only newer versions know costs nobody the sight of their pie; the same holds for its dividends. */
  iconType: PieIconTypeSchema.optional().catch(undefined),
  /** In the account's currency. */
  goal: z.number().nullish(),
  endDate: EndDateSchema.optional(),
  creationDate: z.string(),
  initialInvestment: z.number().optional(),
  /** Only a pie with a plan has one. */
  recurringPayment: PieAutoInvestRecurringPaymentSchema.optional(),
  autoInvestDistributionType: AutoInvestDistributionTypeSchema.optional(),
  dividendCashAction: PieDividendCashActionSchema.optional().catch(undefined),
});
export type PieSettings = z.infer<typeof PieSettingsSchema>;

export const PieActionTypes = ['INVEST', 'WITHDRAW', 'REBALANCE', 'AUTO_INVEST'] as const;
export const PieActionTypeSchema = safeStringUnion(PieActionTypes);
export type PieActionType = z.infer<typeof PieActionTypeSchema>;

/** What the service is buying or selling for a pie, or was when it last did. */
export const PieActionSchema = z.object({
  id: z.int(),
  type: PieActionTypeSchema,
  status: safeStringUnion(['PENDING', 'FUNDING', 'EXECUTING', 'CANCELLING', 'DONE', 'FAILED']),
  /** Up to 1, when it has ended. */
  progress: z.number(),
});
export type PieAction = z.infer<typeof PieActionSchema>;

export const PieSchema = PieUpdateSchema.extend({
  settings: PieSettingsSchema,
  /** The ready-made pie that it follows. */
  institutionalPieId: z.int().optional(),
  /** Removed slices too, while their shares are held. */
  instruments: z.array(PieSliceSchema),
  action: PieActionSchema.nullish(),
});
export type Pie = z.infer<typeof PieSchema>;
