import { z } from 'zod';
import { InstrumentDeviationSchema, QuoteSessionShortSchema } from './priceSessions';

export const InstrumentsListMetadataSchema = z.object({
  id: z.number(),
  localizationKey: z.string().optional(),
  icon: z.string().optional(),
  readableCaption: z.string(),
  readableDescription: z.string().optional(),
  contentsLocked: z.boolean().optional(),
  metadataLocked: z.boolean().optional(),
});
export type InstrumentsListMetadata = z.infer<typeof InstrumentsListMetadataSchema>;

export const InstrumentsListInstrumentSetSchema = z.object({
  id: z.number(),
  /** Tickers, in the order of the list. */
  instruments: z.array(z.string()),
});
export type InstrumentsListInstrumentSet = z.infer<typeof InstrumentsListInstrumentSetSchema>;

/** A list that the service keeps, such as the most traded. */
export const AutomatedInstrumentsListSchema = z.object({
  id: z.number(),
  metadata: InstrumentsListMetadataSchema,
  instrumentSet: InstrumentsListInstrumentSetSchema.optional(),
});
export type AutomatedInstrumentsList = z.infer<typeof AutomatedInstrumentsListSchema>;

export const AutomatedListPreviewCountDefault = 15;

export const AutomatedInstrumentsGroupResponseSchema = z.object({
  id: z.string(),
  nameLocalizationKey: z.string(),
  content: z.array(AutomatedInstrumentsListSchema),
  previewEnabled: z.boolean(),
  previewCount: z.number().default(AutomatedListPreviewCountDefault),
  readableName: z.string(),
});
export type AutomatedInstrumentsGroupResponse = z.infer<typeof AutomatedInstrumentsGroupResponseSchema>;

const PriceSchema = z.object({ sell: z.number(), buy: z.number(), timestamp: z.number() });

/** Prices by ticker, sent beside the lists that name them. */
export const AutomatedListComputedDataSchema = z.record(
  z.string(),
  z.object({
    price: PriceSchema,
    extendedHoursPrice: PriceSchema.extend({ session: QuoteSessionShortSchema }).optional().catch(undefined),
    deviation: InstrumentDeviationSchema.nullable(),
  }),
);
export type AutomatedListComputedData = z.infer<typeof AutomatedListComputedDataSchema>;

/** The tickers of a named list. */
export const InstrumentsListResponseSchema = z.array(z.string());
