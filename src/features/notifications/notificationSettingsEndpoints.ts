/*
 * Declares two REST calls on one path: a read that lists the notification categories, and a write
 * that enables or disables a single channel of a category.
 */
import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { NotificationCategorySchema } from '@/core/schemas/notifications';

const path = '/rest/notifications/categories';

export const getNotificationCategories = createEndpoint({
  access: 'read',
  route: { name: 'getNotificationCategories', method: 'GET', path, response: z.array(NotificationCategorySchema) },
});

/**
 * The category goes by name and the channel by number, so both are needed to address one switch.
 */
export const setNotificationChannelState = createEndpoint({
  access: 'write',
  route: {
    name: 'setNotificationChannelState',
    method: 'PUT',
    path: `${path}/:name/channels/:id`,
    payload: { path: { name: z.string(), id: z.number() }, body: z.object({ state: z.enum(['enabled', 'disabled']) }) },
  },
});
