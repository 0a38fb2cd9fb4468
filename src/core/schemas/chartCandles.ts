import { z } from 'zod';
import { CandleSessionSchema, type CandleSession } from './priceSessions';

/** Without `open`, `high`, `low` and `volume` when only closing prices were sent. */
export type ChartCandle = {
  timestamp: number;
  open?: number;
  high?: number;
  low?: number;
  close: number;
  volume?: number;
  session?: CandleSession | null;
};

/** Sent as a list of values: [timestamp, open, high, low, close, volume, session?] or [timestamp, close, session?]. */
export const ChartCandleSchema = z
  .custom<readonly unknown[]>(Array.isArray, 'Expected a list of values')
  .transform((values, context): ChartCandle => {
    if (values.length < 2) {
      context.addIssue(`Missing candle data. Received ${values.length} items, expected at least 2.`);
      return z.NEVER;
    }
    const number = (position: number): number => {
      const value = values[position];
      if (!Number.isFinite(value)) context.addIssue({ code: 'custom', message: 'Expected a number', path: [position] });
      return value as number;
    };
    const session = (position: number) => {
      const value = values[position];
      return value == null ? (value as null | undefined) : CandleSessionSchema.parse(value);
    };
    if (values.length < 6) return { timestamp: number(0), close: number(1), session: session(2) };
    return {
      timestamp: number(0),
      open: number(1),
      high: number(2),
      low: number(3),
      close: number(4),
      volume: number(5),
      session: session(6),
    };
  });

export const ChartCandlesResponseSchema = z.array(ChartCandleSchema.nullable());
export type ChartCandlesResponse = z.infer<typeof ChartCandlesResponseSchema>;
