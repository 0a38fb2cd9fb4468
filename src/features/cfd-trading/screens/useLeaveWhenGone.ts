import { useEffect, useRef } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { getQuote } from '@/core/socket/quotes';
import { showAlert } from '@/core/ui/components/alerts';
import { useOnce } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { useCloseCfdPosition } from '@/features/trading/cfdOrderEndpoints';
import { usePosition } from '@/store/account/positions';
import { useCfdTradeExistingPendingOrder, useCfdTradeTickerPendingOrdersCount } from '../cfdTradeHooks';
import { cfdTradeScreen } from '../cfdTradeScreen';
import { useCfdTradeExistingOpenPositionId } from '../ticket/cfdTradeStore';
import { selectIsModifyingCfdPosition, selectIsPlacingCfdOrder } from '../workflows/placeCfdOrder';

/** As far as the price tells. */
function getReason({ code, quantity, stopPrice, trailingStopPrice, limitPrice }: OpenPosition): 'stop-loss' | 'take-profit' | 'position' {
  const quote = getQuote(code);
  if (!quote) return 'position';
  const sign = Math.sign(quantity);
  const price = quantity > 0 ? quote.buy : quote.sell;
  if ([stopPrice, trailingStopPrice].some((stop) => stop && sign * (price - stop) <= 0)) return 'stop-loss';
  return limitPrice && sign * (price - limitPrice) >= 0 ? 'take-profit' : 'position';
}

const tell = (ticker: string, what: 'position' | 'order', reason: string): void =>
  showAlert({
    title: translate(`cfd-trade.gone.${what}`, { name: getInstrument(ticker)?.fullName ?? ticker }),
    message: translate(`cfd-trade.gone.reason.${reason}`),
  });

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
  const last = useRef({ position, order, ordersCount });
  const isOwnDoing = useRef(false);
  useEffect(() => {
    isOwnDoing.current ||= isPlacing || isModifying || isClosing;
    // An order of the ticket's own ends it by itself.
    if (isPlacing || isModifying) return;
    const before = last.current;
    last.current = { position, order, ordersCount };
    const goneOrder = !order && ordersCount < before.ordersCount ? before.order : undefined;
    const gonePosition = position ? undefined : before.position;
    if (!gonePosition && !goneOrder) {
      isOwnDoing.current = isClosing;
      return;
    }
    cfdTradeScreen.closeAllModals();
    if (isOwnDoing.current || !isCurrentSession(session)) return;
    if (gonePosition) tell(gonePosition.code, 'position', getReason(gonePosition));
    else if (goneOrder) tell(goneOrder.code, 'order', 'order');
  }, [position, order, ordersCount, isPlacing, isModifying, isClosing, session]);
}
