import type { Translate } from '@/core/l10n/translate';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import type { Instrument } from '@/features/instruments/instrument';

// What the line beneath an instrument's name tells, by its type: where it is traded, or what it is.

type Type = Instrument['type'];

const typesWithoutMarket: readonly Type[] = ['FOREX', 'CRYPTO', 'FUTURES', 'INDEX', 'TREASURY'];

/** A pair of currencies is named by its description. */
export const shouldDisplayInstrumentSummaryDescription = (type: Type): boolean => type === 'FOREX';
export const shouldDisplayInstrumentSummaryShortName = (type: Type): boolean => type !== 'FOREX';

export const shouldDisplayInstrumentSummaryExchange = (type: Type, category: InstrumentCategory): boolean =>
  type === 'ETF' ? category === 'EQUITY' || category === 'CFD' : !typesWithoutMarket.includes(type);
export const shouldDisplayInstrumentSummaryTypeName = (type: Type, category: InstrumentCategory): boolean =>
  !shouldDisplayInstrumentSummaryExchange(type, category);

export const getInstrumentSummaryMarketShortName = (
  marketKey: string,
  fallbackText: string,
  translate: Translate,
  variant: string,
): string => (marketKey && translate([`${marketKey}.short.${variant}`, `${marketKey}.short`, marketKey])) || fallbackText;
