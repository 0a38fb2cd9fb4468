import { memo, useMemo } from 'react';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { SliderWithInput } from '@/core/ui/slider/SliderWithInput';
import { round } from '@/core/util/rounding';
import { getSliderStepsFromRanges } from '@/core/util/sliderSteps';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { getPaymentStepRanges } from '@/features/payments/getPaymentStepRanges';
import { useAccountCurrencyCode } from '@/store/customer/customer';
import { selectPieInvestWithdraw, pieInvestWithdrawSlice } from './pieInvestWithdrawSlice';

type Props = {
  ticker: string;
  /** The most that this slice can get or give. */
  max: number;
  parentScrollViewRef: ScrollViewRef;
  onSlidingStart: () => void;
  onSlidingComplete: () => void;
};

/** Lets the customer say how much one slice gets or gives. */
export const PieCustomOrderItem = memo(function PieCustomOrderItem({ ticker, max, ...scroll }: Props) {
  const fullName = useInstrument(ticker)?.fullName ?? ticker;
  const currency = useAccountCurrencyCode();
  const change = useReduxState((state: Parameters<typeof selectPieInvestWithdraw>[0]) => {
    const current = selectPieInvestWithdraw(state);
    return current.open ? (current.dataByTicker[ticker]?.change ?? 0) : 0;
  });
  const setOrderChange = useReduxAction(pieInvestWithdrawSlice.actions.setOrderChange);
  const steps = useMemo(() => getSliderStepsFromRanges({ min: 0, max: round(max, 2), ranges: getPaymentStepRanges(0, max) }), [max]);
  return (
    <CoreView paddingHorizontal={20} testID={`pie-custom-order-item-${ticker}`}>
      <SliderWithInput
        {...scroll}
        layout="vertical"
        isAlwaysTypable
        steps={steps}
        value={change}
        onChange={(next = 0) => setOrderChange({ ticker, change: next })}
        valueUpdateModeOnStepsChanged="none"
        valueWhenEmptyOnBlur="zero"
        amountInputProps={{
          currency,
          align: 'right',
          height: 60,
          fontSize: 17,
          fontWeight: 450,
          minimumFractionDigits: 0,
          maximumFractionDigits: 2,
          placeholder: '0',
          color: 'text1',
          'aria-label': fullName,
        }}
        renderVerticalLayoutLeftContent={() => (
          <CoreRow flex={1} gap={10}>
            <InstrumentAvatarWithMarketStatus ticker={ticker} size={50} />
            <CoreText.DescriptionRegular plain flex={1} numberOfLines={2} lineHeight={20} weight={350}>
              {fullName}
            </CoreText.DescriptionRegular>
          </CoreRow>
        )}
        isLeftContentWide
        sliderContainerHeight={40}
      />
    </CoreView>
  );
});
