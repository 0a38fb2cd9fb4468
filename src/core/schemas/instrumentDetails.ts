import { z } from 'zod';

export const InstrumentDocumentSchema = z.object({ localizationKey: z.string(), url: z.string() });
export type InstrumentDocument = z.infer<typeof InstrumentDocumentSchema>;

export const InstrumentInfoSectionSchema = z.enum(['about', 'keyFinancials', 'ratios', 'averageAnnualReturn', 'assetAllocation']);

/** By ticker. */
export const InstrumentsSellersPercentSchema = z.record(z.string(), z.number());
