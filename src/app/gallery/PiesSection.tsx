/*
 * Shows pie charts at several sizes and slice counts, a share indicator, deposit buttons, order
 * rows and a complete pie order review. The slices come from a generator that makes current shares
 * drift from the expected ones, so balanced and unbalanced drawing can be compared. The one piece
 * of state is the indicator's sum, which a press flips between a value below 100 and one above it.
 */
import { useState } from 'react';
import {
  ReviewOrderContainer,
  ReviewOrderFooterContainer,
  ReviewOrderSummaryList,
  ReviewOrderTearLine,
} from '@/core/ui/components/ReviewOrder';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { type PieCompositionSlice, PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieIcon } from '@/features/pies/PieIcon';
import { PieOrderItem } from '@/features/pies/PieOrderItem';
import { PieSize } from '@/features/pies/pieSizes';
import { PieSliceSumIndicator } from '@/features/pies/PieSliceSumIndicator';
import { ReviewPieHeader } from '@/features/pies/ReviewPieHeader';
import { TradeDepositButton } from '@/features/trading/TradeDepositButton';

/**
 * Splits 100 evenly for the expected share, then scales the current share by a factor that cycles
 * through 0.6, 0.8, 1, 1.2 and 1.4. For a count of 5, each slice expects 20 and currently has 12,
 * 16, 20, 24 and 28, which still total 100. The current shares total 100 only when the count is a
 * multiple of 5; with 7 they come to about 91.4. A count of 0 gives an empty array, as the mapper
 * never runs and nothing is divided.
 */
const share = (count: number): PieCompositionSlice[] =>
  Array.from({ length: count }, (_, index) => ({
    ticker: `T${index}`,
    expectedShare: 100 / count,
    currentShare: (100 / count) * (0.6 + (index % 5) * 0.2),
  }));
const noop = () => {};
/**
 * Kept at module level so its identity stays the same across renders; a component created inside
 * the section would be remounted on each one.
 */
const OrderNote = () => <CoreText.Caption>Waits for the market to open</CoreText.Caption>;

export function PiesSection() {
  // Starts under 100, so the indicator does not pulse. A press sets 118, which is over 100 and
  // turns the pulse on, and the next press returns to 72.5.
  const [sum, setSum] = useState(72.5);
  // The empty slices array covers a pie with nothing in it. The two deposit buttons cover a trade
  // within the free funds, 250 of 1000, and one beyond them, 1500 of 1000. In the review the lines
  // add up to the total: 248.75 + 0.37 + 0.88 = 250.00, so change them together.
  return (
    <CoreScrollView contentContainerStyle={{ padding: 20, gap: 24, alignItems: 'center' }}>
      <CoreRow gap={16} flexWrap="wrap" justifyContent="center">
        <PieCompositionOverview slices={share(5)} size={PieSize.ExtraSmall} renderAllSlicesAsBalanced>
          <PieIcon icon="Growth" size={26} noBackground />
        </PieCompositionOverview>
        <PieCompositionOverview slices={share(7)} size={PieSize.Medium} renderAllSlicesAsBalanced={false} />
        <PieCompositionOverview slices={[]} size={PieSize.Medium} renderAllSlicesAsBalanced />
      </CoreRow>
      <PieCompositionOverview slices={share(50)} size={PieSize.Large} renderAllSlicesAsBalanced={false}>
        <CoreText.Heading>£1,250.00</CoreText.Heading>
      </PieCompositionOverview>
      <CoreRow gap={20}>
        <PieSliceSumIndicator
          size={60}
          width={3}
          overflowWidth={5}
          progressValue={sum}
          progressColor="brand"
          overflowProgressColor="negative"
          pulse={sum > 100}
          onPress={() => setSum(sum > 100 ? 72.5 : 118)}
        />
        <TradeDepositButton tradeValue={250} freeFunds={1000} currency="GBP" sourceUI="gallery" />
        <TradeDepositButton tradeValue={1500} freeFunds={1000} currency="USD" sourceUI="gallery" />
      </CoreRow>
      <CoreView alignSelf="stretch" marginHorizontal={-20}>
        <PieOrderItem instrumentTicker="ALPN" rightText="£48.20" onPress={noop} />
        <PieOrderItem instrumentTicker="BRYT" rightText="−£12.05" BottomLeftContent={OrderNote} />
      </CoreView>
      <CoreView alignSelf="stretch" height={560}>
        <ReviewOrderContainer>
          <ReviewPieHeader name="Quiet growth" icon="Growth" slices={share(5)} />
          <ReviewOrderSummaryList
            items={[
              { type: 'key-value', label: 'Shares value', value: '~£248.75' },
              { type: 'key-value', label: 'Currency conversion', value: '£0.37', onInfoFlyoutOpen: noop },
              { type: 'key-value', label: 'Stamp duty', value: '£0.88' },
            ]}
          />
          <ReviewOrderTearLine />
          <CoreRow justifyContent="space-between" paddingHorizontal={20} paddingBottom={30}>
            <CoreText.ContentRegular>You pay</CoreText.ContentRegular>
            <CoreText.Heading monospacedDigits>£250.00</CoreText.Heading>
          </CoreRow>
          <ReviewOrderFooterContainer>
            <CoreButton.Primary text="Invest £250.00" onPress={noop} />
          </ReviewOrderFooterContainer>
        </ReviewOrderContainer>
      </CoreView>
    </CoreScrollView>
  );
}
