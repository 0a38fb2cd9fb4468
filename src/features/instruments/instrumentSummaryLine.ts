/*
 * Builds the line from parts that the instrument's type and category choose, with " · " between
 * them and falsy parts left out. One pair of checks picks short name or description, the other
 * picks market or kind of instrument. FOREX, for one, gives its description and then its type
 * name.
 */
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import { filterFalsy } from '@/core/util/collections';
import { useExchangeForInstrument } from './exchangesSlice';
import type { Instrument } from './instrument';
import { getInstrumentTypeName } from './instrumentTexts';

// What the line beneath an instrument's name tells, by its type: where it is traded, or what it is.

type Type = Instrument['type'];

const typesWithoutMarket: readonly Type[] = ['FOREX', 'CRYPTO', 'FUTURES', 'INDEX', 'TREASURY'];

/** A pair of currencies is named by its description. */
const shouldDisplayInstrumentSummaryDescription = (type: Type): boolean => type === 'FOREX';
const shouldDisplayInstrumentSummaryShortName = (type: Type): boolean => type !== 'FOREX';

/**
 * Category counts for an ETF alone: under EQUITY or CFD it shows its market, under another
 * category its type name.
 */
const shouldDisplayInstrumentSummaryExchange = (type: Type, category: InstrumentCategory): boolean =>
  type === 'ETF' ? category === 'EQUITY' || category === 'CFD' : !typesWithoutMarket.includes(type);
/**
 * Strictly the opposite of the check above, so a market that can't be found leaves a gap that no
 * type name fills.
 */
const shouldDisplayInstrumentSummaryTypeName = (type: Type, category: InstrumentCategory): boolean =>
  !shouldDisplayInstrumentSummaryExchange(type, category);

/**
 * Keys run from the narrowest to the widest; an empty key skips translation and gives the
 * fallback.
 */
const getInstrumentSummaryMarketShortName = (marketKey: string, fallbackText: string, translate: Translate, variant: string): string =>
  (marketKey && translate([`${marketKey}.short.${variant}`, `${marketKey}.short`, marketKey])) || fallbackText;

export function useInstrumentSummaryLine(instrument: Instrument | undefined): string {
  const translate = useTranslate();
  const exchange = useExchangeForInstrument(instrument);
  // Stands after the hooks, which React needs in the same order at every render.
  if (!instrument) return '';
  const { type, category, shortName, description } = instrument;
  return filterFalsy([
    shouldDisplayInstrumentSummaryShortName(type) && shortName,
    shouldDisplayInstrumentSummaryDescription(type) && description,
    shouldDisplayInstrumentSummaryExchange(type, category) &&
      exchange &&
      getInstrumentSummaryMarketShortName(exchange.localizationKey, exchange.readableCaption, translate, category),
    shouldDisplayInstrumentSummaryTypeName(type, category) && getInstrumentTypeName(type, translate, category),
  ]).join(' · ');
}
