import { z } from 'zod';
import { readCalendarDate } from '@/core/util/calendarDate';

export const RecurringIntervalPeriodSchema = z.enum(['DAY', 'WEEK', 'TWO_WEEKS', 'MONTH', 'TWO_MONTHS', 'SIX_MONTHS']);
export type RecurringIntervalPeriod = z.infer<typeof RecurringIntervalPeriodSchema>;

/** From Monday, index 0. */
export const RecurringIntervalWeekDaySchema = z.enum(['MONDAY', 'TUESDAY', 'WEDNESDAY', 'THURSDAY', 'FRIDAY', 'SATURDAY', 'SUNDAY']);
export type RecurringIntervalWeekDay = z.infer<typeof RecurringIntervalWeekDaySchema>;

export const RecurringIntervalDaySchema = z.object({ paymentPeriodicity: z.literal('DAY') });
export const RecurringIntervalWeekSchema = z.object({
  paymentPeriodicity: z.enum(['WEEK', 'TWO_WEEKS']),
  executionDayOfWeek: RecurringIntervalWeekDaySchema,
});
export const RecurringIntervalMonthSchema = z.object({
  paymentPeriodicity: z.enum(['MONTH', 'TWO_MONTHS', 'SIX_MONTHS']),
  executionDayOfMonth: z.number(),
});
const isKnownPeriod = (period: unknown) => RecurringIntervalPeriodSchema.safeParse(period).success;
/** One that a newer service knows is kept as it came: whoever changes only the amount sends it back so. */
const NewerIntervalSchema = z.object({
  paymentPeriodicity: z.string().refine((period) => !isKnownPeriod(period)),
  executionDayOfWeek: z.string().optional(),
  executionDayOfMonth: z.number().optional(),
}) as unknown as typeof RecurringIntervalDaySchema;
/** The period of any payment, also where only a newer service knows it. */
export const KeptPeriodSchema = z.string() as unknown as typeof RecurringIntervalPeriodSchema;

/** How often money is paid in, and on which day. Some records of the service call the period `periodicity`. */
export const RecurringIntervalBaseSchema = z.preprocess(
  (value) =>
    typeof value === 'object' && value !== null && 'periodicity' in value ? { paymentPeriodicity: value.periodicity, ...value } : value,
  z.union([RecurringIntervalDaySchema, RecurringIntervalWeekSchema, RecurringIntervalMonthSchema, NewerIntervalSchema]),
);
export type RecurringInterval = z.infer<typeof RecurringIntervalBaseSchema>;

/** For requests that call the period so. */
export const toPeriodicity = ({ paymentPeriodicity, ...day }: RecurringInterval) => ({ periodicity: paymentPeriodicity, ...day });

/** Whatever else the two are. */
export const getIsSameInterval = (one: unknown, other: unknown): boolean => {
  const [first, second] = [one, other].map((interval) => JSON.stringify(RecurringIntervalBaseSchema.parse(interval)));
  return first === second;
};

/** The service's own: nothing is read from it. */
export const RecurringPaymentIdSchema = z.union([z.number(), z.string()]);
export type RecurringPaymentId = z.infer<typeof RecurringPaymentIdSchema>;

/** What all recurring payments have in common; a pie's adds the pie. */
export const RecurringPaymentBaseSchema = z
  .object({
    amount: z.number(),
    currency: z.string().optional(),
    active: z.boolean(),
    paymentMethodId: z.string().nullish(),
    paymentProviderId: z.number().nullish(),
    notBefore: z.string().nullish(),
    nextExecutionDate: z.string().transform(readCalendarDate).nullish(),
  })
  .and(RecurringIntervalBaseSchema);

/** Kept by the service, and paid from a saved method. */
export const RecurringPaymentSchema = z
  .object({
    id: RecurringPaymentIdSchema,
    amount: z.number(),
    currency: z.string(),
    active: z.boolean(),
    paymentMethodId: z.string(),
    paymentProviderId: z.number().nullish(),
    /** Tells two that failed for the same reason apart, where the service tells it. */
    lastPaymentId: z.int().nullish(),
    /** The last one failed, and why. */
    lastPaymentError: z.string().nullish(),
    /** Another rhythm collects nothing earlier, where the service tells it. */
    notBefore: z.string().nullish(),
    /** As long as the rhythm stays, where the service tells it. */
    nextExecutionDate: z.string().transform(readCalendarDate).nullish(),
  })
  .and(RecurringIntervalBaseSchema);
export type RecurringPayment = z.infer<typeof RecurringPaymentSchema>;
