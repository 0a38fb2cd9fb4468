import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { getReduxState } from '@/core/centralStore/centralStore';
import {
  type LoaderId,
  getCreateCfdLimitStopOrderLoader,
  modifyCfdOpenPositionQuantityLoader,
  selectIsLoading,
  withLoader,
} from '@/core/centralStore/loaders';
import type { AssetOrderProgress } from '@/core/schemas/orders';
import { appArch } from '@/core/util/appArch';
import { type Result, ok } from '@/core/util/result';
import { getSessionStamp, isCurrentSession, onAccountReset } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { type ReviewedOrder, getOrderState } from '@/features/trading/orderMachine';
import { requestOrReuseVolatileInstrumentConsent } from '@/features/trading/riskConfirmations';
import { endOrder, reviewOrder, sendOrder } from '@/features/trading/sendOrder';
import { settleEarlierOrder } from '@/features/trading/settleEarlierOrder';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { getCfdTradeScreenTicker } from '../ticket/cfdTradeStore';
import { handleCommonCfdTradingError } from './cfdOrderErrors';

type Loaders = Parameters<ReturnType<typeof selectIsLoading>>[0];

/** Whatever is ordered: a ticket has one order at a time. */
export const selectIsPlacingCfdOrder = ({ loaders }: Loaders): boolean =>
  Object.keys(loaders).some((id) => id.startsWith(getCreateCfdLimitStopOrderLoader('')));
export const selectIsModifyingCfdPosition = selectIsLoading(modifyCfdOpenPositionQuantityLoader);

/** A second press does nothing while the first one's work goes on. */
export async function runOnceUnderLoader(loader: LoaderId, work: () => Promise<void>): Promise<void> {
  if (!getReduxState(selectIsLoading(loader))) await withLoader(loader, work);
}

type Order = Pick<ReviewedOrder, 'ticker' | 'direction' | 'type' | 'targetPrice'> &
  ({ quantity: number; value?: undefined } | { value: number; quantity?: undefined });

type Steps<Data> = {
  /** Says what is wrong, if anything is. */
  check?: () => boolean;
  /** Very volatile instruments are warned of. */
  isConsentRequired?: boolean;
  describe?: (data: Data) => AssetOrderProgress;
};

/** How long an order without an answer is looked for here. */
const PATIENCE = 10 * Time.SECOND;

/** Ends once it is known to be placed, or its ticket has closed, or the account has changed. */
function listenForEnd(isOwn: () => boolean) {
  let end = () => {};
  const hasEnded = new Promise<void>((resolve) => (end = resolve));
  const stops = [
    appArch.on('onTradeResult', () => {
      // Other trades are told of too.
      if (!isOwn() || getOrderState().progress) end();
    }),
    onAccountReset(end),
  ];
  return { hasEnded, end, stop: () => stops.forEach((stop) => stop()) };
}

/**
 * Checks an order and sends it, once and as it was when it was asked for. Gives what became of it when the service has it. Nothing
 * when it was refused, which the customer has been told, or when they have left it.
 */
export async function placeCfdOrder<Data>(
  order: Order,
  create: () => Promise<Result<Data, EndpointError<ErrorDescriptors>>>,
  { check = () => true, isConsentRequired = false, describe }: Steps<Data> = {},
): Promise<{ data?: Data; progress: AssetOrderProgress } | undefined> {
  const session = getSessionStamp();
  const currency = getAccountCurrencyCode();
  const ticket = getCfdTradeScreenTicker();
  if (!currency || !check() || !(await settleEarlierOrder())) return undefined;
  if (isConsentRequired && !(await requestOrReuseVolatileInstrumentConsent(order.ticker))) return undefined;
  // Who has changed the account or closed the ticket meanwhile wants it no more.
  if (!isCurrentSession(session) || getCfdTradeScreenTicker() !== ticket) return undefined;

  const request = {};
  const isOwn = () => getOrderState().order?.request === request;
  let data: Data | undefined;
  reviewOrder({ ...order, currency, request });
  if (!isOwn()) return undefined;
  const { hasEnded, end, stop } = listenForEnd(isOwn);
  const sending = sendOrder(async () => {
    const result = await create();
    if (!result.ok) return result;
    data = result.data;
    return ok({ progress: describe?.(result.data) }) as Result<{ progress?: AssetOrderProgress }, never>;
  });
  // It may be found before its answer comes.
  const sent = await Promise.race([sending, hasEnded]);
  if (isOwn() && getOrderState().phase === 'perhaps-placed') {
    void delay(PATIENCE).then(end);
    await hasEnded;
  }
  stop();
  if (!isOwn()) return undefined;
  const { phase, progress } = getOrderState();
  endOrder();
  // Looks once more, and tells.
  if (phase === 'perhaps-placed') await settleEarlierOrder();
  if (sent && !sent.ok) handleCommonCfdTradingError(sent.error, order.ticker);
  return progress && { data, progress };
}
