import { memo, useRef, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useOnce } from '@/core/util/hooks';
import { useCfdTradeSetAssociatedOrderLoggingValue } from '../ticket/cfdTradeStore';
import { CustomListItem } from './CustomListItem';
import { OrderSection, type OrderSectionProps } from './OrderSection';
import { ProtectiveField } from './ProtectiveField';
import { SegmentedControl } from './SegmentedControl';
import { useProtectedTrade } from './useProtectedTrade';
import { useProtectiveEntry } from './useProtectiveEntry';

/** "trailing" follows the price while it moves the right way. */
export type StopLossSegment = 'regular' | 'trailing';

type Props = OrderSectionProps & {
  direction: TradingDirection;
  /** Of what it protects. */
  quantity: number;
  initialStopLossDistance?: number;
  initialTrailingStopDistance?: number;
  initialSegmentId: StopLossSegment;
  onDistanceChanged: (distance: number | undefined, segment: StopLossSegment) => void;
};

/** Closes before more is lost. */
export const CfdTradeStopLossOrderSection = memo(function CfdTradeStopLossOrderSection({
  direction,
  quantity,
  initialStopLossDistance,
  initialTrailingStopDistance,
  initialSegmentId,
  onDistanceChanged,
  ...section
}: Props) {
  const translate = useTranslate();
  const trade = useProtectedTrade(direction, quantity);
  const [chosen, setChosen] = useState(initialSegmentId);
  const orders = {
    regular: useProtectiveEntry('stop-loss', trade, initialStopLossDistance, (distance) => onDistanceChanged(distance, 'regular')),
    trailing: useProtectiveEntry('trailing-stop', trade, initialTrailingStopDistance, (distance) =>
      onDistanceChanged(distance, 'trailing'),
    ),
  };
  const other = chosen === 'regular' ? 'trailing' : 'regular';
  // Another device may put one in the other's place.
  const segment = orders[chosen].distance === undefined && orders[other].distance !== undefined ? other : chosen;
  const order = orders[segment];
  const log = useCfdTradeSetAssociatedOrderLoggingValue();
  const hadOne = useOnce(initialStopLossDistance !== undefined || initialTrailingStopDistance !== undefined);
  const maybeSetSuggestedValueUsed = (isUsed: boolean, of = segment) =>
    hadOne || log(of === 'regular' ? { isSuggestedSLValueUsed: isUsed } : { isSuggestedTSValueUsed: isUsed });

  const isOn = orders.regular.distance !== undefined || orders.trailing.distance !== undefined;
  /** A position may have both. */
  const switchedOff = useRef<readonly StopLossSegment[]>([]);
  const toggle = () => {
    if (section.disabled) section.onDisablePress?.();
    else if (isOn) {
      switchedOff.current = (['regular', 'trailing'] as const).filter((id) => orders[id].distance !== undefined);
      switchedOff.current.forEach((id) => orders[id].remove());
    } else if (order.add()) {
      switchedOff.current.forEach((id) => orders[id].add());
      maybeSetSuggestedValueUsed(true);
    }
  };
  const change = (next: StopLossSegment) => {
    // Where there are both, this only shows the other.
    if (isOn && orders[next].distance === undefined) {
      if (!orders[next].add()) return;
      order.remove();
      maybeSetSuggestedValueUsed(true, next);
    }
    setChosen(next);
  };
  return (
    <OrderSection {...section} isOn={isOn}>
      <CustomListItem title={translate('cfd-trade.stop-loss')} switch selected={isOn} onPress={toggle} testID="stop-loss">
        {isOn && (
          <SegmentedControl
            segments={[
              { id: 'regular', value: translate('cfd-trade.stop-loss.regular') },
              { id: 'trailing', value: translate('cfd-trade.stop-loss.trailing') },
            ]}
            selectedSegmentId={segment}
            onValueChanged={change}
          />
        )}
      </CustomListItem>
      {order.distance !== undefined && trade && (
        <ProtectiveField
          key={segment}
          kind={segment === 'regular' ? 'stop-loss' : 'trailing-stop'}
          trade={trade}
          distance={order.distance}
          parentScrollViewRef={section.parentScrollViewRef}
          onChange={(entry) => {
            maybeSetSuggestedValueUsed(false);
            order.set(entry);
          }}
        />
      )}
    </OrderSection>
  );
});
