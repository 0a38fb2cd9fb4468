import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { orEmptyText } from '@/core/schemas/tolerant';

/** In per cent, as are all shares of a fund here. */
export const BaseEtfAssetAllocationSchema = z.object({ percentage: z.number() });
export type BaseEtfAssetAllocation = z.infer<typeof BaseEtfAssetAllocationSchema>;

export const EtfHoldingsInstrumentSchema = BaseEtfAssetAllocationSchema.extend({
  /** Empty for what has none. */
  ticker: z.string(),
  /** Of what isn't in the catalogue, such as cash. */
  externalName: z.string().optional(),
});
export type EtfHolding = z.infer<typeof EtfHoldingsInstrumentSchema>;
export const EtfSectorSchema = BaseEtfAssetAllocationSchema.extend({ name: z.string() });
export type EtfSector = z.infer<typeof EtfSectorSchema>;
export const EtfRegionSchema = BaseEtfAssetAllocationSchema.extend({ countryCode: z.string().nullable(), name: z.string() });
export type EtfRegion = z.infer<typeof EtfRegionSchema>;

/** In per cent a year. */
const yearly = z.number().nullish();
export const EtfPerformanceSchema = z.object({ oneYear: yearly, threeYear: yearly, fiveYear: yearly });

const figure = z.number().nullish();
export const EtfKeyStatsSchema = z.object({
  expenseRatio: figure,
  totalNetAssetValue: figure,
  equityBeta: figure,
  priceEarnings: figure,
  dividendDistribution: z.string().nullish(),
  dividendYield: figure,
});

const EtfFundamentalsSchema = EtfKeyStatsSchema.extend({
  description: z.string().nullish(),
  holdingsCount: z.number().nullish(),
  /** The largest. */
  holdings: z.array(EtfHoldingsInstrumentSchema).optional(),
  sectors: z.array(EtfSectorSchema).optional(),
  regions: z.array(EtfRegionSchema).optional(),
  performance: EtfPerformanceSchema.nullish(),
});
export type EtfFundamentals = z.infer<typeof EtfFundamentalsSchema>;

export const useGetEtfFundamentalsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEtfFundamentals',
      method: 'GET',
      path: '/rest/v2/exchange-traded-funds',
      payload: { query: { ticker: z.string() } },
      response: orEmptyText(EtfFundamentalsSchema).transform((fundamentals) => fundamentals || null),
    },
    options: { retryAttempts: 2 },
  },
});

export const useGetEtfFundamentalsAllHoldingsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getEtfFundamentalsAllHoldings',
      method: 'GET',
      path: '/rest/v2/exchange-traded-funds/holdings',
      payload: { query: { ticker: z.string() } },
      response: z.array(EtfHoldingsInstrumentSchema),
    },
  },
});
