import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { appArch } from '@/core/util/appArch';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession, onAccountReset } from '@/core/util/session';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { accountTradingDataArch, getEndpointFromTradingType } from '@/store/account/accountTradingData';
import { getPendingOrders, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { assetOrdersProgressWsClient } from '../orderProgressRoom';
import { closeTradeAndReviewScreens } from '../review-order/closeTradeAndReviewScreens';
import { type ReviewedOrder, getOrderState, orderSlice, selectCanSendOrder } from './orderMachine';
import { type PlacedOrder, describeOrder, describeOutcome, findEnd, findNewWaitingOrder, getProgressOfTrace, orders } from './sentOrder';

const { answerMissed, ended, progressed, refused, reviewOpened, sendingStarted } = orderSlice.actions;

/** How long the room may take to tell of what the service has just done. */
const PATIENCE = 2 * Time.SECOND;
/** By so much the service's clock may be known wrongly. */
const CLOCK_ERROR = 10 * Time.SECOND;

type Followed = {
  /** What was booked before is of an earlier order. In whole seconds, as its date may be. */
  reviewedAt: number;
  sentAt: number;
  /** What the room told since then, and nobody has used yet. */
  events: AssetOrderProgress[];
  orderId?: string;
  stop: () => void;
};
let followed: Followed | undefined;

function stopFollowing(): void {
  followed?.stop();
  followed = undefined;
}
onAccountReset(stopFollowing);

/**
 * Freezes an order that was validated: from now on nothing changes what is shown and sent. False when there is nothing to review: an
 * earlier one like it had no answer yet, of which the customer has heard.
 */
export async function reviewOrder(order: ReviewedOrder): Promise<boolean> {
  stopFollowing();
  const own: Followed = { reviewedAt: ServerTime.nowInSeconds() * Time.SECOND, sentAt: 0, events: [], stop() {} };
  followed = own;
  if (!(await orders.isFree(describeOrder(order), () => own === followed))) return false;
  const stops = [
    // What is told before its answer comes must not be missed.
    assetOrdersProgressWsClient.joinRoom(),
    assetOrdersProgressWsClient.subscribe('*', ({ payload }) => {
      own.events.push(payload);
      follow(own);
    }),
    usePendingOrdersStore.subscribe(() => follow(own)),
    accountTradingDataArch.on('accountTradingDataFetched', () => void lookForEnd(own)),
  ];
  own.stop = () => stops.forEach((stop) => stop());
  dispatch(reviewOpened(order));
  return true;
}

/** For the ticket's end, however it comes. */
export function endOrder(): void {
  stopFollowing();
  dispatch(ended());
}

type Refusal = EndpointError<ErrorDescriptors>;

/**
 * The one press that sends the order on display; any other does nothing, unless it is known that nothing was done. An error is a refusal,
 * which explains itself by `handle()`. What else becomes of the order is told by its state, and to who has left by a message.
 */
export async function sendOrder(
  create: (order: ReviewedOrder) => Promise<Result<{ orderId?: string | null }, Refusal>>,
  /** Says why it was refused, also to who has left. */
  explain: (refusal: Refusal, ticker: string) => void = (refusal) => refusal.handle(),
): Promise<Result<void, Refusal>> {
  const { order } = getOrderState();
  const own = followed;
  const nothing = ok() as Result<void, never>;
  // Without a network nothing leaves, and that is certain only now.
  if (!order || !own || !getReduxState(selectCanSendOrder) || !ensureHasNetworkConnection()) return nothing;
  const session = getSessionStamp();
  const isHere = () => own === followed;
  const earlierIds = getPendingOrders({ sorted: false }).map(({ orderId }) => orderId);
  own.sentAt = ServerTime.now();
  own.events = [];
  dispatch(sendingStarted(own.sentAt));

  let result = await orders.attempt(describeOrder(order), isHere, ({ send }) =>
    send(async () => {
      const answer = await create(order);
      if (!answer.ok) return err({ ...answer.error, handle: () => explain(answer.error, order.ticker) });
      // Also of who has left it.
      if (isCurrentSession(session)) track(order);
      // Not every service names it.
      const orderId = answer.data.orderId ?? findNewWaitingOrder(describeOrder(order), earlierIds);
      if (isHere()) return ok({ orderId, told: { state: 'done' } }) as Result<PlacedOrder, never>;
      // The account that comes with a late answer is as old as the order: only what was read since proves that it waits.
      const reading = isCurrentSession(session) ? getEndpointFromTradingType()?.execute({ body: [] }, { staleAfterMs: 0 }) : undefined;
      const isRead = reading && (await awaitBriefly<{ ok: boolean }>(reading))?.ok;
      const isWaiting = !!findWaiting(orderId);
      const mayHaveEnded = isCurrentSession(session) && !(isRead && isWaiting);
      const end = mayHaveEnded ? await findEnd(describeOrder(order), getStart(own)) : undefined;
      return ok({ orderId, told: describeOutcome(order, end, isWaiting) });
    }),
  );
  if (result && !result.ok && 'awaitEnd' in result.error && result.error.awaitEnd) {
    if (isHere()) dispatch(answerMissed());
    result = await result.error.awaitEnd(isHere);
  }
  if (!isHere()) return nothing;

  if (result?.ok) {
    const { data } = result;
    if ('id' in data) {
      own.orderId = data.waiting?.orderId;
      track(order);
      report(getProgressOfTrace(data));
    } else {
      own.orderId = data.orderId;
      follow(own);
      if (!getOrderState().progress) report({ orderId: own.orderId ?? '', orderStatus: 'PLACED' });
      void delay(PATIENCE).then(() => lookForEnd(own));
    }
    return nothing;
  }
  dispatch(refused());
  if (!result) return nothing;
  const { error } = result;
  if (error.type !== 'not-done' && error.type !== 'unclear') return result as Result<void, Refusal>;
  // Who should look at their account first isn't offered to send it again.
  if (error.type === 'unclear') closeTradeAndReviewScreens();
  error.handle();
  return nothing;
}

const track = (order: ReviewedOrder): void => void import('../trackTrade').then(({ trackPlacedOrder }) => trackPlacedOrder(order));

/** `isTold`: by the room, whose word counts more than what the account shows. */
function report(progress: AssetOrderProgress, isTold = false): void {
  const isNew = !getOrderState().progress;
  dispatch(progressed({ progress, isInferred: !isTold, now: ServerTime.now() }));
  if (isNew) appArch.emit('onTradeResult', { success: true });
}

/** What was booked before isn't of this order. */
const getStart = ({ reviewedAt, sentAt }: Followed) => Math.max(reviewedAt, sentAt - CLOCK_ERROR);

const findWaiting = (id?: string) => getPendingOrders({ sorted: false }).find(({ orderId }) => orderId === id);

/** By its id alone: other devices' orders are told of as well. */
function follow(own: Followed): void {
  if (!own.orderId) return;
  const told = own.events.filter(({ orderId }) => orderId === own.orderId);
  own.events = [];
  for (const event of told) report(event, true);
  const waiting = getOrderState().isInferred !== false && findWaiting(own.orderId);
  if (waiting) report(getProgressOfTrace({ id: waiting.orderId, waiting }));
}

/** Of an order whose end nobody has told, since the socket may be gone. */
async function lookForEnd(own: Followed): Promise<void> {
  const { phase, order } = getOrderState();
  if (own !== followed || phase !== 'placed' || !order || findWaiting(own.orderId)) return;
  const end = await findEnd(describeOrder(order), getStart(own));
  if (end && own === followed) report({ ...end, orderId: own.orderId ?? '' });
}
