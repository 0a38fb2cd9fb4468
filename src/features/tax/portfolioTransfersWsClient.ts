import { z } from 'zod';
import { createDirectClient } from '@/core/socket/createDirectClient';

/** What the service tells unasked of money that moves into ISAs. */
export const portfolioTransfersWsClient = createDirectClient({
  events: { incoming: { 'isa-allowance-updated': { schema: z.unknown() } } },
});
