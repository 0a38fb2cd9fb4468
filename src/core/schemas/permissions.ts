import { z } from 'zod';

/** What the customer answered when the platform asked; "undetermined" before that. */
export const PermissionStatusSchema = z.enum(['denied', 'undetermined', 'granted']);
export type PermissionStatus = z.infer<typeof PermissionStatusSchema>;

export const ContactsPermissionLoggingStatusSchema = PermissionStatusSchema;
