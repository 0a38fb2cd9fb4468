import { z } from 'zod';
import { safeStringUnion } from './tolerant';

export const CandleSessionSchema = safeStringUnion(['regular', 'overnight', 'after', 'pre']);
export type CandleSession = z.infer<typeof CandleSessionSchema>;

/** The session of an extended-hours price: regular, after, pre, overnight. */
export const QuoteSessionShortSchema = z.enum(['R', 'A', 'P', 'O']);
export type QuoteSessionShort = z.infer<typeof QuoteSessionShortSchema>;

/** The price from which an instrument's change of the day is measured. */
export const InstrumentDeviationSchema = z.object({ price: z.number(), timestamp: z.number().optional() });
