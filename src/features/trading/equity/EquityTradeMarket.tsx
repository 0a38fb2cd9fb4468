/*
 * Draws the tab of an order that runs at once: the avatar, a slider for the amount and a hint in a
 * scroller, then the footer that leads to the review. Slider and footer reach each other through
 * refs held here: a submit in the slider presses the footer's button, and the footer shakes the
 * slider when the input is invalid. One call of the notice hook feeds the scroller's props, the
 * padding at its end and the footer's separator, so these belong together. Amounts aren't kept
 * here but leave through the callbacks.
 */
import { memo, useCallback, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useShakeableRef } from '@/core/ui/animations/Shakeable';
import { Hint } from '@/core/ui/components/Hint';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import type { PressAction } from '@/core/ui/pressAction';
import { InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';
import { EquityTradeSlider } from '../quantity-slider/EquityTradeSlider';
import { useEquityTradeInstrument } from './equityTicketHooks';
import { EquityTradeNewOrderFooter, type NewOrderFooterHandle } from './EquityTradeNewOrderFooter';
import { EquityTradeScroller } from './EquityTradeScroller';
import { useEquityTradeOrderExecutionNotice } from './executionNotice';

/**
 * `onAmountChange` gets a bare number. Whether it is money or a number of shares is up to the
 * receiver, which looks up the choice made through `onIsValueOrderChange`.
 */
type Props = { onIsValueOrderChange: PressAction; onAmountChange: (amount: number) => void; footerPortalName: string };

/** An order that runs at once, by money or by number. */
export const EquityTradeMarket = memo(function EquityTradeMarket({ onIsValueOrderChange, onAmountChange, footerPortalName }: Props) {
  const instrument = useEquityTradeInstrument();
  const { OrderExecutionPaddingComponent, scrollerProps, orderExecutionNoticeHasTopSeparator } = useEquityTradeOrderExecutionNotice();
  const scrollView = useRef<ScrollViewInstance>(null);
  // The footer names the invalid field, but this tab has no price to enter, so it shakes the
  // amount whichever name comes.
  const amount = useShakeableRef();
  // Null until the footer has mounted, hence the optional call in `onSubmit`, which does nothing
  // before that.
  const footer = useRef<NewOrderFooterHandle>(null);
  return (
    <>
      <EquityTradeScroller ref={scrollView} {...scrollerProps}>
        <CoreView flexGrow={1} height={24} />
        <CoreView alignItems="center" marginBottom={24}>
          {instrument && <InstrumentAvatarWithMarketStatus ticker={instrument.ticker} size={60} />}
        </CoreView>
        <CoreAnimations.Shakeable ref={amount} parentScrollViewRef={scrollView} style={{ flexGrow: 1 }}>
          <EquityTradeSlider
            orderType="MARKET"
            parentScrollViewRef={scrollView}
            onAmountChange={onAmountChange}
            onIsValueOrderChange={onIsValueOrderChange}
            onSubmit={useCallback(() => footer.current?.press(), [])}
          />
        </CoreAnimations.Shakeable>
        <Hint category="trade" id="equity-market-order" marginTop={10} testID="hint-market" />
        <OrderExecutionPaddingComponent />
      </EquityTradeScroller>
      <EquityTradeNewOrderFooter
        ref={footer}
        orderType="MARKET"
        shakeInvalidInput={useCallback(() => amount.current?.shake(), [amount])}
        orderExecutionNoticeHasTopSeparator={orderExecutionNoticeHasTopSeparator}
        footerPortalName={footerPortalName}
      />
    </>
  );
});
