/*
 * Wraps a part of the ticket so that a gesture in one tab doesn't redraw the others, by feeding
 * the store's sliding and focus state into an update check.
 */
import type { ComponentType } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { withShouldUpdateComponentCheck } from '@/core/ui/withShouldUpdateComponentCheck';
import { getEquityTradeFocusedInputOrderType, getEquityTradeSlidingForOrderType } from '../equityTradeSelectors';
import type { EquityOrderType } from './equityTicket';

type GuardProps = { orderType: EquityOrderType; slidingForOrderType?: EquityOrderType; inputFocusedForOrderType?: EquityOrderType };

/** While the customer slides or types in one tab, only that one is drawn. */
export const shouldUpdateComponent = (next: GuardProps): boolean => {
  const gestures = [next.slidingForOrderType, next.inputFocusedForOrderType];
  // With sliding on 'LIMIT' and no focus, LIMIT updates and MARKET doesn't; with neither set, both
  // update.
  return gestures.every((type) => type === undefined) || gestures.includes(next.orderType);
};

export function withShouldUpdateEquityTradeComponentCheck<Props extends { orderType: EquityOrderType }>(
  Component: ComponentType<Props>,
): ComponentType<Props> {
  // Created once per wrapped component, outside the render function: a new component type on each
  // render would make React remount it and lose its state.
  const Guarded = withShouldUpdateComponentCheck(Component as ComponentType<Props & GuardProps>, shouldUpdateComponent);
  return function GuardedTicketPart(props: Props) {
    const slidingForOrderType = useReduxState(getEquityTradeSlidingForOrderType);
    const inputFocusedForOrderType = useReduxState(getEquityTradeFocusedInputOrderType);
    return <Guarded {...props} slidingForOrderType={slidingForOrderType} inputFocusedForOrderType={inputFocusedForOrderType} />;
  };
}
