/*
 * Draws the tab of an order that waits for a price: limit, stop, or both. The order type decides
 * which price selectors appear, and each writes its price to the store, from where the footer and
 * the check for orders that run at once read it. Quotes are read low in the tree, in the component
 * around each selector, and go down as props. As in the market tab, refs join the parts: a submit
 * in the slider or a price presses the footer, and the footer shakes the field that it found
 * invalid.
 */
import { type RefObject, memo, useCallback, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { type ShakeableHandle, useShakeableRef } from '@/core/ui/animations/Shakeable';
import { Hint } from '@/core/ui/components/Hint';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreView } from '@/core/ui/CoreView';
import type { HintIdentity } from '@/core/ui/hints';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { extractInstrumentPricePrecision, extractInstrumentQuantityType } from '@/features/instruments/instrumentFacts';
import { useInstrumentPriceFormatter } from '@/features/instruments/instrumentFormatters';
import {
  getEquityTradeOrderDirection,
  getEquityTradeOrderLimitPrice,
  getEquityTradeOrderStopPrice,
  getEquityTradeOrderTicker,
} from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { EquityTradeExtendedHoursToggle } from '../extended-hours/EquityTradeExtendedHoursToggle';
import { EquityOrderTimeValidityControl } from '../price-and-expiration/EquityOrderTimeValidityControl';
import { PriceSelector } from '../price-and-expiration/PriceSelector';
import { RunsAtOnce } from '../price-and-expiration/RunsAtOnce';
import { EquityTradeSlider } from '../quantity-slider/EquityTradeSlider';
import type { EquityOrderType } from './equityTicket';
import { useEquityTradeInstrument } from './equityTicketHooks';
import { EquityTradeNewOrderFooter, type NewOrderFooterHandle } from './EquityTradeNewOrderFooter';
import { EquityTradeScroller } from './EquityTradeScroller';
import { useEquityTradeOrderExecutionNotice } from './executionNotice';
import type { InvalidInputField } from './invalidInput';
import { withShouldUpdateEquityTradeComponentCheck } from './ticketRedraw';

/**
 * Leaves out MARKET, which has no price of its own, so `modes` needs no entry for it.
 */
type PendingOrderType = Exclude<EquityOrderType, 'MARKET'>;
type Mode = 'stop' | 'limit';

type Props = { orderType: PendingOrderType; onAmountChange: (amount: number) => void; footerPortalName: string };

/**
 * Shared by the two layers of a price selector: the outer one adds price, precision and selected
 * price to these and hands them all on.
 */
type PriceSelectorProps = {
  mode: Mode;
  isStopLimit: boolean;
  orderType: EquityOrderType;
  shakableRef: RefObject<ShakeableHandle | null>;
  parentScrollViewRef: ScrollViewRef;
  onSubmit: () => void;
};

/**
 * The order counts: selectors are drawn in it, and the notice about running at once goes below the
 * last one. For STOP_LIMIT that is the limit, so the notice stands after both prices.
 */
const modes: Record<PendingOrderType, readonly Mode[]> = { LIMIT: ['limit'], STOP: ['stop'], STOP_LIMIT: ['stop', 'limit'] };
const { setLimitPrice, setStopPrice } = equityTradeSlice.actions;

/** What the price means, until the customer has read it. */
export function HintComponent({ mode, isStopLimit }: Pick<PriceSelectorProps, 'mode' | 'isStopLimit'>) {
  const instrument = useEquityTradeInstrument();
  const direction = useReduxState(getEquityTradeOrderDirection);
  // Undefined while the instrument isn't known; the hint then waits, as its text depends on what
  // the instrument is counted in.
  const quantityType = instrument && extractInstrumentQuantityType(instrument);
  if (!direction || !quantityType) return null;
  // A stop price has one text in a stop order and another in a stop-limit order: for a buy,
  // `equity-stop-order-buy` or `equity-stop-limit-order-stop-price-buy`. The ids for a limit price
  // end with the quantity type as well.
  const id =
    mode === 'stop'
      ? isStopLimit
        ? `equity-stop-limit-order-stop-price-${direction}`
        : `equity-stop-order-${direction}`
      : isStopLimit
        ? `equity-stop-limit-order-limit-price-${direction}-${quantityType}`
        : `equity-limit-order-${direction}-${quantityType}`;
  // The id is put together as a plain string, so the cast is needed and the compiler can't tell
  // whether such a hint exists. A new direction or quantity type needs its hints added by hand.
  const hint = { category: 'trade', id } as HintIdentity;
  // In a stop-limit tab both hints carry the same testID; the mode is in it just for the other two
  // types.
  return <Hint {...hint} showSeparatorWhenHidden testID={isStopLimit ? 'hint-stop_limit' : `hint-${mode}`} />;
}

/**
 * Takes prices and precision as props and reads no quotes itself. Base price and precision fall
 * back to 0 while they are unknown, but a price that wasn't selected is passed on as undefined, so
 * the selector can tell it from a chosen one.
 */
const PriceSelectorContent = withShouldUpdateEquityTradeComponentCheck(function PriceSelectorContent({
  mode,
  isStopLimit,
  shakableRef,
  parentScrollViewRef,
  onSubmit,
  price,
  instrumentDigitsPrecision,
  selectedPrice,
}: PriceSelectorProps & { price?: number; instrumentDigitsPrecision?: number; selectedPrice?: number }) {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  const formatPrice = useInstrumentPriceFormatter(instrument);
  // The one place where the two modes differ in what they write. It must match the selector by
  // which `PriceSelectorComponent` reads the price back, or a field would show one price and
  // change the other.
  const change = useReduxAction(mode === 'stop' ? setStopPrice : setLimitPrice);
  // The label says stop or limit only where both are on display; a single selector is just called
  // the price.
  return (
    <CoreAnimations.Shakeable ref={shakableRef} parentScrollViewRef={parentScrollViewRef}>
      <PriceSelector
        testID={`${mode}-price-selector`}
        basePrice={price ?? 0}
        precision={instrumentDigitsPrecision ?? 0}
        selectedPrice={selectedPrice}
        onPriceChange={change}
        onSubmit={onSubmit}
        formatPrice={formatPrice}
        currency={instrument?.currency}
        parentScrollViewRef={parentScrollViewRef}
        label={translate(isStopLimit ? `PendingOrderCell.${mode === 'stop' ? 'STOP' : 'LIMIT'}` : 'UIControls.priceNoColon')}
      />
    </CoreAnimations.Shakeable>
  );
});

/**
 * Subscribes to the quote here and not in the tab, so that a new price redraws this selector
 * without the slider and the footer.
 */
const PriceSelectorComponent = memo(function PriceSelectorComponent(props: PriceSelectorProps) {
  const instrument = useEquityTradeInstrument();
  return (
    <PriceSelectorContent
      {...props}
      price={useInstrumentPrice(instrument?.ticker)}
      instrumentDigitsPrecision={instrument && extractInstrumentPricePrecision(instrument)}
      selectedPrice={useReduxState(props.mode === 'stop' ? getEquityTradeOrderStopPrice : getEquityTradeOrderLimitPrice)}
    />
  );
});

/**
 * Reads both prices whatever the type is, and passes the type along with them. Until ticker and
 * direction are known there is nothing to judge, and no notice is drawn.
 */
function TicketRunsAtOnce({ orderType }: { orderType: PendingOrderType }) {
  const ticker = useReduxState(getEquityTradeOrderTicker);
  const direction = useReduxState(getEquityTradeOrderDirection);
  const stopPrice = useReduxState(getEquityTradeOrderStopPrice);
  const limitPrice = useReduxState(getEquityTradeOrderLimitPrice);
  return ticker && direction && <RunsAtOnce type={orderType} {...{ ticker, direction, stopPrice, limitPrice }} />;
}

/** An order that waits for its price. */
export const EquityTradeStopLimit = withShouldUpdateEquityTradeComponentCheck(function EquityTradeStopLimit({
  orderType,
  onAmountChange,
  footerPortalName,
}: Props) {
  const { OrderExecutionPaddingComponent, scrollerProps, orderExecutionNoticeHasTopSeparator } = useEquityTradeOrderExecutionNotice();
  const scrollView = useRef<ScrollViewInstance>(null);
  const amount = useShakeableRef();
  const stop = useShakeableRef();
  const limit = useShakeableRef();
  const footer = useRef<NewOrderFooterHandle>(null);
  // The ref is read at the moment of the press, so this callback can stay the same for the life of
  // the tab.
  const submit = useCallback(() => footer.current?.press(), []);
  const isStopLimit = orderType === 'STOP_LIMIT';
  // Turns the name of the invalid field into the ref of what to shake; a new name in
  // `InvalidInputField` needs an entry here. In a LIMIT tab nothing is attached to `stop`, so its
  // ref is null and the optional call does nothing.
  const shake = useCallback(
    (field: InvalidInputField) => ({ quantity: amount, 'stop-price': stop, 'limit-price': limit })[field].current?.shake(),
    [amount, stop, limit],
  );
  return (
    <>
      <EquityTradeScroller ref={scrollView} {...scrollerProps}>
        <CoreView flexGrow={1} justifyContent="space-evenly" gap={20} paddingVertical={10}>
          <CoreAnimations.Shakeable ref={amount} parentScrollViewRef={scrollView}>
            <EquityTradeSlider orderType={orderType} parentScrollViewRef={scrollView} onAmountChange={onAmountChange} onSubmit={submit} />
          </CoreAnimations.Shakeable>
          {modes[orderType].map((mode) => (
            <CoreView key={mode} gap={12}>
              <PriceSelectorComponent
                mode={mode}
                isStopLimit={isStopLimit}
                orderType={orderType}
                shakableRef={mode === 'stop' ? stop : limit}
                parentScrollViewRef={scrollView}
                onSubmit={submit}
              />
              {mode === modes[orderType].at(-1) && <TicketRunsAtOnce orderType={orderType} />}
              <HintComponent mode={mode} isStopLimit={isStopLimit} />
            </CoreView>
          ))}
        </CoreView>
        <CoreView marginHorizontal={-20}>
          <EquityOrderTimeValidityControl />
          <EquityTradeExtendedHoursToggle />
        </CoreView>
        <OrderExecutionPaddingComponent />
      </EquityTradeScroller>
      <EquityTradeNewOrderFooter
        ref={footer}
        orderType={orderType}
        shakeInvalidInput={shake}
        orderExecutionNoticeHasTopSeparator={orderExecutionNoticeHasTopSeparator}
        footerPortalName={footerPortalName}
      />
    </>
  );
});
