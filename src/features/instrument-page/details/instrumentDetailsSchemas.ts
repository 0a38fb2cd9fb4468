/*
 * Describes a document as a text key with a URL, and names the possible information sections.
 */
import { z } from 'zod';

export const InstrumentDocumentSchema = z.object({ localizationKey: z.string(), url: z.string() });
export type InstrumentDocument = z.infer<typeof InstrumentDocumentSchema>;

/** @public */
export const InstrumentInfoSectionSchema = z.enum(['about', 'keyFinancials', 'ratios', 'averageAnnualReturn', 'assetAllocation']);
