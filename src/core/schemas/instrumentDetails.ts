import { z } from 'zod';

export const InstrumentDocumentSchema = z.object({ localizationKey: z.string(), url: z.string() });
export type InstrumentDocument = z.infer<typeof InstrumentDocumentSchema>;

export const InstrumentInfoSectionSchema = z.enum(['about', 'keyFinancials', 'ratios', 'averageAnnualReturn', 'assetAllocation']);
export type InstrumentInfoSection = z.infer<typeof InstrumentInfoSectionSchema>;

/** By ticker. */
export const InstrumentsSellersPercentSchema = z.record(z.string(), z.number());
export type InstrumentsSellersPercent = z.infer<typeof InstrumentsSellersPercentSchema>;
