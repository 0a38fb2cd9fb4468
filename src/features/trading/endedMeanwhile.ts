import { translate } from '@/core/l10n/translate';
import type { LayerSubject } from '@/core/layout/layers';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { showAlert } from '@/core/ui/components/alerts';
import { readMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time } from '@/core/util/time';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { type PendingOrder, getPendingOrdersForInstrument, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { getHasPositionsForInstrument, getPosition, getPositions, usePositionsStore } from '@/store/account/positions';

/** A ticket and a question above it may both have been about the same one. */
const told = new Set<string>();

function tell(id: string, ticker: string, what: 'position' | 'order', reason: string): void {
  if (told.has(id)) return;
  told.add(id);
  showAlert({
    title: translate(`cfd-trade.gone.${what}`, { name: getInstrument(ticker)?.fullName ?? ticker }),
    message: translate(`cfd-trade.gone.reason.${reason}`),
  });
}

/** To who was about to change or close it. No record says why: at a price beyond its stop another device may have closed it before. */
export const tellPositionEnded = ({ positionId, code }: OpenPosition): void => tell(positionId, code, 'position', 'position');

/** To who was about to change or cancel it. What it has opened says that it was carried out; another device may have bought instead. */
export function tellOrderEnded(order: PendingOrder): void {
  const isNew = ({ created }: OpenPosition) => ServerTime.now() - Number(readMoment(created) ?? 0) < Time.MINUTE;
  const wasExecuted = getPositions({ sorted: false }).some(
    (position) => position.code === order.code && isNew(position) && (order.isValueOrder || position.quantity === order.quantity),
  );
  tell(order.orderId, order.code, 'order', wasExecuted ? 'executed' : 'order');
}

function about(position: OpenPosition | undefined, isOpen: () => boolean): LayerSubject {
  const session = getSessionStamp();
  return {
    subscribe: usePositionsStore.subscribe,
    isThere: () => !isCurrentSession(session) || !position || isOpen(),
    onGone: () => position && tellPositionEnded(position),
  };
}

/** For what asks about a position: it may close meanwhile. */
export const aboutPosition = (positionId: string): LayerSubject =>
  about(getPosition(positionId), () => getPosition(positionId) !== undefined);

/** For what is about all positions of an instrument. */
export const aboutPositionsOf = (ticker: string): LayerSubject =>
  about(
    getPositions({ sorted: false }).find(({ code }) => code === ticker),
    () => getHasPositionsForInstrument(ticker),
  );

/** For what asks about an order: it may be carried out meanwhile. */
export function aboutOrder(order: PendingOrder): LayerSubject {
  const session = getSessionStamp();
  const getOrders = () => getPendingOrdersForInstrument(order.code, { sorted: false });
  const { length: count } = getOrders();
  return {
    subscribe: usePendingOrdersStore.subscribe,
    // One that was changed may have come back under another id.
    isThere: () =>
      !isCurrentSession(session) || getOrders().length >= count || getOrders().some(({ orderId }) => orderId === order.orderId),
    onGone: () => tellOrderEnded(order),
  };
}
