import { z } from 'zod';

export const ExtendedMarketHoursPricesSettingsSchema = z.object({ enabled: z.boolean() });

export const ExtendedMarketHoursTradingConsentSchema = z.object({ accepted: z.boolean() });
