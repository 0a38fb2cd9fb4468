import { z } from 'zod';

export const RecentlyViewedInstrumentSchema = z.object({ ticker: z.string(), shortName: z.string(), fullName: z.string() });
