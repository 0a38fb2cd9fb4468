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

declare module '@/core/api/declareApiCall' {
  interface ApiCalls {
    getNotifications: typeof getNotifications;
  }
}
