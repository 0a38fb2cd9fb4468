import { z } from 'zod';
import { BackendNotificationsResponseSchema } from '@/core/schemas/notifications';
import { createEndpoint } from './createEndpoint';

/** The service's messages to the customer, newest first. */
export const getNotifications = createEndpoint({
  access: 'read',
  route: { name: 'getNotifications', method: 'GET', path: '/rest/notifications', response: BackendNotificationsResponseSchema },
});

export const markAsAcknowledged = createEndpoint({
  access: 'write',
  route: {
    name: 'markAsAcknowledged',
    method: 'PUT',
    path: '/rest/notifications/:ids/ack',
    /** One after the other, with commas between them. */
    payload: { path: { ids: z.array(z.string()).transform((ids) => ids.join(',')) } },
  },
  options: { isIdempotent: true },
});
