import { z } from 'zod';
import { tolerantArray } from '@/core/schemas/tolerant';
import { createDirectClient } from '@/core/socket/createDirectClient';

/** In the order of the day. */
export const AllExchangeWorkingStatuses = ['PRE_MARKET', 'OPEN', 'AFTER_HOURS', 'OVERNIGHT'] as const;
export const ExchangeWorkingStatusSchema = z.enum(AllExchangeWorkingStatuses);
export type ExchangeWorkingStatus = z.infer<typeof ExchangeWorkingStatusSchema>;

export const ExchangeStatusSchema = z.enum([...AllExchangeWorkingStatuses, 'CLOSED']);
export type MarketStatus = z.infer<typeof ExchangeStatusSchema>;

export const WorkingScheduleSchema = z.object({
  id: z.number(),
  nextWorking: z.string().nullish(),
  nextClosing: z.string().nullish(),
  status: ExchangeStatusSchema.nullish().transform((status) => status ?? 'CLOSED'),
  /** Only when it has just changed. */
  previousStatus: ExchangeStatusSchema.nullish(),
});
export type WorkingSchedule = z.output<typeof WorkingScheduleSchema>;

/** When markets open and close. Every connection begins with all of them. */
export const workingSchedulesWsClient = createDirectClient({
  events: {
    incoming: {
      'working-schedule': { schema: WorkingScheduleSchema },
      'working-schedule-sync': { schema: tolerantArray(WorkingScheduleSchema) },
    },
  },
});
