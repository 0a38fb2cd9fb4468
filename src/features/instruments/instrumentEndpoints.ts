import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { InstrumentSchema } from './instrument';

export const useGetInstrumentsByTickers = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsByTickers',
      method: 'POST',
      path: '/instrumentarium/v2/instruments/find',
      payload: { body: z.array(z.string()) },
      response: z.array(InstrumentSchema),
    },
    interceptors: [async ({ body }, context) => ((body as string[]).length > 0 ? context.continue() : context.ok([]))],
  },
  options: { staleAfterMs: 'never' },
});
