import { z } from 'zod';

export const NotificationSettingsParamsSchema = z.enum(['email', 'push']);
export type NotificationSettingsParams = z.infer<typeof NotificationSettingsParamsSchema>;

export const MarketingConsentStatusTypeSchema = z.enum(['positive', 'negative', 'undetermined']);
export type MarketingConsentStatusType = z.infer<typeof MarketingConsentStatusTypeSchema>;

export const MarketingConsentResponseSchema = z.object({ status: MarketingConsentStatusTypeSchema });
export type MarketingConsentResponse = z.infer<typeof MarketingConsentResponseSchema>;
