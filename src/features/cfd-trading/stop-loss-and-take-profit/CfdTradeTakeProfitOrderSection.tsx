/*
 * Shows the take-profit part of a trade ticket as a switch row, with a figure field beneath it
 * while an order exists. The distance held by useProtectiveEntry is the single source of truth: it
 * decides whether the switch is on and what the field shows. Presses on the switch add or remove
 * the order, and edits in the field go back through order.set. Along the way it logs whether the
 * suggested value was used.
 */
import { memo } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { useOnce } from '@/core/util/hooks';
import { useCfdTradeSetAssociatedOrderLoggingValue } from '../ticket/cfdTradeStore';
import { CustomListItem } from './CustomListItem';
import { OrderSection, type OrderSectionProps } from './OrderSection';
import { ProtectiveField } from './ProtectiveField';
import { useProtectedTrade } from './useProtectedTrade';
import { useProtectiveEntry } from './useProtectiveEntry';

type Props = OrderSectionProps & {
  direction: TradingDirection;
  /** Of what it protects. */
  quantity: number;
  /**
   * Undefined when there is no take-profit to begin with, which also turns on the logging below.
   */
  initialDistance?: number;
  onDistanceChanged: (distance: number | undefined) => void;
};

/** Closes once enough is gained. */
export const CfdTradeTakeProfitOrderSection = memo(function CfdTradeTakeProfitOrderSection({
  direction,
  quantity,
  initialDistance,
  onDistanceChanged,
  ...section
}: Props) {
  const translate = useTranslate();
  const trade = useProtectedTrade(direction, quantity);
  const order = useProtectiveEntry('take-profit', trade, initialDistance, onDistanceChanged);
  const log = useCfdTradeSetAssociatedOrderLoggingValue();
  const hadOne = useOnce(initialDistance !== undefined);
  // Logs nothing when there was an order at the start, since its value was then not a suggestion.
  const setIsSuggested = (isSuggestedTPValueUsed: boolean) => hadOne || log({ isSuggestedTPValueUsed });
  const isOn = order.distance !== undefined;
  const toggle = () => {
    // The disabled check comes first, so a press that still reaches the switch changes no order. A
    // suggestion is logged after add() reports success, not when it fails.
    if (section.disabled) section.onDisablePress?.();
    else if (isOn) order.remove();
    else if (order.add()) setIsSuggested(true);
  };
  return (
    <OrderSection {...section} isOn={isOn}>
      <CustomListItem title={translate('cfd-trade.take-profit')} switch selected={isOn} onPress={toggle} testID="take-profit" />
      {order.distance !== undefined && trade && (
        <ProtectiveField
          kind="take-profit"
          trade={trade}
          distance={order.distance}
          parentScrollViewRef={section.parentScrollViewRef}
          onChange={(entry) => {
            // Any edit, a step included, ends the status of a suggested value.
            setIsSuggested(false);
            order.set(entry);
          }}
        />
      )}
    </OrderSection>
  );
});
