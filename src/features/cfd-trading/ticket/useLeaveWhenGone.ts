import { useEffect, useRef } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useOnce } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { useCloseCfdPosition } from '@/features/trading/cfdOrderEndpoints';
import { tellOrderEnded, tellPositionEnded } from '@/features/trading/endedMeanwhile';
import { usePosition } from '@/store/account/positions';
import { selectIsModifyingCfdPosition, selectIsPlacingCfdOrder, useIsCfdOrderUnderWay } from '../place-order/placeCfdOrder';
import { useCfdTradeExistingPendingOrder, useCfdTradeTickerPendingOrdersCount } from './cfdTradeHooks';
import { cfdTradeScreen } from './cfdTradeScreen';
import { useCfdTradeExistingOpenPositionId, useCfdTradeTicker } from './cfdTradeStore';

/** What the ticket changes may close or execute meanwhile: then there is nothing left to do here. */
export function useLeaveWhenGone(): void {
  const session = useOnce(getSessionStamp());
  const order = useCfdTradeExistingPendingOrder();
  const positionId = useCfdTradeExistingOpenPositionId();
  const position = usePosition(positionId);
  const ordersCount = useCfdTradeTickerPendingOrdersCount();
  const isPlacing = useReduxState(selectIsPlacingCfdOrder);
  const isModifying = useReduxState(selectIsModifyingCfdPosition);
  const isClosing = useCloseCfdPosition.useIsLoading({ path: { id: positionId ?? '' } });
  // Sent from an earlier ticket.
  const isUnderWay = useIsCfdOrderUnderWay(useCfdTradeTicker());
  const last = useRef({ position, order, ordersCount });
  const isOwnDoing = useRef(false);
  useEffect(() => {
    isOwnDoing.current ||= isPlacing || isModifying || isClosing || isUnderWay;
    // An order of the ticket's own ends it by itself.
    if (isPlacing || isModifying) return;
    const before = last.current;
    last.current = { position, order, ordersCount };
    const goneOrder = !order && ordersCount < before.ordersCount ? before.order : undefined;
    // One that was turned the other way isn't what the customer was about to change.
    const isThere = position && position.quantity * (before.position?.quantity ?? 0) >= 0;
    const gonePosition = isThere ? undefined : before.position;
    if (!gonePosition && !goneOrder) {
      isOwnDoing.current = isClosing || isUnderWay;
      return;
    }
    cfdTradeScreen.closeAllModals();
    if (isOwnDoing.current || !isCurrentSession(session)) return;
    if (gonePosition) tellPositionEnded(gonePosition);
    else if (goneOrder) tellOrderEnded(goneOrder);
  }, [position, order, ordersCount, isPlacing, isModifying, isClosing, isUnderWay, session]);
}
