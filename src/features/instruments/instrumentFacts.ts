import type { TradingType } from '@/core/schemas/accountKinds';
import type { InstrumentCategory } from '@/core/schemas/instrumentCategory';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import type { Quote } from '@/core/socket/quotes';
import { readMoment } from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';
import type { Instrument, InstrumentsByTicker } from './instrument';

// What features ask of a record, so that nobody reads its fields in a way of their own.

type Maybe<Value> = Value | null | undefined;

export const extractInstrumentCurrency = ({ currency }: Instrument): string => currency;
export const extractInstrumentPricePrecision = ({ digitsPrecision }: Instrument): number => digitsPrecision;
export const extractInstrumentQuantityPrecision = ({ quantityPrecision }: Instrument): number => quantityPrecision;
export const extractInstrumentIsaIneligible = ({ isaIneligible = false }: Instrument): boolean => isaIneligible;
export const extractInstrumentSippIneligible = ({ sippIneligible = false }: Instrument): boolean => sippIneligible;

export const getInstrumentIsTradable = (instrument: Maybe<Instrument>): boolean => instrument?.tradable ?? false;

/** Fractions of it are traded: what orders by value and pies need. */
export const isInstrumentFractional = ({ quantityPrecision }: Instrument): boolean => quantityPrecision > 0;
/** @public */
export const getAreValuePendingOrdersSupportedForInstrument = isInstrumentFractional;

/** May stand in lists. The stand-in for a corporate action is held for a while, and nobody looks for it. */
export const isInstrumentVisible = (instrument: Maybe<Instrument>): boolean => !!instrument && instrument.type !== 'CORPACT';

export const extractVisibleTickers = (tickers: readonly string[], instrumentsByTicker: InstrumentsByTicker): string[] =>
  tickers.filter((ticker) => isInstrumentVisible(instrumentsByTicker[ticker]));

/** The reference time may be as old as the last return to the app, and trading ends a little before the expiry. */
export const FuturesInstrumentExpiryThreshold = Time.HOUR;

export function hasInstrumentExpired(instrument: Maybe<Instrument>, referenceMs: number): boolean {
  const expiry = readMoment(instrument?.expiryDate);
  return !!expiry && expiry.getTime() - FuturesInstrumentExpiryThreshold <= referenceMs;
}

export const extractInstrumentIsEligibleForExtendedHoursTrading = (instrument: Maybe<Instrument>): boolean =>
  (instrument?.enabledTradingSessions ?? 'REGULAR') !== 'REGULAR';

/** Its reference price comes through the room of deviations, not by request. */
export const extractInstrumentUsesWebSocketDeviation = (instrument: Maybe<Instrument>): boolean => instrument?.category === 'CRYPTO';

/** Of a price that is quoted to a tenth of its usual smallest step (7.365, 1.08312) the last digit is drawn small. */
export const extractInstrumentInsignificantDigits = ({ digitsPrecision }: Instrument): number => digitsPrecision % 2;

/** What is traded around the clock has none. */
export const extractShowInstrumentDetailsWorkingHours = ({ category }: Instrument): boolean => category !== 'CRYPTO';

/** "1:20"; nothing for what isn't traded with leverage. */
export function getInstrumentLeverage({ leverage }: Instrument, isProCfdAccount: boolean): string | undefined {
  return leverage && `1:${isProCfdAccount ? leverage.professional : leverage.retail}`;
}

export const getInstrumentCategoryForTradingType = (tradingType: Maybe<TradingType>): InstrumentCategory =>
  tradingType === 'CFD' || tradingType === 'CRYPTO' ? tradingType : 'EQUITY';

const tradedCategories: Record<TradingType, InstrumentCategory | undefined> = {
  EQUITY: 'EQUITY',
  ISA: 'EQUITY',
  SIPP: 'EQUITY',
  CFD: 'CFD',
  CRYPTO: 'CRYPTO',
  CASH_ISA: undefined,
  UNKNOWN: undefined,
};

/** What an account of this kind trades: nothing, for one that only saves. */
export const getTradedCategory = (tradingType: Maybe<TradingType>): InstrumentCategory | undefined =>
  tradingType ? tradedCategories[tradingType] : undefined;

/** What an order of that direction trades at: a customer who buys pays the higher price, the quote's `sell`. */
export const getInstrumentPriceByTradingDirection = (direction: TradingDirection, quote: Quote): number =>
  direction === 'buy' ? quote.sell : quote.buy;

export const extractInstrumentBaseLoggingProps = ({ ticker, shortName, fullName, enabledTradingSessions }: Instrument) => ({
  instrumentCode: ticker,
  instrumentTicker: shortName,
  instrumentName: fullName,
  enabledTradingSessions,
});

// In what it is counted

export type QuantityType = 'share' | 'unit' | 'warrant';

const quantityTypes: Partial<Record<Instrument['type'], QuantityType>> = {
  STOCK: 'share',
  ETF: 'share',
  WARRANT: 'warrant',
  UNKNOWN: undefined,
};

/** Nothing for coins, which are counted by their name. */
export const extractInstrumentQuantityType = ({ type, category }: Instrument): QuantityType | undefined =>
  category === 'CRYPTO' || type === 'UNKNOWN' ? undefined : (quantityTypes[type] ?? 'unit');

/** The word that follows an amount. */
export const getTranslationKeyByQuantityType = (quantityType: Maybe<QuantityType>, isSingular: boolean) => {
  if (quantityType === 'share') return isSingular ? 'Units.share' : 'Units.shares';
  if (quantityType === 'warrant') return isSingular ? 'Units.warrant' : 'Units.warrants';
  if (quantityType === 'unit') return isSingular ? 'Units.default.single' : 'Units.default';
  return 'UIControls.quantityNoColon';
};

/** The title of a quantity. */
export const getQuantityTypeLabelLocalizationKeyByQuantityType = (quantityType: QuantityType) =>
  ({ share: 'Units.label.shares', unit: 'Units.label.units', warrant: 'Units.label.warrants' } as const)[quantityType];

/** With a quantity, the word for just that many. */
export function getInstrumentUnitLocalizationKey(instrument: Instrument, quantity?: number) {
  const isSingular = quantity !== undefined && Math.abs(quantity) === 1;
  if (instrument.type === 'CVR') return isSingular ? 'Units.CVR' : 'Units.CVRs';
  return getTranslationKeyByQuantityType(extractInstrumentQuantityType(instrument), isSingular);
}
