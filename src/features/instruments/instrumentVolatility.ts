/*
 * Asks for the volatility of one instrument by its ticker, with `retryAttempts` at 2; the answer
 * must be one of four words, and NO_DATA is a valid one.
 */
import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';

export const InstrumentVolatilitySchema = z.enum(['NO_DATA', 'LOW', 'MEDIUM', 'HIGH']);

export const useGetInstrumentVolatility = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentVolatility',
      method: 'GET',
      path: '/instrumentarium/v3/instruments-compliance/volatility',
      payload: { query: { ticker: z.string() } },
      response: InstrumentVolatilitySchema,
    },
    options: { retryAttempts: 2 },
  },
});
