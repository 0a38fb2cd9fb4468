import type { Dealer } from '@/core/schemas/accountKinds';

// What the hosted search knows of an instrument, by the names that it counts and filters by.

export const searchCategoryAttribute = 'category';
export const searchDealerExclusionsAttribute = 'dealerExclusions';
export const searchInstrumentIsaIneligibleAttribute = 'isaIneligible';
export const searchInstrumentSippIneligibleAttribute = 'sippIneligible';
export const searchDealersWithSupportedCountriesAttribute = 'dealersWithSupportedCountries';
export const getSearchSupportedCountriesByDealerAttribute = (dealer: Dealer): string => `supportedCountriesByDealer.${dealer}`;

export const getSearchDisjunctiveFacets = (dealer: Dealer | undefined): string[] => [
  searchCategoryAttribute,
  searchDealerExclusionsAttribute,
  searchInstrumentIsaIneligibleAttribute,
  searchInstrumentSippIneligibleAttribute,
  searchDealersWithSupportedCountriesAttribute,
  ...(dealer ? [getSearchSupportedCountriesByDealerAttribute(dealer)] : []),
];

export const searchAttributesToHighlight = ['shortName', 'name', 'fullName', 'exchangeName'];

export const searchAttributesToRetrieve = [
  ...searchAttributesToHighlight,
  'exchangeKey',
  'type',
  'category',
  'dealerExclusions',
  'supportedCountriesByDealer',
  'isaIneligible',
  'sippIneligible',
];

/** A little more than a screen shows: what comes with each key is read before anything is drawn. */
export const SearchHitsPerPage = 25;
