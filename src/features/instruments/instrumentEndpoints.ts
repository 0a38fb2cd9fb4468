import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { CfdInstrumentDeprecatedSchema, InstrumentSchema } from './instrument';

const answerNoTickers: Interceptor = async ({ body }, context) => ((body as string[]).length > 0 ? context.continue() : context.ok([]));

/** The catalogue keeps what it brings: read from there, and fetch with `fetchInstrumentsByTickers`. */
export const useGetInstrumentsByTickers = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getInstrumentsByTickers',
      method: 'POST',
      path: '/instrumentarium/v2/instruments/find',
      payload: { body: z.array(z.string()) },
      response: z.array(InstrumentSchema),
    },
    interceptors: [answerNoTickers],
    options: { isForEverybody: true },
  },
  // An answer kept here as well would stand in the way of fetching it again.
  options: { staleAfterMs: 0 },
});

export const useGetCfdInstrumentsByTickersDeprecated = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getCfdInstrumentsByTickersDeprecated',
      method: 'POST',
      path: '/rest/instruments/ALL/0',
      payload: { body: z.array(z.string()) },
      response: z.array(CfdInstrumentDeprecatedSchema),
    },
    interceptors: [answerNoTickers],
  },
  options: { staleAfterMs: 0 },
});
