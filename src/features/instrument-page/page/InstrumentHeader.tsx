/*
 * Draws the head of an instrument's page: its name and market status, the price, and the change of
 * that price. useShownPrice gathers price, reference and suffix in one place, from the selected
 * candle if there is one and otherwise from the live quote, and Change turns them into a text, a
 * skeleton or nothing. The chart's selection, period and interval are read through hooks, so
 * touching the chart changes the status icon, the price and the change together. For CFDs only the
 * change is drawn, or the selected point in its stead.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useCurrencyFormatter, useDateFormatter } from '@/core/l10n/formatterHooks';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type Quote, useInstrumentQuote, usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { Loader } from '@/core/ui/Loader';
import { readCalendarDate, toCalendarDate } from '@/core/util/calendarDate';
import { Time } from '@/core/util/time';
import { useToday } from '@/core/util/timers';
import { isIpoQuote } from '@/features/charts/isIpoQuote';
import {
  useLightweightChartInterval,
  useLightweightChartPeriod,
  useLightweightChartSelection,
} from '@/features/charts/lightweightChartPreferences';
import { type Candle, type ChartPeriod, getIsChartPeriodDisplayedInUtc } from '@/features/instruments/candles';
import { useInstrumentDailyDeviation, useIsInstrumentDailyDeviationAwaited } from '@/features/instruments/deviations';
import { selectDeviationForPeriod } from '@/features/instruments/deviationsSlice';
import { DeviationText, DeviationTextSkeleton } from '@/features/instruments/DeviationText';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { selectAreInstrumentCandlesLoading, getInstrumentLightweightChartCandles } from '@/features/instruments/instrumentsSlice';
import { getMarketStatusOfSession, useMarketStatusForInstrument } from '@/features/instruments/marketStatus';
import { MarketStatusIcon, MarketStatusIconSize } from '@/features/instruments/MarketStatusIcon';
import { useInstrumentDetailsOpener } from '../details/useInstrumentDetailsOpener';
import { useIsRootInAdvancedHomeLayout } from './useIsRootInAdvancedHomeLayout';

type Props = { instrument: Instrument };

/** What it is, what it costs, and how that has changed. */
export function InstrumentHeader({ instrument, onNameLayout }: Props & { onNameLayout?: CoreViewProps['onLayout'] }) {
  const selection = useLightweightChartSelection();
  // A status that isn't known yet is shown as closed.
  const current = useMarketStatusForInstrument(instrument) ?? 'CLOSED';
  const session = selection?.candle.session;
  // A selected candle shows the market status of its own session. One without a session, or whose
  // session has no matching status, falls back to the current status.
  const status = (session && getMarketStatusOfSession(session)) ?? current;
  // While the details load, a loader of the same size takes the place of the status icon, so the
  // row doesn't shift.
  const details = useInstrumentDetailsOpener(instrument.ticker);
  return (
    <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal} gap={15}>
      <CoreRow gap={10} onPress={details.open} onLayout={onNameLayout} testID="instrument-header">
        <InstrumentAvatar ticker={instrument.ticker} size={40} />
        <CoreView flex={1}>
          <CoreRow gap={5}>
            <CoreText.CaptionStrong plain lineHeight="compact" color="text2">
              {instrument.shortName}
            </CoreText.CaptionStrong>
            {details.isLoading ? (
              <Loader
                flex="unset"
                width={MarketStatusIconSize}
                height={MarketStatusIconSize}
                indicatorSize="small"
                indicatorStyle={{ transform: [{ scale: 0.6 }] }}
              />
            ) : (
              instrument.tradable && <MarketStatusIcon status={status} />
            )}
          </CoreRow>
          <CoreText.ContentStrong plain role="heading" aria-level={1} lineHeight="compact">
            {instrument.fullName}
          </CoreText.ContentStrong>
        </CoreView>
      </CoreRow>
      <InstrumentPrice instrument={instrument} />
    </CoreView>
  );
}

/** As the chart names it: a candle of a day or more by its date in UTC. */
function getCandleDate({ timestamp }: Candle, period: ChartPeriod) {
  // Candle timestamps count seconds, while dates here need milliseconds.
  const moment = timestamp * Time.SECOND;
  // A daily candle that starts at midnight UTC still belongs to the evening before in a zone west
  // of it, so formatting the bare moment there would name the wrong day. For periods shown in
  // local time, or if no calendar date can be read, the moment itself is returned.
  return (getIsChartPeriodDisplayedInUtc(period) && readCalendarDate(new Date(moment).toISOString())) || moment;
}

/** Of which day the last change is: while the market is closed it may be an earlier one's. */
function useDayOfChange(instrument: Instrument, quote: Quote | null): string | undefined {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 January 1970');
  // Unlike in the header, an unknown status doesn't count as closed here, so the change is called
  // today's until the status is known.
  const isClosed = useMarketStatusForInstrument(instrument) === 'CLOSED';
  const today = useToday();
  // Both conditions matter. On a Sunday with a last quote from Friday the text is Friday's date,
  // but on an evening after trading the quote is of today and the text stays "today". A quote
  // without a timestamp also gives "today".
  return isClosed && quote?.timestamp && toCalendarDate(quote.timestamp) < today
    ? formatDate(quote.timestamp)
    : translate('instrument.change.today');
}

/** While a finger is on the chart it tells what stands beneath it. */
function useShownPrice(instrument: Instrument) {
  const { ticker } = instrument;
  const translate = useTranslate();
  const quote = useInstrumentQuote(ticker);
  const period = useLightweightChartPeriod(ticker);
  const interval = useLightweightChartInterval(ticker);
  const selection = useLightweightChartSelection();
  // What a month closes at isn't the price of its first day.
  const dayFormat = period === 'ONE_MONTH' ? undefined : 'numeric';
  const formatDate = useDateFormatter('custom', { day: dayFormat, month: 'long', year: 'numeric' }).format;
  // The price at which the chart's period starts to count; it serves as reference only when the
  // change isn't that of the day.
  const from = useReduxState(
    (state: Parameters<typeof selectDeviationForPeriod>[0]) => selectDeviationForPeriod(state, ticker, period)?.from,
  );
  // Lists beside the page count the day from the last close. So does a page without a chart, or with one whose points are chosen and not its span.
  const isOfDay = useIsRootInAdvancedHomeLayout() || interval === undefined || interval === 'day';
  // Hooks can't be skipped, so undefined is passed when the daily reference isn't wanted. The same
  // goes for the awaited flag below.
  const ofDay = useInstrumentDailyDeviation(isOfDay ? instrument : undefined);
  const isOfDayAwaited = useIsInstrumentDailyDeviationAwaited(isOfDay ? instrument : undefined);
  const areCandlesLoading = useReduxState((state: Parameters<typeof selectAreInstrumentCandlesLoading>[0]) =>
    selectAreInstrumentCandlesLoading(state, ticker),
  );
  const day = useDayOfChange(instrument, quote);
  // If the change isn't of the day, interval is defined and isn't 'day', and it selects the text
  // for its span.
  const span = isOfDay ? day : interval && translate(`instrument.change.${interval}`);
  // The selection overrides all four values at once, so that a price is never set against the
  // reference of something else. Suppose the quote is 110, the reference 100 and a selected candle
  // closes at 105 with its own reference of 104: the change goes from 100 to 110 over to 104 to
  // 105. A selection never waits for a reference; if it has none, Change draws nothing.
  return {
    price: selection?.candle.close ?? quote?.buy,
    reference: selection ? selection.reference : isOfDay ? ofDay : from,
    isReferenceAwaited: !selection && (isOfDay ? isOfDayAwaited : areCandlesLoading),
    suffix: selection ? formatDate(getCandleDate(selection.candle, period)) : span,
  };
}

/**
 * Picks the first case that applies: an upcoming IPO, outdated prices, an instrument no longer
 * traded, no reference, still loading, and at last the change itself. The order matters, since the
 * later cases rely on the earlier ones having returned.
 */
function Change({ instrument, price, reference, isReferenceAwaited, suffix }: Props & ReturnType<typeof useShownPrice>) {
  const translate = useTranslate();
  const quote = useInstrumentQuote(instrument.ticker);
  const asOf = useAsOf(usePricesAreOldSince());
  if (isIpoQuote(quote, instrument)) {
    return (
      <CoreText.DescriptionLight weight={500} lineHeight={20} color="brand">
        {translate('instrument.upcoming-ipo')}
      </CoreText.DescriptionLight>
    );
  }
  // A change against an outdated price would mislead, so the time of the prices replaces it.
  // Without a price there is nothing to date, and the later cases decide.
  if (asOf && price !== undefined) {
    return (
      <CoreText.DescriptionStrong color="warning" lineHeight="compact">
        {asOf}
      </CoreText.DescriptionStrong>
    );
  }
  // What isn't traded any more has no price to wait for.
  if (price === undefined && !instrument.tradable) {
    // An instrument with an ipoTime isn't labelled as non-tradable; its line stays empty.
    return instrument.ipoTime ? null : (
      <CoreText.DescriptionStrong color="text2" lineHeight="compact">
        {translate('portfolio.investments.non-tradable-investments')}
      </CoreText.DescriptionStrong>
    );
  }
  // No reference and none on its way: a skeleton would stand here for good.
  if (reference === undefined && !isReferenceAwaited) return null;
  // Whatever is missing at this point may still arrive: the price of a tradable instrument, or an
  // awaited reference.
  if (price === undefined || reference === undefined) return <DeviationTextSkeleton.DescriptionStrongCompact />;
  return (
    <DeviationText.DescriptionStrongCompact newValue={price} oldValue={reference} precision={instrument.digitsPrecision} suffix={suffix} />
  );
}

/** Redrawn with every quote, and alone. */
function InstrumentPrice({ instrument }: Props) {
  // The amount is left out only for a non-tradable instrument without a price. A tradable one gets
  // it with an undefined value until the first quote, and the minimum height holds the space
  // either way.
  const shown = useShownPrice(instrument);
  return (
    <CoreView minHeight={71} gap={6}>
      {(shown.price !== undefined || instrument.tradable) && (
        <CurrencyAmount.Large
          value={shown.price}
          currency={instrument.currency}
          precision={instrument.digitsPrecision}
          testID="instrument-price"
        />
      )}
      <Change instrument={instrument} {...shown} />
    </CoreView>
  );
}

/** A point of the chart, and how far the price has come since the one before. */
function InstrumentAreaChartDeviation({ instrument, candle, candleIndex }: Props & { candle: Candle; candleIndex: number }) {
  const { ticker, currency, digitsPrecision } = instrument;
  const period = useLightweightChartPeriod(ticker);
  // The index must refer to the same area chart candles that the selection came from. With a close
  // of 102 after one of 100 the change is from 100 to 102. The first candle has none before it, so
  // its own close is used and the change is zero.
  const previous = useReduxState(
    (state: Parameters<typeof getInstrumentLightweightChartCandles>[0]) =>
      getInstrumentLightweightChartCandles(state, ticker, period, 'AreaChart')?.[candleIndex - 1]?.close,
  );
  const format = useCurrencyFormatter('const-precision', currency, digitsPrecision);
  return (
    <CoreRow justifyContent="center">
      <CoreText.DescriptionStrong plain monospacedDigits lineHeight="compact">{`${format(candle.close)} `}</CoreText.DescriptionStrong>
      <DeviationText.DescriptionStrongCompact newValue={candle.close} oldValue={previous ?? candle.close} precision={digitsPrecision} />
    </CoreRow>
  );
}

/** The price of a CFD stands on its buttons. */
export function CfdInstrumentDeviation({ instrument }: Props) {
  const shown = useShownPrice(instrument);
  // A selected point is compared with the candle before it, not with the selection's reference as
  // in the header above. Its price is written out here as well, because the buttons go on showing
  // the live one.
  const selection = useLightweightChartSelection();
  return (
    <CoreView alignItems="center" minHeight={20}>
      {selection ? <InstrumentAreaChartDeviation {...selection} instrument={instrument} /> : <Change instrument={instrument} {...shown} />}
    </CoreView>
  );
}
