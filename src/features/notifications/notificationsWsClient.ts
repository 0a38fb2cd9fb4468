/*
 * Receives messages by socket, singly or as a batch. A single one must have the type `ADDED` to
 * match its schema; other types don't.
 */
import { z } from 'zod';
import { BackendNotificationSchema, BackendNotificationsResponseSchema } from '@/core/schemas/notifications';
import { createDirectClient } from '@/core/socket/createDirectClient';

export const notificationsWsClient = createDirectClient({
  events: {
    incoming: {
      'platform-message': { schema: z.object({ type: z.literal('ADDED'), message: BackendNotificationSchema }) },
      'platform-message-sync': { schema: BackendNotificationsResponseSchema },
    },
  },
});
