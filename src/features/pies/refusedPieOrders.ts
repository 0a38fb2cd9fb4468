import { translate } from '@/core/l10n/translate';
import type { Pie, PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { uniq } from '@/core/util/collections';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { isOrderRefused, useGetPieActionOrders } from './pieActionEndpoints';
import { extractPieBalanceScore, isPieActionInProgress } from './pieFacts';
import type { PieActionOrder } from './pieSchemas';
import { getPie, getPieName, usePie, usePiesStore } from './pieStore';

// What wasn't done of a pie's last orders: that money waits in the pie, and rebalancing would order the same again.

type Orders = { ordersById: Record<number, PieActionOrder> };

function nameRefused(actionId: number, { ordersById }: Orders, isMeant: (order: PieActionOrder) => boolean = () => true): string {
  const refused = Object.values(ordersById).filter((order) => isOrderRefused(actionId, order) && isMeant(order));
  return uniq(refused.map(({ ticker }) => getInstrument(ticker)?.fullName ?? ticker)).join(', ');
}

const getPayload = (pie: Pie | undefined) =>
  pie?.action && !isPieActionInProgress(pie.action) ? { path: { pieId: pie.id, actionId: pie.action.id } } : null;

function toBalance(pie: Pie | undefined, orders: Orders | null | undefined) {
  // The customer may have taken what was refused out of the pie since.
  const isStillMeant = ({ ticker, value }: PieActionOrder) =>
    !!pie?.instruments.some((slice) => slice.ticker === ticker && (value > 0 ? slice.expectedShare : slice.ownedQuantity) > 0);
  const name = (isMeant: typeof isStillMeant) => (pie?.action && orders ? nameRefused(pie.action.id, orders, isMeant) : '');
  const refusedNames = name(isStillMeant);
  return {
    score: refusedNames ? ('REFUSED' as const) : extractPieBalanceScore(pie),
    refusedNames,
    // What was only cancelled may go through now, and later on nobody knows whether it was the customer who did.
    wouldBeRefusedAgain: !!name((order) => order.status !== 'CANCELLED' && isStillMeant(order)),
  };
}

/** What the pie's balance is called, and which instruments are missing because their orders were refused. */
export function usePieBalance(pieId: PieId) {
  const pie = usePie(pieId);
  return toBalance(pie, useGetPieActionOrders(getPayload(pie)).data);
}

export function getPieBalance(pieId: PieId) {
  const pie = getPie(pieId);
  const payload = getPayload(pie);
  return toBalance(pie, payload && useGetPieActionOrders.getData(payload));
}

async function tellRefusedOrders(pieId: PieId, actionId: number): Promise<void> {
  const session = getSessionStamp();
  const orders = await useGetPieActionOrders.execute({ path: { pieId, actionId } }, { staleAfterMs: 0 });
  const names = orders.ok && orders.data && isCurrentSession(session) && nameRefused(actionId, orders.data);
  if (names) showAlert({ title: getPieName(pieId), message: translate('pies.orders-refused', { names }) });
}

/** Whoever saw an action begin would take it for done. */
export const followPieActions = (): (() => void) =>
  usePiesStore.subscribe(({ piesById }, before) => {
    if (piesById === before.piesById) return;
    for (const { id, action } of before.piesById.values()) {
      const now = piesById.get(id);
      if (!action || !now || !isPieActionInProgress(action)) continue;
      if (now.action?.id !== action.id || !isPieActionInProgress(now.action)) void tellRefusedOrders(id, action.id);
    }
  });
