import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { ServerTime } from '@/core/util/serverTime';
import { type SessionStamp, getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { waitForInstrumentNames } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { getEndpointFromTradingType } from '@/store/account/accountTradingData';
import { getPendingOrders } from '@/store/account/pendingOrders';
import { getAccountId } from '@/store/customer/customer';
import { getHeldQuantity, waitForOrderUnderWay } from './sendOrder';
import { findSentOrder } from './ticket/findSentOrder';
import { forgetSentOrder, getSentOrder } from './ticket/sentOrders';

/** An older one has long been seen among holdings and orders. */
const WORTH_TELLING = Time.DAY;
/** An order may take this long to the service: before that, no trace of it says nothing. */
const ARRIVAL = 5 * Time.SECOND;

/**
 * Of an order that was sent and never answered, because the app ended or the network went: finds out what became of it, and tells.
 * Says whether a new one may follow now: not when the customer has just learnt that the earlier one was placed.
 */
export function settleEarlierOrder(): Promise<boolean> {
  // Whoever asks meanwhile gets the same answer, and the customer is told once.
  if (!underWay || !isCurrentSession(underWay.session)) underWay = { session: getSessionStamp(), answer: settle() };
  const own = underWay;
  void own.answer.finally(() => underWay === own && (underWay = undefined));
  return own.answer;
}
let underWay: { session: SessionStamp; answer: Promise<boolean> } | undefined;

async function settle(): Promise<boolean> {
  // Who has just learnt that it was placed may not want another one.
  if (await waitForOrderUnderWay()) return false;
  const sent = getSentOrder();
  const accountId = getAccountId();
  if (!sent || !accountId) return true;
  const session = getSessionStamp();
  await delay(Math.max(0, sent.sentAt + ARRIVAL - ServerTime.now()));
  if (!isCurrentSession(session)) return false;
  const summary = await getEndpointFromTradingType()?.execute({ body: [] }, { staleAfterMs: 0 });
  // Who sends a second one without knowing may buy twice.
  if (!isCurrentSession(session)) return false;
  if (!summary?.ok) {
    await tell('unknown', sent.ticker);
    return false;
  }
  const found = findSentOrder(sent, { pendingOrders: getPendingOrders({ sorted: false }), heldQuantity: getHeldQuantity(sent.ticker) });
  void forgetSentOrder(accountId, sent);
  if (ServerTime.now() - sent.sentAt > WORTH_TELLING) return true;
  // Just after a start nobody has needed it yet.
  await waitForInstrumentNames([sent.ticker]);
  await tell(found ? 'found' : 'not-found', sent.ticker);
  return !found;
}

/** Until it is closed: what opens next would cover it. */
function tell(outcome: 'found' | 'not-found' | 'unknown', ticker: string): Promise<void> {
  const title = translate(`sent-order.${outcome}`, { name: getInstrument(ticker)?.fullName ?? ticker });
  const message = translate(`sent-order.${outcome}.description`);
  return new Promise((resolve) => showAlert({ title, message, onWillClose: () => resolve() }));
}
