import type { Exchange } from '@/features/instruments/exchangesSlice';
import type { InstrumentsByTicker } from '@/features/instruments/instrument';
import {
  extractInstrumentIsaIneligible,
  extractInstrumentSippIneligible,
  getInstrumentIsTradable,
} from '@/features/instruments/instrumentFacts';
import { getInstrumentExtendedDescription } from '@/features/instruments/instrumentTexts';
import type { SearchResultInstrument } from './foundInstruments';

/** Draws instruments of the catalogue as results. What it lacks is left out. */
export const mapTickersToSearchResults = (
  tickers: readonly string[],
  instrumentsByTicker: InstrumentsByTicker,
  exchangesById: Readonly<Record<number, Exchange>>,
): SearchResultInstrument[] =>
  tickers.flatMap((ticker) => {
    const instrument = instrumentsByTicker[ticker];
    if (!instrument) return [];
    const { fullName, shortName, type, category, dealerExclusions, supportedCountries } = instrument;
    const exchange = exchangesById[instrument.exchangeId];
    return {
      ticker,
      fullName,
      shortName,
      exchangeName: exchange?.readableCaption ?? '',
      exchangeKey: exchange?.localizationKey ?? '',
      type,
      category,
      description: getInstrumentExtendedDescription(instrument, exchange),
      dealerExclusions,
      supportedCountriesByDealer: supportedCountries,
      isaIneligible: extractInstrumentIsaIneligible(instrument),
      sippIneligible: extractInstrumentSippIneligible(instrument),
      tradable: getInstrumentIsTradable(instrument),
    };
  });
