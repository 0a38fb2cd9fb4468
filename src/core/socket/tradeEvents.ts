import { z } from 'zod';
import { createDirectClient } from './createDirectClient';

const schema = z.object({ ticker: z.string() });

export const positionsOpenCloseWsClient = createDirectClient({
  events: { incoming: { 'opened-position': { schema }, 'closed-position': { schema: z.object({ data: schema }) } } },
});

export const pendingOrdersCreatedWsClient = createDirectClient({ events: { incoming: { po: { schema } } } });
