/*
 * Schemas for the two notification channels and for the status of marketing consent that the
 * service sends back.
 */
import { z } from 'zod';

/** @public */
export const NotificationSettingsParamsSchema = z.enum(['email', 'push']);

export const MarketingConsentStatusTypeSchema = z.enum(['positive', 'negative', 'undetermined']);
export type MarketingConsentStatusType = z.infer<typeof MarketingConsentStatusTypeSchema>;

export const MarketingConsentResponseSchema = z.object({ status: MarketingConsentStatusTypeSchema });
