import { type Ref, memo } from 'react';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { CfdTradeLimitStopOrderSection } from '../pending-orders/CfdTradeLimitStopOrderSection';
import {
  useCfdTradeDirection,
  useCfdTradeIsInputZero,
  useCfdTradeIsValueOrder,
  useCfdTradeLimitStopPrice,
  useCfdTradeOrderValue,
  useCfdTradeQuantity,
} from '../ticket/cfdTradeStore';
import { CfdTradeStopLossOrderSection } from './CfdTradeStopLossOrderSection';
import { CfdTradeTakeProfitOrderSection } from './CfdTradeTakeProfitOrderSection';
import type { ProtectiveKind } from './protectiveOrders';

type Props = {
  isPendingOrder: boolean;
  takeProfitDistance?: number;
  stopLossDistance?: number;
  trailingStopDistance?: number;
  onDistanceChanged: (distance: number | undefined, kind: ProtectiveKind) => void;
  onLimitStopValidityChanged: (isValid: boolean) => void;
  onDisablePress: () => void;
  limitStopRef: Ref<ShakeableHandle>;
  takeProfitRef: Ref<ShakeableHandle>;
  stopLossRef: Ref<ShakeableHandle>;
  parentScrollViewRef: ScrollViewRef;
};

/** Until the service has said how many units a value buys, results are told for one. */
export function getAssociatedSectionQuantity(isValueOrder: boolean, orderValue: number | undefined, quantity: number | undefined): number {
  if (!isValueOrder) return quantity ?? 0;
  return orderValue ? quantity || 1 : 0;
}

export const useAssociatedSectionQuantity = (): number =>
  getAssociatedSectionQuantity(useCfdTradeIsValueOrder() ?? false, useCfdTradeOrderValue(), useCfdTradeQuantity());

/** When the order runs, and what closes it again. */
export const AdditionalOrderSection = memo(function AdditionalOrderSection({ onDistanceChanged, parentScrollViewRef, ...props }: Props) {
  const direction = useCfdTradeDirection();
  const isInputZero = useCfdTradeIsInputZero();
  const isPriceMissing = !useCfdTradeLimitStopPrice() && props.isPendingOrder;
  const quantity = useAssociatedSectionQuantity();
  if (!direction) return null;
  const common = { parentScrollViewRef, direction, hasBottomSeparator: true };
  const protective = { ...common, quantity, disabled: isInputZero || isPriceMissing, onDisablePress: props.onDisablePress };
  return (
    <>
      <CfdTradeLimitStopOrderSection
        {...common}
        orderSectionRef={props.limitStopRef}
        onLimitStopValidityChanged={props.onLimitStopValidityChanged}
      />
      <CfdTradeTakeProfitOrderSection
        {...protective}
        orderSectionRef={props.takeProfitRef}
        initialDistance={props.takeProfitDistance}
        onDistanceChanged={(distance) => onDistanceChanged(distance, 'take-profit')}
      />
      <CfdTradeStopLossOrderSection
        {...protective}
        orderSectionRef={props.stopLossRef}
        initialStopLossDistance={props.stopLossDistance}
        initialTrailingStopDistance={props.trailingStopDistance}
        initialSegmentId={props.trailingStopDistance === undefined ? 'regular' : 'trailing'}
        onDistanceChanged={(distance, segment) => onDistanceChanged(distance, segment === 'regular' ? 'stop-loss' : 'trailing-stop')}
      />
    </>
  );
});
