import type { z } from 'zod';
import { getCurrentTranslationLanguageCode } from '@/core/l10n/localisationStore';
import { NumberFormatters } from '@/core/l10n/numberFormatters';
import { translate } from '@/core/l10n/translate';
import { getWebSocketStatus } from '@/core/socket/connection';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import {
  type AssociatedOrdersSchema,
  useCancelCfdAssociatedOrdersForPosition,
  useModifyCfdAssociatedOrdersForPosition,
} from '@/features/trading/cfdOrderEndpoints';
import { fetchAccountTradingData, useGetCfdAccountTradingData } from '@/store/account/accountTradingData';
import { type Press, createIntent } from '@/store/account/createIntent';
import { getPosition, getPositionTicker } from '@/store/account/positions';

type AssociatedOrders = z.input<typeof AssociatedOrdersSchema>;
/** Prices, but for the distance of a trailing stop. What is left out isn't there afterwards. */
export type Protection = { takeProfit?: number; stopLoss?: number; trailingStopDistance?: number };
type Sent = { positionId: string; ticker: string; orders: AssociatedOrders };

const getKinds = ({ tp_sl, ts }: AssociatedOrders) => [
  ...(tp_sl?.takeProfit ? ['profit'] : []),
  ...(tp_sl?.stopLoss || ts ? ['stop'] : []),
];

/** In the customer's words, of what an order or a position has. */
export function describeProtection(ticker: string, { stopLoss, trailingStopDistance, takeProfit }: Protection): string[] {
  const { currency = '', digitsPrecision = 2 } = getInstrument(ticker) ?? {};
  const format = NumberFormatters.localised.currency['const-precision'](getCurrentTranslationLanguageCode(), currency, digitsPrecision);
  const describeOrder = (name: string, price?: number) => (price ? `${name} ${format(price)}` : []);
  return [
    describeOrder(translate('cfd-trade.stop-loss'), stopLoss),
    describeOrder(translate('cfd-trade.trailing-stop'), trailingStopDistance),
    describeOrder(translate('cfd-trade.take-profit'), takeProfit),
  ].flat();
}

/** Nobody may count on a stop that isn't there. */
const protections = createIntent({
  name: 'cfd-protection',
  getSubject: ({ positionId }: Sent) => positionId,
  describe({ ticker, orders: { tp_sl, ts } }) {
    const orders = describeProtection(ticker, { ...tp_sl, trailingStopDistance: ts?.distance });
    return `${getInstrument(ticker)?.fullName ?? ticker}: ${orders.join(', ') || translate('cfd-trade.unprotected')}`;
  },
  /** The position, if it is as it was sent. */
  async findTraces({ positionId, ticker, orders: { tp_sl, ts } }) {
    const summary = await useGetCfdAccountTradingData.execute({ body: [] }, { staleAfterMs: 0 });
    if (!summary.ok || summary.data?.category !== 'cfd' || summary.data.open.unreadable?.includes(ticker)) return undefined;
    const position = summary.data.open.items.find((each) => each.positionId === positionId);
    if (!position) return [{ id: 'closed' }];
    const isAsSent =
      (position.limitPrice ?? undefined) === (tp_sl?.takeProfit ?? undefined) &&
      (position.stopPrice ?? undefined) === (tp_sl?.stopLoss ?? undefined) &&
      (position.trailingStop ?? undefined) === ts?.distance;
    return isAsSent ? [{ id: positionId }] : [];
  },
  isIt: ({ positionId }, [trace]) => trace?.id === positionId,
  replacesEarlier: ({ orders }, earlier) => getKinds(earlier.orders).every((kind) => getKinds(orders).includes(kind)),
});

/** What was pressed first is sent first, or the older stop would stand. */
let lastReading: Promise<unknown> = Promise.resolve();

/**
 * Without a connection nobody hears what another device changes, and a write that says all would take it back. What is wanted as `read`
 * has it at first becomes what it has once the account was asked. Nothing if that is another account by then, of which the customer hears.
 */
export async function keepUnheardChanges<Terms extends object>(
  wanted: Terms,
  read: () => Terms | undefined,
  press: (terms: Terms) => Promise<Pick<Press<unknown>, 'tellIfLeft'> | undefined>,
): Promise<Terms | undefined> {
  const session = getSessionStamp();
  const unsent = press(wanted);
  const seen = read();
  // A stop can't wait for what may never come, but without a connection it has much to lose.
  const reading = awaitBriefly(fetchAccountTradingData(), getWebSocketStatus() === 'connected' ? undefined : delay(7 * Time.SECOND));
  await (lastReading = Promise.all([lastReading, reading]));
  if (!isCurrentSession(session)) return void (await unsent)?.tellIfLeft();
  const now = read();
  if (!seen || !now) return wanted;
  const names = Object.keys(now) as (keyof Terms)[];
  return names.reduce((terms, name) => (wanted[name] === seen[name] ? { ...terms, [name]: now[name] } : terms), wanted);
}

function getProtection(positionId: string): Protection | undefined {
  const position = getPosition(positionId);
  return (
    position && {
      takeProfit: position.limitPrice || undefined,
      stopLoss: position.stopPrice || undefined,
      trailingStopDistance: position.trailingStop || undefined,
    }
  );
}

const getOrders = ({ takeProfit, stopLoss, trailingStopDistance: distance }: Protection): AssociatedOrders => ({
  ...((takeProfit || stopLoss) && { tp_sl: { takeProfit, stopLoss } }),
  ...(distance && { ts: { distance } }),
});

/** By position. A ticket that is opened before they have an answer shows what was there before, and would bring it back. */
const lastChanges = new Map<string, { changed: Protection; isSending: boolean }>();

/** What is left out is removed from the position. Tells whether it was done; else the customer hears why. */
export async function modifyCfdAssociatedOrders(positionId: string, shown: Protection, isHere = () => true): Promise<boolean> {
  const { takeProfit, stopLoss, trailingStopDistance } = shown;
  const current = getProtection(positionId);
  const isStopChanged = stopLoss !== current?.stopLoss || trailingStopDistance !== current?.trailingStopDistance;
  const last = lastChanges.get(positionId);
  const changed: Protection = {
    ...((last?.isSending || protections.isOpen(positionId)) && last?.changed),
    ...(takeProfit !== current?.takeProfit && { takeProfit }),
    ...(isStopChanged && { stopLoss, trailingStopDistance }),
  };
  const change = { changed, isSending: true };
  lastChanges.set(positionId, change);
  try {
    return await sendProtection(positionId, { ...shown, ...changed }, isHere);
  } finally {
    change.isSending = false;
  }
}

async function sendProtection(positionId: string, wanted: Protection, isHere: () => boolean): Promise<boolean> {
  const ticker = getPositionTicker(positionId) ?? '';
  const path = { id: positionId };
  // Who leaves before it is sent counts on it all the same. Afterwards a message tells them what became of it.
  let isSent = false;
  const press = (terms: Protection) => protections.press({ positionId, ticker, orders: getOrders(terms) }, () => !isSent || isHere());
  const protection = await keepUnheardChanges(wanted, () => getProtection(positionId), press);
  if (!protection) return false;
  const orders = getOrders(protection);
  const result = await (
    await press(protection)
  )?.send(() => {
    isSent = true;
    return orders.tp_sl || orders.ts
      ? useModifyCfdAssociatedOrdersForPosition.execute({ path, body: orders })
      : useCancelCfdAssociatedOrdersForPosition.execute({ path });
  });
  if (result && !result.ok) (await import('./workflows/cfdOrderErrors')).handleCommonCfdTradingError(result.error, ticker);
  return result?.ok === true;
}
