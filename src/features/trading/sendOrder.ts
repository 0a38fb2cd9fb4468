import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { getPositionsWebSocketClient, mapPositionsWebSocketTickers } from '@/core/socket/portfolioRooms';
import { showAlert } from '@/core/ui/components/alerts';
import { ensureHasNetworkConnection } from '@/core/ui/components/ensureHasNetworkConnection';
import { appArch } from '@/core/util/appArch';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession, onAccountReset } from '@/core/util/session';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time, delay } from '@/core/util/time';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { accountTradingDataArch, getEndpointFromTradingType } from '@/store/account/accountTradingData';
import { getPendingOrders, usePendingOrdersStore } from '@/store/account/pendingOrders';
import { getPositions, usePositionsStore } from '@/store/account/positions';
import { getAccountId, getAccountTradingType, getCustomerId } from '@/store/customer/customer';
import { type ReviewedOrder, getOrderState, orderSlice, selectCanSendOrder } from './orderMachine';
import { assetOrdersProgressWsClient } from './orderProgressRoom';
import { type SentOrder, findSentOrder, getBoughtOrSold, getProgressOfPending } from './ticket/findSentOrder';
import { forgetSentOrder, rememberSentOrder } from './ticket/sentOrders';

const { answerMissed, ended, progressed, refused, reviewOpened, searchEnded, sendingStarted } = orderSlice.actions;

/** How long the answer is waited for before other traces of the order count. */
const PATIENCE = 2 * Time.SECOND;
/** While nobody knows whether it was placed. */
const SEARCH_INTERVAL = 5 * Time.SECOND;
/** So many readings of the whole account without a trace of it say that it never arrived. */
const ENOUGH_READINGS = 4;

type Followed = {
  /** What the room told since the review opened, and nobody has used yet. */
  events: AssetOrderProgress[];
  sent?: SentOrder;
  /** The service has it for certain. */
  isAccepted: boolean;
  orderId?: string;
  wasPending: boolean;
  isPatienceOver: boolean;
  stop: () => void;
  /** What became of it was on display, or is known to have come to nothing. */
  isSettled: boolean;
  settle: (isPlaced: boolean) => void;
};
let followed: Followed | undefined;

/** An order that was sent and has no answer yet, also after the customer has left it. */
let underWay: { accountId: number; isPlaced: Promise<boolean> } | undefined;
/** Settles once it is known whether the last order arrived; at once when none is on its way. Who has just been told of one hears true. */
export const waitForOrderUnderWay = async (): Promise<boolean> => underWay?.accountId === getAccountId() && !!(await underWay?.isPlaced);

function stopFollowing(): void {
  followed?.stop();
  followed = undefined;
}
onAccountReset(stopFollowing);

export const getHeldQuantity = (ticker: string): number =>
  getPositions({ sorted: false }).reduce((sum, { code, quantity }) => (code === ticker ? sum + quantity : sum), 0);

/** Freezes an order that was validated: from now on nothing changes what is shown and sent. */
export function reviewOrder(order: ReviewedOrder): void {
  stopFollowing();
  dispatch(reviewOpened(order));
  // What is told before its answer comes must not be missed.
  const tradingType = getAccountTradingType();
  const follow = () => own === followed && look(own);
  const stops = [
    assetOrdersProgressWsClient.joinRoom(),
    getPositionsWebSocketClient(tradingType)?.joinRoom(mapPositionsWebSocketTickers([order.ticker], tradingType)),
    assetOrdersProgressWsClient.subscribe('*', ({ payload }) => {
      own.events.push(payload);
      follow();
    }),
    usePendingOrdersStore.subscribe(follow),
    usePositionsStore.subscribe(follow),
    accountTradingDataArch.on('accountTradingDataFetched', () => own === followed && look(own, true)),
  ];
  const own: Followed = {
    events: [],
    isAccepted: false,
    wasPending: false,
    isPatienceOver: false,
    isSettled: false,
    settle() {},
    stop: () => stops.forEach((stop) => stop?.()),
  };
  followed = own;
}

/** For the ticket's end, however it comes. An order whose outcome nobody knows is looked for once more, and its customer told. */
export function endOrder(): void {
  const isUnanswered = getOrderState().phase === 'perhaps-placed';
  stopFollowing();
  dispatch(ended());
  if (isUnanswered) spawnSafe('Search for a sent order', async () => (await import('./settleEarlierOrder')).settleEarlierOrder());
}

type Answer = { orderId?: string | null; progress?: AssetOrderProgress };
type Refusal = EndpointError<ErrorDescriptors>;

/**
 * The one press that sends the order on display; any other does nothing, unless the service refused it. An error is a refusal, for
 * the ticket to explain. What else becomes of the order is told by its state.
 */
export async function sendOrder(create: (order: ReviewedOrder) => Promise<Result<Answer, Refusal>>): Promise<Result<void, Refusal>> {
  const { order } = getOrderState();
  const own = followed;
  const accountId = getAccountId();
  const customerId = getCustomerId();
  const session = getSessionStamp();
  // Without a network nothing leaves, and that is certain only now.
  if (!order || !own || !accountId || !getReduxState(selectCanSendOrder) || !ensureHasNetworkConnection())
    return ok() as Result<void, never>;
  const { ticker, direction, type, quantity, value } = order;
  const sent: SentOrder = {
    ...{ ticker, direction, type, quantity, value },
    sentAt: ServerTime.now(),
    pendingIds: getPendingOrders({ sorted: false }).map(({ orderId }) => orderId),
    heldQuantity: getHeldQuantity(ticker),
  };
  dispatch(sendingStarted(sent.sentAt));
  own.events = [];
  own.isPatienceOver = false;
  await rememberSentOrder(accountId, sent).catch(() => {});
  /** To who has left the order before its answer came. Others learn nothing of it: its customer is told when they are back. */
  const tell = (key: 'sent-order.placed' | 'sent-order.not-placed') => {
    if (getCustomerId() !== customerId) return;
    void forgetSentOrder(accountId, sent);
    showAlert({ title: translate(key, { name: getInstrument(ticker)?.fullName ?? ticker }) });
  };
  // What was meant for one account never reaches another.
  if (own !== followed) {
    tell('sent-order.not-placed');
    return ok() as Result<void, never>;
  }
  own.sent = sent;
  void delay(PATIENCE).then(() => {
    own.isPatienceOver = true;
    if (own === followed) look(own);
  });

  const answered = { accountId, isPlaced: new Promise<boolean>((resolve) => (own.settle = resolve)) };
  underWay = answered;
  const outcome = await create(order);
  if (underWay === answered) underWay = undefined;
  const hasLeft = own !== followed;
  if (!outcome.ok && isOutcomeUnknown(outcome.error)) {
    own.settle(false);
    if (!hasLeft && getOrderState().phase === 'sending') {
      dispatch(answerMissed());
      spawnSafe('Search for a sent order', () => searchFor(own, accountId, sent));
    }
    return ok() as Result<void, never>;
  }
  if (hasLeft && !own.isSettled) {
    tell(outcome.ok ? 'sent-order.placed' : 'sent-order.not-placed');
    if (outcome.ok && isCurrentSession(session)) track(order, outcome.data.progress?.filledQuantity);
  } else void forgetSentOrder(accountId, sent);
  own.settle(outcome.ok && hasLeft && !own.isSettled);
  if (hasLeft || own.isSettled) return ok() as Result<void, never>;
  if (!outcome.ok) {
    own.sent = undefined;
    dispatch(refused());
    return err(outcome.error);
  }
  own.isAccepted = true;
  own.orderId ??= outcome.data.orderId ?? undefined;
  if (outcome.data.progress) report(outcome.data.progress, false);
  look(own);
  return ok() as Result<void, never>;
}

async function searchFor(own: Followed, accountId: number, sent: SentOrder): Promise<void> {
  const isSearching = () => own === followed && getOrderState().phase === 'perhaps-placed';
  for (let readings = 0; isSearching(); await delay(SEARCH_INTERVAL)) {
    const summary = await getEndpointFromTradingType()?.execute({ body: [] }, { staleAfterMs: 0 });
    if (summary?.ok) readings++;
    if (readings < ENOUGH_READINGS || !isSearching()) continue;
    void forgetSentOrder(accountId, sent);
    dispatch(searchEnded());
  }
}

function report(progress: AssetOrderProgress, isInferred: boolean): void {
  const isNew = !getOrderState().progress;
  dispatch(progressed({ progress, isInferred, now: ServerTime.now() }));
  const { order } = getOrderState();
  if (!isNew || !order) return;
  const accountId = getAccountId();
  if (followed?.sent && accountId) {
    followed.isSettled = true;
    followed.settle(false);
    void forgetSentOrder(accountId, followed.sent);
  }
  appArch.emit('onTradeResult', { success: true });
  track(order, progress.filledQuantity);
}

const track = (order: ReviewedOrder, filledQuantity?: number): void =>
  void import('./trackTrade').then(({ trackPlacedOrder }) => trackPlacedOrder(order, filledQuantity));

/** Takes whatever has come to be known of the order. `isWhole`: the account's holdings and orders are all as of now. */
function look(own: Followed, isWhole = false): void {
  const { phase } = getOrderState();
  const { sent } = own;
  if (!sent || (phase === 'sending' && !own.isAccepted && !own.isPatienceOver)) return;
  if (phase === 'done' && own.events.length === 0) return;
  const pendingOrders = getPendingOrders({ sorted: false });
  const heldQuantity = getHeldQuantity(sent.ticker);

  if (!own.orderId) {
    const found = findSentOrder(sent, { pendingOrders, heldQuantity, events: own.events, isAccepted: own.isAccepted });
    if (!found) return;
    own.orderId = found.orderId || undefined;
    if (!own.orderId) return report(found, true);
  }

  const told = own.events.filter(({ orderId }) => orderId === own.orderId);
  own.events = [];
  for (const event of told) report(event, false);
  if (told.length > 0) return;

  // Nobody tells of it: the socket may be gone.
  const pending = pendingOrders.find(({ orderId }) => orderId === own.orderId);
  if (pending) {
    own.wasPending = true;
    // What the room has told says more.
    if (getOrderState().isInferred !== false) report(getProgressOfPending(pending), true);
    return;
  }
  const filledQuantity = getBoughtOrSold(sent, heldQuantity);
  // By value it may be a little less than its review said.
  const wanted = sent.quantity ?? 0.9 * (getOrderState().order?.costs?.quantity ?? 0);
  const isFilled = filledQuantity > 0 && filledQuantity >= wanted;
  if (isFilled) report({ orderId: own.orderId, orderStatus: 'FILLED', filledQuantity }, true);
  else if (own.wasPending && isWhole) report({ orderId: own.orderId, orderStatus: 'CANCELLED', filledQuantity }, true);
  else if (phase !== 'placed') report({ orderId: own.orderId, orderStatus: 'PLACED' }, true);
}
