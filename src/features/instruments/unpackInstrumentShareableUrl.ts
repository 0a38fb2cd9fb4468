import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { TradingTypeSchema } from '@/core/schemas/accountKinds';
import { settings } from '@/core/util/buildSettings';

/** The instrument that a shared link leads to, and the kind of account in which it was shared. */
export const unpackInstrumentShareableUrl = createEndpoint({
  access: 'read',
  route: {
    name: 'unpackInstrumentShareableUrl',
    method: 'GET',
    path: '/api/instruments/shareable-url/:url',
    payload: { path: { url: z.string() } },
    response: z.object({ ticker: z.string(), tradingType: TradingTypeSchema }),
  },
  options: { baseUrl: settings.websiteUrl },
});
