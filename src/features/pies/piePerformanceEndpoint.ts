import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { PerformanceChartIntervalSchema } from '@/core/schemas/performanceChart';
import { PieIdSchema, PieResultSchema } from '@/core/schemas/pies';

const PiePerformanceChartDataSchema = z.object({
  /** Oldest first. */
  snapshots: z.array(
    z.object({ time: z.string(), totalValue: z.number(), netDeposit: z.number(), result: z.number(), resultCoef: z.number().nullish() }),
  ),
  liveResultCoef: z.number().nullish(),
});
export type PiePerformanceChartData = z.infer<typeof PiePerformanceChartDataSchema>;

/** What a pie was worth; the service counts on from the result that it is sent. */
export const useGetPiePerformanceChartSnapshots = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPiePerformanceChartSnapshots',
      method: 'POST',
      path: '/rest/pies/v3/pies/:pieId/snapshots',
      payload: { path: { pieId: PieIdSchema }, query: { period: PerformanceChartIntervalSchema }, body: PieResultSchema },
      response: PiePerformanceChartDataSchema,
    },
  },
});
