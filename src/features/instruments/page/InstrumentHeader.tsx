/*
 * Draws the top of an instrument's page: avatar, names, market status, price and change. The
 * ordinary header and the CFD line get their figures from one hook, which prefers the candle
 * selected on the chart and otherwise takes the live quote and the start of the chart's period.
 * The price and the change therefore switch to the past together, and the status icon follows the
 * same selection. The quote is read in the lower components, not in the header itself, so a tick
 * leaves the avatar and the names alone.
 */
import { useReduxState } from '@/core/centralStore/centralStore';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { Loader } from '@/core/ui/Loader';
import { useColors } from '@/core/ui/theme';
import { isIpoQuote } from '@/features/charts/isIpoQuote';
import {
  useLightweightChartInterval,
  useLightweightChartPeriod,
  useLightweightChartSelection,
} from '@/features/charts/lightweightChartPreferences';
import { selectDeviationForPeriod } from '../deviationsSlice';
import { DeviationText, DeviationTextSkeleton } from '../DeviationText';
import type { Instrument } from '../instrument';
import { InstrumentAvatar } from '../InstrumentAvatar';
import { InstrumentScreenPaddingHorizontal } from '../instrumentSections';
import { getMarketStatusOfSession, useMarketStatusForInstrument } from '../marketStatus';
import { MarketStatusIcon } from '../MarketStatusIcon';
import { useInstrumentDetailsOpener } from '../useInstrumentDetailsOpener';

type Props = { instrument: Instrument };

/** What it is, what it costs, and how that has changed. */
export function InstrumentHeader({ instrument }: Props) {
  // Moving along the chart redraws the whole header, because the status icon depends on the
  // selected candle too.
  const selection = useLightweightChartSelection();
  // An instrument whose status isn't known yet counts as closed.
  const current = useMarketStatusForInstrument(instrument) ?? 'CLOSED';
  const session = selection?.candle.session;
  // The session of the selected candle wins over the present one, so a candle from outside the
  // regular hours shows the icon of its own session. Without a selection, or when the session maps
  // to no status, the icon tells how the market stands now.
  const status = (session && getMarketStatusOfSession(session)) ?? current;
  // The row opens the details on a press, and while they load a small spinner takes the place of
  // the status icon.
  const details = useInstrumentDetailsOpener(instrument.ticker);
  return (
    <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal} gap={15}>
      <CoreView flexDirection="row" alignItems="center" gap={10} onPress={details.open} testID="instrument-header">
        <InstrumentAvatar ticker={instrument.ticker} size={40} />
        <CoreView flex={1}>
          <CoreView flexDirection="row" alignItems="center" gap={5}>
            <CoreText.CaptionStrong plain lineHeight="compact" color={useColors().text2}>
              {instrument.shortName}
            </CoreText.CaptionStrong>
            {details.isLoading ? (
              <Loader flex="unset" indicatorSize="small" />
            ) : (
              instrument.tradable && <MarketStatusIcon status={status} />
            )}
          </CoreView>
          <CoreText.ContentStrong plain role="heading" lineHeight="compact">
            {instrument.fullName}
          </CoreText.ContentStrong>
        </CoreView>
      </CoreView>
      <InstrumentPrice instrument={instrument} />
    </CoreView>
  );
}

/** While a finger is on the chart it tells what stands beneath it. */
function useShownPrice({ ticker }: Instrument) {
  const translate = useTranslate();
  const quote = useInstrumentQuote(ticker);
  const period = useLightweightChartPeriod(ticker);
  const interval = useLightweightChartInterval(ticker);
  const selection = useLightweightChartSelection();
  const formatDate = useDateFormatter('1 January 1970');
  // Only the price at the start of the period is taken from the deviation. The other end of the
  // comparison is the quote, which keeps the change in step with the price above it.
  const from = useReduxState(
    (state: Parameters<typeof selectDeviationForPeriod>[0]) => selectDeviationForPeriod(state, ticker, period)?.from,
  );
  // With a candle selected that closed at 105 and a reference of 100, the change goes from 100 to
  // 105 and carries the candle's date. Without one, a buy quote of 102 is set against the start of
  // the period, and the suffix names the interval. Each field falls back by itself, so a selection
  // without a reference still uses the start of the period.
  return {
    price: selection?.candle.close ?? quote?.buy,
    reference: selection?.reference ?? from,
    suffix: selection ? formatDate(selection.candle.timestamp) : interval && translate(`instrument.change.${interval}`),
  };
}

function Change({ instrument, price, reference, suffix }: Props & ReturnType<typeof useShownPrice>) {
  // Both ends are needed for a change. The test is for undefined and not for falsy, so a price of
  // 0 still counts as a price.
  if (price === undefined || reference === undefined) return <DeviationTextSkeleton.DescriptionStrongCompact />;
  return (
    <DeviationText.DescriptionStrongCompact newValue={price} oldValue={reference} precision={instrument.digitsPrecision} suffix={suffix} />
  );
}

/** Redrawn with every quote, and alone. */
function InstrumentPrice({ instrument }: Props) {
  const shown = useShownPrice(instrument);
  // The fixed height keeps the chart below in its place when the skeleton gives way to the
  // figures.
  return (
    <CoreView height={71} gap={6}>
      <CurrencyAmount.Large
        value={shown.price}
        currency={instrument.currency}
        precision={instrument.digitsPrecision}
        testID="instrument-price"
      />
      <Change instrument={instrument} {...shown} />
    </CoreView>
  );
}

/** The price of a CFD stands on its buttons. */
export function CfdInstrumentDeviation({ instrument }: Props) {
  const translate = useTranslate();
  const shown = useShownPrice(instrument);
  // The shared hook hands on just the buy price, while the test for an upcoming IPO needs the
  // whole quote.
  const quote = useInstrumentQuote(instrument.ticker);
  const { brand } = useColors();
  // Until a quote has come the IPO test is skipped, and the change shows its skeleton unless a
  // candle is selected.
  return (
    <CoreView alignItems="center" minHeight={20}>
      {quote && isIpoQuote(quote, instrument) ? (
        <CoreText.DescriptionLight weight={500} lineHeight={20} color={brand}>
          {translate('instrument.upcoming-ipo')}
        </CoreText.DescriptionLight>
      ) : (
        <Change instrument={instrument} {...shown} />
      )}
    </CoreView>
  );
}
