import { z } from 'zod';
import { AutoInvestDistributionTypeSchema } from '@/core/schemas/pies';
import { RecurringIntervalBaseSchema } from '@/core/schemas/recurringPayments';
import type { CalendarDate } from '@/core/util/calendarDate';

/** With the day that its period takes, and no other. */
const PlanRecurringPaymentSchema = z
  .object({
    amount: z.number(),
    /** Set on its way out: practice money pays a practice account's plan. */
    paymentProvider: z.literal('DEMO').optional(),
  })
  .and(RecurringIntervalBaseSchema);

const CalendarDateSchema = z.string() as unknown as z.ZodType<CalendarDate, CalendarDate>;

export const UpdatePieAutoInvestPayloadSchema = z.object({
  /** The plan's last day. */
  endDate: CalendarDateSchema,
  recurringPayment: PlanRecurringPaymentSchema,
  autoInvestDistributionType: AutoInvestDistributionTypeSchema,
});

export const SetUpPieAutoInvestPayloadSchema = UpdatePieAutoInvestPayloadSchema.extend({
  /** In the account's currency. */
  goal: z.number(),
  /** The first deposit. */
  initialInvestment: z.number(),
});
export type SetUpPieAutoInvestPayload = z.infer<typeof SetUpPieAutoInvestPayloadSchema>;

/** Without a plan its fields are left out. */
export const CreatePieRequestPayloadSchema = SetUpPieAutoInvestPayloadSchema.partial().extend({
  name: z.string(),
  icon: z.string().optional(),
  /** Target shares by ticker. */
  instrumentShares: z.record(z.string(), z.number()),
});
export type CreatePieRequestPayload = z.infer<typeof CreatePieRequestPayloadSchema>;
