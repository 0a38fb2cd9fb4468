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
export type InstrumentType = z.infer<typeof InstrumentTypeSchema>;

export const InstrumentSubclass = { CryptoFund: 'CRYPTO_FUND' } as const;

/** A kind that this app doesn't know counts as the regular hours, which every instrument has. */
export const EnabledTradingSessionsTypeSchema = z
  .enum(['REGULAR', 'REGULAR_EXTENDED', 'REGULAR_EXTENDED_OVERNIGHT'])
  .optional()
  .catch('REGULAR');

export const InstrumentSchema = z.object({
  /** Its key in the whole system; may hold small letters. */
  ticker: z.string(),
  type: InstrumentTypeSchema,
  category: InstrumentCategorySchema,
  fullName: z.string(),
  /** Its symbol. */
  shortName: z.string(),
  description: z.string().optional(),
  /** The working schedule of its market: the key of `exchangesByExchangeId`. */
  exchangeId: z.number(),
  /** Of what the service says nothing, false. */
  tradable: z.boolean().default(false) as unknown as z.ZodOptional<z.ZodBoolean>,
  /** Of its prices; "GBX" for pence. */
  currency: z.string(),
  /** Decimals of its prices. */
  digitsPrecision: z.number(),
  /** Decimals allowed for quantities. */
  quantityPrecision: z.number(),
  isin: z.string().optional(),
  /** Of what rests on futures. */
  expiryDate: z.string().optional(),
  subclasses: z.array(z.string()).optional(),
  enabledTradingSessions: EnabledTradingSessionsTypeSchema,
  /** How much a CFD moves for the money that it binds. */
  leverage: z.object({ retail: z.number(), professional: z.number() }).optional(),
  /** Not allowed in these accounts. */
  isaIneligible: z.boolean().optional(),
  sippIneligible: z.boolean().optional(),
  /** Dealers whose customers may not trade it. */
  dealerExclusions: z.array(z.string()).optional(),
  /** By dealer, the countries of residence in which it is offered; a dealer that isn't named offers it everywhere. */
  supportedCountries: z.record(z.string(), z.array(z.string())).optional(),
  ipoTime: z.string().optional(),
  /** The issue price of what was listed today. */
  initialPrice: z.number().optional(),
});
export type Instrument = z.infer<typeof InstrumentSchema>;
export type InstrumentsByTicker = Readonly<Record<string, Instrument>>;

/** The older request for CFDs names the ticker otherwise. */
export const CfdInstrumentDeprecatedSchema = InstrumentSchema.omit({ ticker: true })
  .extend({ code: z.string() })
  .transform(({ code, ...record }): Instrument => ({ ...record, ticker: code }));

export const InstrumentTradingStatusesSchema = z.object({ suspended: z.boolean(), closeOnly: z.boolean() });
