import { z } from 'zod';
import { createDirectClient } from '@/core/socket/createDirectClient';

/** What the service tells of the customer's money unasked. */
export const paymentsWsClient = createDirectClient({
  events: {
    incoming: {
      /** Of many kinds: who follows one reads the rest of it. */
      'account-events': { schema: z.looseObject({ type: z.string() }) },
    },
  },
});
