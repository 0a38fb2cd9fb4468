/*
 * Draws one row of the allocation list: a ring with the holding's share, its names, an amount and
 * a change. The mode decides where the figures come from: 'value' takes them from the account's
 * position, 'marketPrice' from the quote and the daily reference. Amount and Change fetch their
 * own data by ticker, so the row hands them just the ticker and the mode. Both show a skeleton
 * while a figure can still be expected; when none will come, Amount shows a dash and Change
 * disappears.
 */
import { memo } from 'react';
import { useAccountCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useJoinPositionsRoom } from '@/core/socket/portfolioRooms';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { PieChart } from '@/core/ui/components/PieChart';
import { ResultText } from '@/core/ui/components/ResultText';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText, useIsTextLarge } from '@/core/ui/fontScale';
import { Skeleton } from '@/core/ui/Skeleton';
import { TavoCircle } from '@/core/ui/TavoCircle';
import { useColors } from '@/core/ui/theme';
import { Dash } from '@/core/util/symbols';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useInstrumentDailyDeviation, useIsInstrumentDailyDeviationAwaited } from '@/features/instruments/deviations';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { EquityPortfolioInvestmentFullNameText, EquityPortfolioInvestmentValueText } from '@/features/instruments/investmentTexts';
import { useEquityPositionForInstrument, useEquityPositionValueForInstrument } from '@/store/account/positions';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { useEquityPortfolioTabStore } from '../equityPortfolioTabStore';
import { useFormatShare } from './useFormatShare';

/**
 * This is a least height, not a fixed one: the row passes it through useHeightWithText as
 * minHeight, so nothing should count on rows being exactly 80 high.
 */
export const EquityPortfolioAllocationDetailsItemHeight = 80;
export type AllocationMode = 'value' | 'marketPrice';

/**
 * The last two numbers belong together: 2 percent of a circle is 7.2 degrees, and 360 - 7.2 =
 * 352.8. A slice of the least length that starts at the last start thus ends exactly where the
 * circle closes. If one changes, the other must follow.
 */
const Ring = { size: 62, innerRadius: 27, avatar: 50, leastPercent: 2, lastStart: 352.8 };

/** In degrees; a row's ring shows where in the whole the holding lies. */
export const getRingStart = (startingPercent: number): number => Math.min(Ring.lastStart, startingPercent * 3.6);
/**
 * A share of 0.3 is drawn as 2, so that it can still be seen, and a negative share is drawn by its
 * size: -5 gives 5. The text beside the ring shows the share as it is, not this length.
 */
export const getRingLength = (percent: number): number => Math.max(Math.abs(percent), Ring.leastPercent);

/**
 * Hooks can't be skipped, so in 'value' mode the quote is asked for with no ticker and the result
 * is undefined even if the store knows a price. In 'marketPrice' mode the live quote comes first,
 * and the stored price fills in until there is one.
 */
function useMarketPrice(ticker: string, mode: AllocationMode): number | undefined {
  const isNeeded = mode === 'marketPrice';
  const live = useInstrumentPrice(isNeeded ? ticker : undefined);
  const last = useEquityPortfolioTabStore(({ allocationPrices }) => allocationPrices[ticker]);
  return isNeeded ? (live ?? last) : undefined;
}

/**
 * Both skeletons stand at module level, so FadeInOut is given the same component on each render
 * instead of a new one that would be mounted afresh.
 */
const AmountSkeleton = () => <Skeleton.Bone width={90} height={26} alignSelf="flex-end" />;
const ChangeSkeleton = () => <Skeleton.Bone width={90} height={16} alignSelf="flex-end" />;

type Props = { ticker: string; percent: number; startingPercent: number; mode: AllocationMode };

/** One holding, and how much of the whole it is. */
export const EquityPortfolioAllocationDetailsItem = memo(function EquityPortfolioAllocationDetailsItem({
  ticker,
  percent,
  startingPercent,
  mode,
}: Props) {
  const { brand, stroke } = useColors();
  const instrument = useInstrument(ticker);
  const position = useEquityPositionForInstrument(ticker);
  const formatShare = useFormatShare();
  useJoinPositionsRoom([ticker]);
  // The start turns the whole ring, and the two slices together go once round from there. A
  // holding of 10 percent that follows 25 percent starts at 25 * 3.6 = 90 degrees and takes up
  // about 36; the thin slice of 90 percent fills the rest.
  const length = getRingLength(percent);
  const start = getRingStart(startingPercent);
  const isTextLarge = useIsTextLarge();
  // Where texts are large, each has a line of its own.
  const line = isTextLarge
    ? ({ alignItems: 'flex-start' } as const)
    : ({ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' } as const);
  // Without a position the second line, with short name, share and change, is left out, while the
  // full name and the amount still stand.
  return (
    <CoreRow
      minHeight={useHeightWithText(EquityPortfolioAllocationDetailsItemHeight, 44)}
      gap={12}
      paddingHorizontal={20}
      paddingVertical={isTextLarge ? 10 : 0}
      hoverPressBaseColor="hover"
      onPress={() =>
        void instrumentScreen.open({
          ticker,
          sourceUI: 'portfolio-allocation-details',
          mode: 'trading',
          shouldShowEnjoyingTheApp: false,
        })
      }
      testID={`allocation-${ticker}`}
    >
      <PieChart
        size={Ring.size}
        innerRadius={Ring.innerRadius}
        startAngle={start}
        endAngle={start + 360}
        maxSlicePaddingAngle={2}
        slices={[
          { length, height: 4, color: brand, cornerRadius: 2 },
          { length: 100 - length, height: 1, color: stroke, cornerRadius: 0 },
        ]}
      >
        <InstrumentAvatar ticker={ticker} size={Ring.avatar} />
      </PieChart>
      <CoreView flex={1}>
        <CoreView {...line} columnGap={10}>
          <EquityPortfolioInvestmentFullNameText ticker={ticker} flexShrink={1} />
          <Amount ticker={ticker} mode={mode} />
        </CoreView>
        {position && (
          <CoreView {...line} columnGap={6}>
            <CoreRow gap={6}>
              <CoreText.DescriptionLight plain color="text2" lineHeight="compact">
                {instrument?.shortName ?? ticker}
              </CoreText.DescriptionLight>
              <TavoCircle size={3} color="text2" filled />
              <CoreText.DescriptionLight plain weight={600} color="brand" lineHeight="compact" monospacedDigits testID="allocation-share">
                {formatShare(percent)}
              </CoreText.DescriptionLight>
            </CoreRow>
            <Change ticker={ticker} mode={mode} />
          </CoreView>
        )}
      </CoreView>
    </CoreRow>
  );
});

/** What isn't traded any more has no price to wait for. */
const isTraded = (instrument: Instrument | undefined) => instrument !== undefined && instrument.tradable !== false;

/**
 * The check against null lets an amount of 0 through as a real figure. The formatter follows the
 * mode: the account's currency for a value, the instrument's own price format for a price.
 */
function Amount({ ticker, mode }: { ticker: string; mode: AllocationMode }) {
  const formatValue = useAccountCurrencyFormatter('precision-2');
  const instrument = useInstrument(ticker);
  const formatPrice = useInstrumentPriceFormatter(instrument);
  const value = useEquityPositionValueForInstrument(ticker);
  const price = useMarketPrice(ticker, mode);
  const amount = mode === 'value' ? value : price;
  // This holds in both modes. An instrument that isn't in the store counts as not traded too, so a
  // missing amount then shows as a dash and not as a skeleton. An amount that is known is shown
  // either way.
  const hasNone = !isTraded(instrument);
  return (
    <CoreAnimations.FadeInOut condition={amount != null || hasNone} FalseComponent={AmountSkeleton}>
      {(amount != null || hasNone) && (
        <EquityPortfolioInvestmentValueText marginLeft={0}>
          {amount == null ? Dash : (mode === 'value' ? formatValue : formatPrice)(amount)}
        </EquityPortfolioInvestmentValueText>
      )}
    </CoreAnimations.FadeInOut>
  );
}

function Change({ ticker, mode }: { ticker: string; mode: AllocationMode }) {
  const accountCurrency = useAccountCurrencyCode();
  const instrument = useInstrument(ticker);
  const position = useEquityPositionForInstrument(ticker);
  const price = useMarketPrice(ticker, mode);
  const reference = useInstrumentDailyDeviation(instrument);
  const isReferenceAwaited = useIsInstrumentDailyDeviationAwaited(instrument);
  // Turns null into undefined, since the checks below compare with undefined alone and would take
  // null for a known figure.
  const investment = position?.investment ?? undefined;
  // Both modes are brought to one pair of old and new. An investment of 200 with a ppl of 15 gives
  // 200 and 215, and a missing ppl counts as 0. For the market price the pair is the daily
  // reference and the current price.
  const [oldValue, newValue] =
    mode === 'value' ? [investment, investment === undefined ? undefined : investment + (position?.ppl ?? 0)] : [reference, price];
  const isKnown = oldValue !== undefined && newValue !== undefined;
  // In 'value' mode nothing is waited for, so a missing investment leaves the place empty at once.
  // In 'marketPrice' mode the skeleton stays while the price is missing, provided the instrument
  // is traded and its reference is known or on its way.
  const isAwaited = mode === 'marketPrice' && isTraded(instrument) && (reference !== undefined || isReferenceAwaited);
  // This return has to stay below the hooks above, which must run in the same order on every
  // render.
  if (!isKnown && !isAwaited) return null;
  return (
    <CoreAnimations.FadeInOut condition={isKnown} FalseComponent={ChangeSkeleton} flexShrink={1} maxWidth="100%">
      {isKnown && (
        <ResultText
          oldValue={oldValue}
          newValue={newValue}
          currency={mode === 'value' ? accountCurrency : undefined}
          precision={mode === 'value' ? 2 : instrument?.digitsPrecision}
          allowOptionalPercent
          TextComponent={CoreText.DescriptionLight}
          textProps={{ textAlign: 'right', lineHeight: 'compact', numberOfLines: 1, adjustsFontSizeToFit: true }}
        />
      )}
    </CoreAnimations.FadeInOut>
  );
}
