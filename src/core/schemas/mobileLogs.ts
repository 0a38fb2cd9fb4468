import { z } from 'zod';

const LogSchema = z.object({
  event_timestamp: z.string(),
  frontend: z.string(),
  log_data: z.record(z.string(), z.union([z.string(), z.number(), z.boolean()])),
});

export const ElasticMobileLogSchema = LogSchema.extend({
  log_type: z.enum(['zelvio-mobile-performance', 'zelvio-mobile-behaviour', 'zelvio-mobile-conversions']),
  log_subtype: z.enum(['behaviour_event', 'edge', 'conversion_events']),
});
export type ElasticMobileLog = z.infer<typeof ElasticMobileLogSchema>;

export const ElasticErrorLogSchema = LogSchema.extend({ log_subtype: z.literal('error') });
export type ElasticErrorLog = z.infer<typeof ElasticErrorLogSchema>;
