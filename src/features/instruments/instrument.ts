import { z } from 'zod';
import { InstrumentCategorySchema } from '@/core/schemas/instrumentCategory';
import { safeStringUnion } from '@/core/schemas/tolerant';

export const InstrumentTypeSchema = safeStringUnion([
  'STOCK',
  'ETF',
  'FOREX',
  'INDEX',
  'CRYPTO',
  'FUTURES',
  'TREASURY',
  'CORPACT',
  'CVR',
  'WARRANT',
]);

export const InstrumentSchema = z.object({
  ticker: z.string(),
  type: InstrumentTypeSchema,
  category: InstrumentCategorySchema,
  fullName: z.string(),
  shortName: z.string(),
  currency: z.string(),
  /** Decimals of its prices. */
  digitsPrecision: z.number(),
  /** Decimals allowed for quantities. */
  quantityPrecision: z.number(),
  tradable: z.boolean().optional(),
  isin: z.string().optional(),
  /** Not allowed in these accounts. */
  isaIneligible: z.boolean().optional(),
  sippIneligible: z.boolean().optional(),
});
export type Instrument = z.infer<typeof InstrumentSchema>;

/** Fractions of it are traded: what orders by value and pies need. */
export const isInstrumentFractional = ({ quantityPrecision }: Instrument): boolean => quantityPrecision > 0;

export const getAreValuePendingOrdersSupportedForInstrument = isInstrumentFractional;
