import type { z } from 'zod';
import { translate } from '@/core/l10n/translate';
import type { OpenPosition } from '@/core/schemas/openPosition';
import { getWebSocketStatus } from '@/core/socket/connection';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { formatInstrumentPrice } from '@/features/instruments/instrumentFormatters';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import {
  type AssociatedOrdersSchema,
  useCancelCfdAssociatedOrdersForPosition,
  useModifyCfdAssociatedOrdersForPosition,
} from '@/features/trading/cfdOrderEndpoints';
import { fetchAccountTradingData, useGetCfdAccountTradingData } from '@/store/account/accountTradingData';
import { getPosition, getPositionTicker } from '@/store/account/positions';
import { createSetting } from '@/store/intents/createSetting';

type AssociatedOrders = z.input<typeof AssociatedOrdersSchema>;
/** Prices, but for the distance of a trailing stop. What is left out isn't there afterwards. */
export type Protection = { takeProfit?: number; stopLoss?: number; trailingStopDistance?: number };
type Sent = { positionId: string; ticker: string; orders: AssociatedOrders };

/** In the customer's words, of what an order or a position has. A stop that isn't there is named: it may just have been removed. */
export function describeProtection(ticker: string, { stopLoss, trailingStopDistance, takeProfit }: Protection): string[] {
  const describeOrder = (name: string, price?: number) => (price ? `${name} ${formatInstrumentPrice(getInstrument(ticker), price)}` : []);
  if (!stopLoss && !trailingStopDistance && !takeProfit) return [translate('cfd-trade.unprotected')];
  return [
    stopLoss || trailingStopDistance ? [] : translate('cfd-trade.no-stop-loss'),
    describeOrder(translate('cfd-trade.stop-loss'), stopLoss),
    describeOrder(translate('cfd-trade.trailing-stop'), trailingStopDistance),
    describeOrder(translate('cfd-trade.take-profit'), takeProfit),
  ].flat();
}

/** Nobody may count on a stop that isn't there. */
const protections = createSetting({
  name: 'cfd-protection',
  getSubject: ({ positionId }: Sent) => positionId,
  describe({ ticker, orders: { tp_sl, ts } }) {
    const orders = describeProtection(ticker, { ...tp_sl, trailingStopDistance: ts?.distance });
    return `${getInstrument(ticker)?.fullName ?? ticker}: ${orders.join(', ')}`;
  },
  async isSo({ positionId, ticker, orders: { tp_sl, ts } }) {
    const summary = await useGetCfdAccountTradingData.execute({ body: [] }, { staleAfterMs: 0 });
    if (!summary.ok || summary.data?.category !== 'cfd' || summary.data.open.unreadable?.includes(ticker)) return undefined;
    const position = summary.data.open.items.find((each) => each.positionId === positionId);
    // Closed, perhaps by just that.
    if (!position) return 'gone';
    return (
      (position.limitPrice ?? undefined) === (tp_sl?.takeProfit ?? undefined) &&
      (position.stopPrice ?? undefined) === (tp_sl?.stopLoss ?? undefined) &&
      (position.trailingStop ?? undefined) === ts?.distance
    );
  },
});

/** What was pressed first is sent first, or the older stop would stand. */
let lastReading: Promise<unknown> = Promise.resolve();

/**
 * Without a connection nobody hears what another device changes, and a write that says all would take it back. What is wanted as `read`
 * has it at first becomes what it has once the account was asked. Nothing if that is another account by then.
 */
export async function keepUnheardChanges<Terms extends object>(wanted: Terms, read: () => Terms | undefined): Promise<Terms | undefined> {
  const session = getSessionStamp();
  const seen = read();
  // A stop can't wait for what may never come, but without a connection it has much to lose.
  const reading = awaitBriefly(fetchAccountTradingData(), getWebSocketStatus() === 'connected' ? undefined : delay(7 * Time.SECOND));
  await (lastReading = Promise.all([lastReading, reading]));
  if (!isCurrentSession(session)) return undefined;
  const now = read();
  if (!seen || !now) return wanted;
  const names = Object.keys(now) as (keyof Terms)[];
  return names.reduce((terms, name) => (wanted[name] === seen[name] ? { ...terms, [name]: now[name] } : terms), wanted);
}

const getOrders = ({ takeProfit, stopLoss, trailingStopDistance: distance }: Protection): AssociatedOrders => ({
  ...((takeProfit || stopLoss) && { tp_sl: { takeProfit, stopLoss } }),
  ...(distance && { ts: { distance } }),
});

type Fields = Pick<OpenPosition, 'limitPrice' | 'stopPrice' | 'trailingStop'>;
/** What was last asked for and has no answer yet stands in place of what the position has. */
const overlay = <Position extends Fields>(position: Position, unanswered?: Sent): Position =>
  unanswered
    ? {
        ...position,
        limitPrice: unanswered.orders.tp_sl?.takeProfit,
        stopPrice: unanswered.orders.tp_sl?.stopLoss,
        trailingStop: unanswered.orders.ts?.distance,
      }
    : position;

/** For whatever shows what closes a position, and lets it be changed: all that is on display is sent. */
export function useShownProtection<Position extends Fields>(positionId: string, position?: Position) {
  const unanswered = protections.useUnanswered(positionId);
  return { position: position && overlay(position, unanswered), isConfirmed: !unanswered };
}

/** As `useShownProtection`, for the chart. */
export function getPositionAsShown(positionId: string): OpenPosition | undefined {
  const position = getPosition(positionId);
  return position && overlay(position, protections.getUnanswered(positionId));
}

export function getProtection(positionId: string): Protection | undefined {
  const position = getPositionAsShown(positionId);
  return (
    position && {
      takeProfit: position.limitPrice || undefined,
      stopLoss: position.stopPrice || undefined,
      trailingStopDistance: position.trailingStop || undefined,
    }
  );
}

/** What is left out is removed from the position. Tells whether it was done; else the customer hears why. */
export async function modifyCfdAssociatedOrders(positionId: string, shown: Protection, isHere = () => true): Promise<boolean> {
  const ticker = getPositionTicker(positionId) ?? '';
  const path = { id: positionId };
  const toSent = (protection: Protection): Sent => ({ positionId, ticker, orders: getOrders(protection) });
  const result = await protections.save(
    toSent(shown),
    isHere,
    ({ orders }) =>
      orders.tp_sl || orders.ts
        ? useModifyCfdAssociatedOrdersForPosition.execute({ path, body: orders })
        : useCancelCfdAssociatedOrdersForPosition.execute({ path }),
    async () => {
      const protection = await keepUnheardChanges(shown, () => getProtection(positionId));
      return protection && toSent(protection);
    },
  );
  if (result && !result.ok) (await import('./place-order/cfdOrderErrors')).handleCommonCfdTradingError(result.error, ticker);
  return result?.ok === true;
}
