/*
 * Turns open positions into what two kinds of chart draw: price lines with finished text and
 * colour for one, records with plain figures for the other. Both functions branch on the trading
 * type in the same way: share and coin accounts, then CFD, and an empty array for the rest.
 * Neither filters by instrument, so the first needs a list that already belongs to a single one.
 */
import { type BgnEurCurrency, getCurrencyFormatterWithBgnEurConversion, maybeConvertBgnEurPair } from '@/core/l10n/bgnEurConversion';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import type { Translate } from '@/core/l10n/translate';
import type { TradingType } from '@/core/schemas/accountKinds';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { Palette } from '@/core/ui/palettes';
import { getThemeColorNameForNumber } from '@/core/ui/theme';
import { EmptyArray } from '@/core/util/empty';
import { getCfdInstrumentProfitLoss } from '@/features/cfd-trading/cfdInstrumentEndpoints';
import { formatQuantity } from '@/features/instruments/instrumentFormatters';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { extractIsPieOnlyPosition } from '@/store/account/accountFigures';
import type { InstrumentChartPosition, InstrumentChartPositionLineInfo } from '../chartProtocol';

const SOLID = 0;
const DASHED = 3;

/** An account holds one position of a share or a coin, and any number of a CFD. */
const hasOnePosition = (tradingType: TradingType): boolean => ['EQUITY', 'ISA', 'SIPP', 'CRYPTO'].includes(tradingType);

/** The price lines of an instrument's chart. */
export function getInstrumentChartPositions(
  positions: readonly OpenPosition[],
  quantityPrecision: number | undefined,
  tradingType: TradingType,
  currencyCode: string | undefined,
  colors: Palette,
  translate: Translate,
  languageCode: string,
  displayConversionCurrency: BgnEurCurrency | undefined,
): readonly InstrumentChartPosition[] {
  const [first] = positions;
  // EmptyArray is one constant, so the result keeps its identity between calls while nothing is
  // held.
  if (!first) return EmptyArray;
  if (hasOnePosition(tradingType)) {
    // One dashed line at the average price, without a label. Further positions in the list would
    // be ignored.
    const options = { price: first.averagePrice, color: colors.strongStroke, textColor: '', text: '', lineStyle: DASHED };
    return [{ id: first.positionId, options }];
  }
  if (tradingType !== 'CFD') return EmptyArray;

  const formatResult = displayConversionCurrency
    ? getCurrencyFormatterWithBgnEurConversion(languageCode, 'precision-2', displayConversionCurrency)
    : NumberFormatters.localised.currency['precision-2'](languageCode, currencyCode);
  return positions.map(({ positionId, averagePrice, quantity, ppl }) => {
    // The sign of the quantity is the direction, so the label shows the absolute value: -2 reads
    // as a sell of 2.
    const direction = translate(quantity > 0 ? 'BuySellView.buy' : 'BuySellView.sell').toUpperCase();
    return {
      id: positionId,
      options: {
        price: averagePrice,
        color: colors[getThemeColorNameForNumber(ppl, 2, 'text2')],
        textColor: colors.mainBackground,
        text: ` ${direction} ${formatQuantity(languageCode, Math.abs(quantity), quantityPrecision)}  →  ${formatResult(ppl)}`,
        lineStyle: SOLID,
      },
    };
  });
}

/** The account's positions as the advanced chart draws and trades them: it picks those of its instrument. */
export function getInstrumentChartPositionLineInfos(
  positions: readonly OpenPosition[],
  tradingType: TradingType,
  displayConversionCurrency: BgnEurCurrency | undefined,
): readonly InstrumentChartPositionLineInfo[] {
  // The fields common to both branches below. The instrument is looked up once, at the call, and
  // one that the store doesn't hold gets an empty full name.
  const toInfo = (position: OpenPosition): InstrumentChartPositionLineInfo => ({
    id: position.positionId,
    pl: position.ppl,
    qty: position.quantity,
    avgPrice: position.averagePrice,
    side: position.quantity > 0 ? 1 : -1,
    symbol: position.code,
    fullName: getInstrument(position.code)?.fullName ?? '',
    hasSellableQuantity: !extractIsPieOnlyPosition(position),
  });
  // The display currency has no effect here: pl stays the position's own ppl.
  if (hasOnePosition(tradingType)) return positions.map(toInfo);
  if (tradingType !== 'CFD') return EmptyArray;
  // The spread comes first so that the CFD values replace pl and hasSellableQuantity. A limit or
  // stop price of null becomes undefined.
  return positions.map((position) => ({
    ...toInfo(position),
    pl: maybeConvertBgnEurPair(position.ppl, displayConversionCurrency),
    hasSellableQuantity: true,
    takeProfit: position.limitPrice ?? undefined,
    stopLoss: position.stopPrice ?? undefined,
    tpSlAdjustmentFactors: getCfdInstrumentProfitLoss(position.code),
  }));
}
