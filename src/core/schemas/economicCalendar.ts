import { z } from 'zod';

/** The impact of an event. */
export const CalendarEventPrioritySchema = z.literal([1, 2, 3]);
export type CalendarEventPriority = z.infer<typeof CalendarEventPrioritySchema>;

export const EconomicCalendarEventSchema = z.object({
  id: z.number(),
  indicator_id: z.number(),
  name: z.string(),
  country_name: z.string(),
  lang: z.string(),
  currency: z.string(),
  description: z.string().nullish(),
  date: z.string(),
  visible: z.number().nullish(),
  all_day: z.number().nullish(),
  tentative: z.number().nullish(),
  has_chart: z.boolean().nullish(),
  priority: CalendarEventPrioritySchema,
  type: z.string().nullish(),
  current_value: z.string().nullish(),
  previous_value: z.string().nullish(),
  estimated_value: z.string().nullish(),
  /** Tickers. */
  impactedInstruments: z.array(z.string()).nullish(),
});
export type EconomicCalendarEvent = z.infer<typeof EconomicCalendarEventSchema>;

/** One point of an indicator's history. */
export const EconomicCalendarEventIndicatorSchema = z.object({
  id: z.number(),
  date: z.string().nullable(),
  current_value: z.number().nullish(),
});
export type EconomicCalendarEventIndicator = z.infer<typeof EconomicCalendarEventIndicatorSchema>;
