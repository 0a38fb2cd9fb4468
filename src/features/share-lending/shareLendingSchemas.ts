import { z } from 'zod';
import { safeStringUnion } from '@/core/schemas/tolerant';

const PaginationSchema = z.object({ hasNext: z.boolean() });

export const ShareLendingDemandSchema = safeStringUnion(['HIGH', 'MEDIUM', 'LOW', 'NONE']);
export type ShareLendingDemand = z.infer<typeof ShareLendingDemandSchema>;

/** What the customer lends of one instrument. */
export const InstrumentShareLendingInfoResponseSchema = z.object({
  demand: ShareLendingDemandSchema,
  interestRate: z.number(),
  lentOutValue: z.number().optional(),
  lentOutShares: z.number().optional(),
  lentOutSharesPercent: z.number().optional(),
  collateral: z.number().optional(),
  dailyInterest: z.number().optional(),
});

export const ShareLendingAccountOverviewResponseSchema = z.object({
  interest: z.object({ lastMonth: z.number(), total: z.number() }),
  currentStats: z
    .object({ lentOutValue: z.number(), collateral: z.number(), interestRate: z.number(), dailyInterest: z.number() })
    .optional(),
  investments: z
    .array(z.object({ ticker: z.string(), lentOutValue: z.number(), lentOutShares: z.number(), lentOutSharesPercent: z.number() }))
    .optional(),
});
export type ShareLendingAccountOverviewResponse = z.infer<typeof ShareLendingAccountOverviewResponseSchema>;

/** Annual yields by ticker. */
export const ShareLendingApyResponseSchema = z.record(z.string(), z.number());

/** The bounds and the starting value of each input of the projection. */
export const ShareLendingProjectionLimitsResponseSchema = z.record(
  z.string(),
  z.object({ min: z.number(), defaultValue: z.number(), max: z.number() }),
);

export const InstrumentShareLendingPaymentSchema = z.object({
  id: z.string(),
  ticker: z.string(),
  paymentDate: z.string(),
  interest: z.number(),
});
export type InstrumentShareLendingPayment = z.infer<typeof InstrumentShareLendingPaymentSchema>;

/** One page; the next is asked for with the last payment's `paymentDate`. */
export const InstrumentShareLendingPaymentsDataSchema = z.object({
  payments: z.array(InstrumentShareLendingPaymentSchema),
  pagination: PaginationSchema,
});

const PaymentDetailsSchema = z.object({
  paymentDate: z.string(),
  lendingDateStart: z.string(),
  lendingDateEnd: z.string().optional(),
  lentOutValue: z.number(),
  interestRate: z.number(),
  dailyInterestRate: z.number(),
  interest: z.number(),
});

export const ShareLendingInstrumentPaymentDetailsResponseSchema = PaymentDetailsSchema.extend({
  ticker: z.string(),
  lentOutShares: z.number(),
  instrumentInterest: z.number().optional(),
  exchangeRate: z.number().optional(),
});
export type ShareLendingInstrumentPaymentDetailsResponse = z.infer<typeof ShareLendingInstrumentPaymentDetailsResponseSchema>;

/** One page of the whole account's payments by day. */
export const ShareLendingDailyPaymentsResponseSchema = z.object({
  payments: z.array(z.object({ transactionId: z.string(), paymentDate: z.string(), interest: z.number() })),
  pagination: PaginationSchema,
});

export const ShareLendingDailyPaymentDetailsResponseSchema = PaymentDetailsSchema.extend({
  payments: z.array(InstrumentShareLendingPaymentSchema),
});
export type ShareLendingDailyPaymentDetailsResponse = z.infer<typeof ShareLendingDailyPaymentDetailsResponseSchema>;
