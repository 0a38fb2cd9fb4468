import { type ComponentType, useRef } from 'react';
import { withShouldUpdateComponentCheck } from '@/core/ui/withShouldUpdateComponentCheck';
import { useForceUpdate } from '@/core/util/hooks';
import { useFocusEffect } from './screenFocus';

/** Losing the focus draws nothing; gaining it does, if something was to be drawn meanwhile. */
export function useIsFocusedWithDeferredUnfocus(initial = false): boolean {
  const isFocused = useRef(initial);
  const hasMissedUpdate = useRef(false);
  const update = useForceUpdate();
  useFocusEffect(() => {
    isFocused.current = true;
    if (hasMissedUpdate.current) update();
    hasMissedUpdate.current = false;
    return () => void (isFocused.current = false);
  });
  if (!isFocused.current) hasMissedUpdate.current = true;
  return isFocused.current;
}

type Focused = { focused: boolean };

/** Keeps its last drawing while the screen is hidden, however often a price moves. */
export const withShouldUpdateOnlyWhileFocused = <Props extends Focused>(Component: ComponentType<Props>) =>
  withShouldUpdateComponentCheck(Component, ({ focused }) => focused);

type OrderItem = Focused & { hasBorder?: boolean; isFirstItem?: boolean; isLastItem?: boolean; hasBottomSeparator?: boolean };

/** The same for rows of orders, whose frame must fit their neighbours' at any time. */
export const withShouldUpdateTradingOrderItemCheck = <Props extends OrderItem>(Component: ComponentType<Props>) =>
  withShouldUpdateComponentCheck(Component, (next, previous) => {
    if (next.focused || !next.hasBorder !== !previous.hasBorder) return true;
    return next.hasBorder
      ? next.isFirstItem !== previous.isFirstItem || next.isLastItem !== previous.isLastItem
      : next.hasBottomSeparator !== previous.hasBottomSeparator;
  });
