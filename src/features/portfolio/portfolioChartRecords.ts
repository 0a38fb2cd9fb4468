import { z } from 'zod';

/** One point of an account's value chart. */
export const EquityPortfolioChartSnapshotSchema = z.object({
  totalValue: z.number(),
  netDeposit: z.number(),
  result: z.number(),
  /** Of the holdings alone. */
  portfolioValue: z.number(),
  /** The money-weighted rate of return until then. */
  mwrr: z.number().nullable(),
  time: z.string(),
});
export type EquityPortfolioChartSnapshot = z.infer<typeof EquityPortfolioChartSnapshotSchema>;

/** The oldest first. */
export const EquityPortfolioChartSnapshotsSchema = z.object({
  snapshots: z.array(EquityPortfolioChartSnapshotSchema),
  /** Of the point that the client adds for the present moment. */
  liveDataPointMWRR: z.number().nullable(),
});
export type EquityPortfolioChartSnapshots = z.infer<typeof EquityPortfolioChartSnapshotsSchema>;

export const EquityPortfolioChartHeight = 180;
/** Among the charts' settings, where pies go by their ids. */
export const EquityPortfolioChartId = -1;
export const EquityPortfolioAllocationMarginHorizontal = 20;
