import { type Translate, translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ExchangeResponse } from '@/core/schemas/exchanges';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import { filterFalsy } from '@/core/util/collections';
import { fold } from '@/core/util/text';
import { useExchangeForInstrument } from './exchangesSlice';
import type { Instrument, InstrumentType } from './instrument';
import { getInstrument } from './instrumentsStore';
import { getMarketReadableName } from './marketNames';

type Exchange = Pick<ExchangeResponse, 'localizationKey' | 'readableCaption'>;

/** "Share", and "Share CFD" where only its price is traded. */
export const getInstrumentTypeName = (type: InstrumentType, translateText: Translate, category: InstrumentCategory): string =>
  translateText([`instrument.type.${category}.${type}`, `instrument.type.${type}`]) ?? '';

const toLine = (parts: readonly (string | undefined)[]) => filterFalsy(parts).join(' • ');

/** The line beneath an instrument's name. Marks of what a search matched stay in it. */
export const buildInstrumentExtendedDescription = (
  shortName: string,
  fullName: string,
  { type, category }: Pick<Instrument, 'type' | 'category'>,
  exchangeName: string | undefined,
): string => toLine([shortName || fullName, getInstrumentTypeName(type, translate, category), exchangeName]);

export const getInstrumentExtendedDescription = (instrument: Instrument, exchange: Exchange | undefined): string =>
  buildInstrumentExtendedDescription(
    instrument.shortName,
    instrument.fullName,
    instrument,
    exchange && getMarketReadableName(exchange, translate),
  );

export function useExtendedInstrumentDescription(instrument: Instrument | null | undefined): string | undefined {
  const exchange = useExchangeForInstrument(instrument);
  // Follows the language.
  useTranslate();
  return instrument ? getInstrumentExtendedDescription(instrument, exchange) : undefined;
}

/** Every word of the query stands in one of its names, its ISIN or the name of its market. */
export function getInstrumentMatchesQuery(instrument: Instrument, exchange: Exchange | undefined, query: string): boolean {
  const { fullName, shortName, ticker, isin, description } = instrument;
  const text = fold(
    filterFalsy([fullName, shortName, ticker, isin, description, exchange && getMarketReadableName(exchange, translate)]).join('\n'),
  );
  return fold(query)
    .split(/\s+/)
    .every((word) => text.includes(word));
}

/** Small letters, so that names sort as people read them; empty for a ticker that the catalogue lacks. */
export const getInstrumentNameForSorting = (ticker: string): string => getInstrument(ticker)?.fullName.toLowerCase() ?? '';

/** By name; what has no record comes last. */
export function instrumentsLexicographicComparer(a: Instrument | undefined, b: Instrument | undefined): number {
  if (!a || !b) return Number(!a) - Number(!b);
  const [left, right] = [a.fullName.toLowerCase(), b.fullName.toLowerCase()];
  return left < right ? -1 : left > right ? 1 : 0;
}
