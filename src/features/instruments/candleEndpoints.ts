import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { ChartCandlesResponseSchema } from '@/core/schemas/chartCandles';
import { ChartPeriodSchema } from './candles';

/** Oldest first. The first page names neither `from` nor `to`; an older one ends before `to`. The store keeps what it brings. */
export const getCandles = createEndpoint({
  access: 'read',
  route: {
    name: 'getCandles',
    method: 'GET',
    path: '/charting/v2/json/candles/:candleType',
    payload: {
      path: { candleType: z.enum(['closes', 'ohlc']) },
      query: {
        ticker: z.string(),
        period: ChartPeriodSchema,
        priceType: z.enum(['bid', 'ask']).optional(),
        size: z.number().optional(),
        /** In seconds. */
        from: z.number().optional(),
        to: z.number().optional(),
        extHours: z.boolean(),
      },
    },
    response: ChartCandlesResponseSchema,
  },
  options: { retryAttempts: 2 },
});
