import { z } from 'zod';
import { SubSystemSchema, TradingTypeSchema } from './accountKinds';
import { tolerantArray } from './tolerant';

/** Where a tap leads. Who offers the screen knows the rest of the payload. */
export const NotificationNavigationSchema = z.object({
  screen: z.string(),
  payload: z.record(z.string(), z.unknown()).nullish(),
});
export type NotificationNavigation = z.infer<typeof NotificationNavigationSchema>;

function parseJson(text: string, context: z.RefinementCtx): unknown {
  try {
    return JSON.parse(text);
  } catch {
    context.addIssue('No JSON');
    return z.NEVER;
  }
}

/** What comes with a push: the message that it is about, and where a tap leads. Android delivers all of it as text. */
export const PushNotificationSchema = z.object({
  /** The message's id. */
  i: z.string(),
  name: z.string(),
  /** The account that it belongs to, its sub-system and its kind. */
  acc: z.union([z.number(), z.string().regex(/^\d+$/).transform(Number)]).optional(),
  acct: SubSystemSchema.optional(),
  acctt: TradingTypeSchema.optional(),
  msg: z.string().nullish(),
  navigation: z.union([
    z.string().transform(parseJson).pipe(NotificationNavigationSchema.nullish()),
    NotificationNavigationSchema.nullish(),
  ]),
});
export type PushNotification = z.infer<typeof PushNotificationSchema>;

/** A message of the service to the customer. */
export const BackendNotificationSchema = z.object({
  id: z.string(),
  timestamp: z.string(),
  expire: z.string().nullish(),
  important: z.boolean().nullish(),
  isReceived: z.boolean().nullish(),
  type: z.string().nullish(),
  ignoreFromHistory: z.boolean().nullish(),
  key: z.string().nullish(),
  keyContext: z.record(z.string(), z.unknown()).nullish(),
  /** Null when it can't be read: the message is worth showing all the same. */
  navigation: NotificationNavigationSchema.nullish().catch(null),
  text: z.string().nullish(),
  subject: z.string().nullish(),
});
export type BackendNotification = z.infer<typeof BackendNotificationSchema>;

/** Leaves out the messages that can't be read. */
export const BackendNotificationsResponseSchema = tolerantArray(BackendNotificationSchema);

/** @public */
export const NotificationUpdateEventSchema = z.enum(['ADDED', 'ACKNOWLEDGED', 'DELETED']);

const NotificationChannelSchema = z.object({
  id: z.number(),
  type: z.enum(['in-app', 'email', 'push']),
  state: z.enum(['enabled', 'disabled', 'required', 'suspended']),
});

export const NotificationCategorySchema = z.object({
  name: z.string(),
  /** One that this version doesn't know costs itself alone. */
  channels: z
    .array(NotificationChannelSchema.nullable().catch(null))
    .transform((channels) => channels.filter((channel) => channel !== null)),
});
export type NotificationCategory = z.infer<typeof NotificationCategorySchema>;
