import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

/** Fetched once, after the log-in. */
export const useGetPieCreationLimits = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieCreationLimits',
      method: 'GET',
      path: '/rest/autoinvest/buckets/limits',
      response: z.object({
        maxInstruments: z.int().optional().catch(undefined),
        /** The smallest amount that one instrument of a pie is bought for. */
        minInstrumentBuy: z.number().optional().catch(undefined),
      }),
    },
    options: { retryAttempts: 2 },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Until the limits are there, and for one that the service doesn't name. */
export const DEFAULT_MIN_INSTRUMENT_BUY = 1;
const DEFAULT_MAX_INSTRUMENTS = 50;

export const getMinInstrumentBuy = (): number => useGetPieCreationLimits.getData({})?.minInstrumentBuy ?? DEFAULT_MIN_INSTRUMENT_BUY;
export const getMaxInstrumentsPerPie = (): number => useGetPieCreationLimits.getData({})?.maxInstruments ?? DEFAULT_MAX_INSTRUMENTS;
