import { z } from 'zod';

export const ExtendedMarketHoursPricesSettingsSchema = z.object({ enabled: z.boolean() });
export type ExtendedMarketHoursPricesSettings = z.infer<typeof ExtendedMarketHoursPricesSettingsSchema>;

export const ExtendedMarketHoursTradingConsentSchema = z.object({ accepted: z.boolean() });
export type ExtendedMarketHoursTradingConsent = z.infer<typeof ExtendedMarketHoursTradingConsentSchema>;
