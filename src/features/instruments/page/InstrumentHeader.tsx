import { useReduxState } from '@/core/centralStore/centralStore';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentQuote } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { CurrencyAmount } from '@/core/ui/CurrencyAmount';
import { useColors } from '@/core/ui/theme';
import {
  useLightweightChartInterval,
  useLightweightChartPeriod,
  useLightweightChartSelection,
} from '@/features/charts/lightweightChartPreferences';
import { selectDeviationForPeriod } from '../deviationsSlice';
import { DeviationText, DeviationTextSkeleton } from '../DeviationText';
import type { Instrument } from '../instrument';
import { InstrumentAvatar } from '../InstrumentAvatar';
import { instrumentDetailsFlyout } from '../instrumentDetailsFlyout';
import { InstrumentScreenPaddingHorizontal } from '../instrumentSections';
import { getMarketStatusOfSession, useMarketStatusForInstrument } from '../marketStatus';
import { MarketStatusIcon } from '../MarketStatusIcon';

type Props = { instrument: Instrument };

/** What it is, what it costs, and how that has changed. */
export function InstrumentHeader({ instrument }: Props) {
  const selection = useLightweightChartSelection();
  const current = useMarketStatusForInstrument(instrument) ?? 'CLOSED';
  const session = selection?.candle.session;
  const status = (session && getMarketStatusOfSession(session)) ?? current;
  const openDetails = instrumentDetailsFlyout.useOpen(() => ({ ticker: instrument.ticker }));
  return (
    <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal} gap={15}>
      <CoreView flexDirection="row" alignItems="center" gap={10} onPress={openDetails} testID="instrument-header">
        <InstrumentAvatar ticker={instrument.ticker} size={40} />
        <CoreView flex={1}>
          <CoreView flexDirection="row" alignItems="center" gap={5}>
            <CoreText.CaptionStrong plain lineHeight="compact" color={useColors().text2}>
              {instrument.shortName}
            </CoreText.CaptionStrong>
            {instrument.tradable && <MarketStatusIcon status={status} />}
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

/** Redrawn with every quote, and alone. While a finger is on the chart it tells what stands beneath it. */
function InstrumentPrice({ instrument }: Props) {
  const { ticker, currency, digitsPrecision } = instrument;
  const translate = useTranslate();
  const quote = useInstrumentQuote(ticker);
  const period = useLightweightChartPeriod(ticker);
  const interval = useLightweightChartInterval(ticker);
  const selection = useLightweightChartSelection();
  const formatDate = useDateFormatter('1 January 1970');
  const from = useReduxState(
    (state: Parameters<typeof selectDeviationForPeriod>[0]) => selectDeviationForPeriod(state, ticker, period)?.from,
  );
  const price = selection?.candle.close ?? quote?.buy;
  const reference = selection?.reference ?? from;
  return (
    <CoreView height={71} gap={6}>
      <CurrencyAmount.Large value={price} currency={currency} precision={digitsPrecision} testID="instrument-price" />
      {price !== undefined && reference !== undefined ? (
        <DeviationText.DescriptionStrongCompact
          newValue={price}
          oldValue={reference}
          precision={digitsPrecision}
          suffix={selection ? formatDate(selection.candle.timestamp) : interval && translate(`instrument.change.${interval}`)}
        />
      ) : (
        <DeviationTextSkeleton.DescriptionStrongCompact />
      )}
    </CoreView>
  );
}
