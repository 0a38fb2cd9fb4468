import type { Dealer, TradingType } from '@/core/schemas/accountKinds';
import { getTradedCategory } from '@/features/instruments/instrumentFacts';
import type { SearchResultStats } from '../results/foundInstruments';
import {
  getSearchSupportedCountriesByDealerAttribute,
  searchCategoryAttribute,
  searchDealerExclusionsAttribute,
  searchDealersWithSupportedCountriesAttribute,
  searchInstrumentIsaIneligibleAttribute,
  searchInstrumentSippIneligibleAttribute,
} from './searchFacets';

export type CountStats = { tradableInstrumentsCount: number; viewOnlyInstrumentsCount: number };

/**
 * How many of all found instruments can be bought in the account, at most, as far as counts of single properties tell: one may be
 * excluded for two reasons.
 */
export function getCountStatsForTradingTypeAndDealer(
  tradingType: TradingType,
  dealer: Dealer,
  stats: SearchResultStats,
  knownViewOnlyCount: number,
  countryOfResidence: string | undefined,
): CountStats | undefined {
  const find = (attribute: string) => stats.find((each) => each.attribute === attribute)?.data;
  const categories = find(searchCategoryAttribute);
  if (!categories) return undefined;
  const total = Object.values(categories).reduce((sum, count) => sum + count, 0);

  const getEligible = (ineligibleAttribute: string) => (categories.EQUITY ?? 0) - (find(ineligibleAttribute)?.true ?? 0);
  const eligible =
    tradingType === 'ISA'
      ? getEligible(searchInstrumentIsaIneligibleAttribute)
      : tradingType === 'SIPP'
        ? getEligible(searchInstrumentSippIneligibleAttribute)
        : (categories[tradingType] ?? categories[getTradedCategory(tradingType) ?? ''] ?? 0);

  const excluded = find(searchDealerExclusionsAttribute)?.[dealer] ?? 0;
  const restricted = find(searchDealersWithSupportedCountriesAttribute);
  const supported = find(getSearchSupportedCountriesByDealerAttribute(dealer));
  const unsupported =
    restricted && supported && countryOfResidence ? Math.max(0, (restricted[dealer] ?? 0) - (supported[countryOfResidence] ?? 0)) : 0;

  const tradable = Math.max(0, Math.min(eligible, total - excluded, total - unsupported, total - knownViewOnlyCount));
  return { tradableInstrumentsCount: tradable, viewOnlyInstrumentsCount: total - tradable };
}
