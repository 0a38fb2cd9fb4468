import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { Time } from '@/core/util/time';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { getAccountId } from '@/store/customer/customer';

/** In the account's currency. */
export const CashIsaSummarySchema = z.object({
  total: z.number(),
  cash: z.number().optional(),
  /** Earned, and not paid yet. */
  pendingInterest: z.number().nullish(),
  stocksIsaPromoEnabled: z.boolean().nullable().default(false),
});

export const useGetCashIsaSummary = createUseEndpoint({
  endpoint: { route: { name: 'getCashIsaSummary', method: 'GET', path: '/rest/cash-charting/v1/summary', response: CashIsaSummarySchema } },
  persistence: { key: getAccountId },
  options: { garbageCollectAfterMs: 'never', refreshOnReconnect: 'always' },
});

export const CashIsaChartPeriodSchema = z.enum(['LAST_MONTH', 'LAST_YEAR', 'LAST_FIVE_YEARS', 'ALL']);
export type CashIsaChartPeriod = z.infer<typeof CashIsaChartPeriodSchema>;

/** One point of the chart. */
export const CashIsaChartSnapshotSchema = z.object({
  totalValue: CashIsaSummarySchema.shape.total,
  dailyEarnings: z.number().nullable(),
  /** A rate: 0.04 is 4 %. */
  dailyInterest: z.number().nullable(),
  pendingInterest: CashIsaSummarySchema.shape.pendingInterest,
  cash: CashIsaSummarySchema.shape.cash,
  time: z.string(),
});
export type CashIsaChartSnapshot = z.infer<typeof CashIsaChartSnapshotSchema>;

export const useGetCashIsaChartSnapshots = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCashIsaChartSnapshots',
      method: 'GET',
      path: '/rest/cash-charting/v1/snapshots',
      payload: { query: { period: CashIsaChartPeriodSchema } },
      response: z.array(CashIsaChartSnapshotSchema),
    },
  },
  options: { staleAfterMs: Time.HOUR, garbageCollectAfterMs: 'never' },
});
oldAfterMovedMoney(useGetCashIsaSummary, useGetCashIsaChartSnapshots);
