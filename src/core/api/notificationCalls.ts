import { z } from 'zod';
import { BackendNotificationsResponseSchema } from '@/core/schemas/notifications';
import { declareApiCall } from './declareApiCall';

/** The service's messages to the customer, newest first. */
export const getNotifications = declareApiCall({
  access: 'read',
  route: {
    name: 'getNotifications',
    method: 'GET',
    path: '/rest/notifications',
    payload: {},
    response: BackendNotificationsResponseSchema,
  },
});

export const markAsAcknowledged = declareApiCall({
  access: 'write',
  route: {
    name: 'markAsAcknowledged',
    method: 'PUT',
    path: '/rest/notifications/:ids/ack',
    /** One after the other, with commas between them. */
    payload: { path: { ids: z.array(z.string()).transform((ids) => ids.join(',')) } },
  },
});

declare module '@/core/api/declareApiCall' {
  interface ApiCalls {
    getNotifications: typeof getNotifications;
    markAsAcknowledged: typeof markAsAcknowledged;
  }
}
