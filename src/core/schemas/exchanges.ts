import { z } from 'zod';
import { InstrumentCategorySchema } from './instrumentCategory';
import { tolerantArray } from './tolerant';

export const WorkingScheduleIdSchema = z.looseObject({
  id: z.number(),
  countryCode: z.string().nullable(),
  extendedHours: z.boolean().optional(),
});
export type WorkingScheduleId = z.infer<typeof WorkingScheduleIdSchema>;

export const ExchangeResponseSchema = z.looseObject({
  enabled: z.boolean(),
  localizationKey: z.string(),
  /** Shown when the key has no text. */
  readableCaption: z.string(),
  type: InstrumentCategorySchema,
  workingSchedules: z.array(WorkingScheduleIdSchema),
});
export type ExchangeResponse = z.infer<typeof ExchangeResponseSchema>;

export const ExchangesResponseSchema = z.looseObject({ items: tolerantArray(ExchangeResponseSchema), version: z.number() });
export type ExchangesResponse = z.infer<typeof ExchangesResponseSchema>;
