import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import type { EndpointError, ErrorDescriptors } from '@/core/api/endpointTypes';
import { getReduxState } from '@/core/centralStore/centralStore';
import {
  type LoaderId,
  getCreateCfdLimitStopOrderLoader,
  modifyCfdOpenPositionQuantityLoader,
  selectIsLoading,
  withLoader,
} from '@/core/centralStore/loaders';
import { translate } from '@/core/l10n/translate';
import type { OpenPosition } from '@/core/schemas/openPosition';
import type { TradingDirection } from '@/core/schemas/tradingDirection';
import { readMoment } from '@/core/util/calendarDate';
import type { Result } from '@/core/util/result';
import { round } from '@/core/util/rounding';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getTradingDirectionalValue } from '@/core/util/tradingDirection';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { requestOrReuseVolatileInstrumentConsent } from '@/features/trading/riskConfirmations';
import { trackPlacedOrder } from '@/features/trading/trackTrade';
import { useGetCfdAccountTradingData } from '@/store/account/accountTradingData';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import { setCfdTradeValueAndQuantity } from '../quantity/cfdTradeAmounts';
import { getCfdTradeScreenState, watchCfdTicket } from '../ticket/cfdTradeStore';
import { formatMoney, formatQuantity, handleCommonCfdTradingError } from './cfdOrderErrors';

type Loaders = Parameters<ReturnType<typeof selectIsLoading>>[0];

/** Whatever is ordered: a ticket has one order at a time. */
export const selectIsPlacingCfdOrder = ({ loaders }: Loaders): boolean =>
  Object.keys(loaders).some((id) => id.startsWith(getCreateCfdLimitStopOrderLoader('')));
export const selectIsModifyingCfdPosition = selectIsLoading(modifyCfdOpenPositionQuantityLoader);

/** A second press in the ticket does nothing while the first one's work goes on. The next ticket isn't held up by it. */
export async function runOnceUnderLoader(loader: LoaderId, work: (isHere: () => boolean) => Promise<void>): Promise<void> {
  if (getReduxState(selectIsLoading(loader))) return;
  const { isHere, hasClosed } = watchCfdTicket();
  await withLoader(loader, () => Promise.race([work(isHere), hasClosed]));
}

/** Amounts are without sign. */
type CfdOrder = {
  ticker: string;
  direction: TradingDirection;
  /** Of an order for money what it should come to, or 0. */
  quantity: number;
  value?: number;
  /** What it waits for. */
  targetPrice?: number;
  /** That it changes, as it was. */
  position?: Pick<OpenPosition, 'positionId' | 'quantity'>;
};
/** Its quantity is negative when it was sold. */
type Placed = { positionId?: string; quantity?: number; executedPrice?: number };
type Found = Placed & { id: string; value?: number; targetPrice?: number; created?: string | null };

/** How far the price may have moved meanwhile, which decides how much an order for money buys. */
export const TOLERANCE = 0.05;

function isIt({ direction, quantity, value, targetPrice }: CfdOrder, found: Found): boolean {
  const amount = getTradingDirectionalValue(found.value ?? found.quantity ?? 0, direction);
  if (found.targetPrice !== undefined) return found.targetPrice === targetPrice && amount === (value ?? quantity);
  return value === undefined ? amount === quantity : Math.abs(amount - quantity) < TOLERANCE * quantity;
}

const getLatestPositionSteps = createEndpoint({
  access: 'read',
  route: {
    name: 'getLatestPositionSteps',
    method: 'GET',
    path: '/rest/reports/v2/positions/:positionId/history',
    payload: { path: { positionId: z.string() }, query: { limit: z.number() } },
    response: z.array(z.object({ time: z.string(), quantity: z.number().optional() })),
  },
});

/** A position tells only when it was opened. */
async function findLastChange(positionId: string): Promise<string | undefined> {
  const steps = await getLatestPositionSteps.execute({ path: { positionId }, query: { limit: 20 } });
  return steps.ok ? steps.data.find(({ quantity }) => quantity)?.time : undefined;
}

/** What waits for its price has ids that begin so. */
const WAITING = 'waiting/';

const orders = createIntent<CfdOrder, Found>({
  name: 'cfd-order',
  getSubject: ({ ticker }) => ticker,
  describe: ({ ticker, direction, quantity, value }) =>
    translate(`cfd-trade.what.${direction}`, {
      amount: value === undefined ? formatQuantity(quantity, ticker) : formatMoney(value),
      name: getInstrument(ticker)?.fullName ?? ticker,
    }),
  async findTraces(order, { earlierIds }) {
    const { ticker, position } = order;
    const summary = await useGetCfdAccountTradingData.execute({ body: [] }, { staleAfterMs: 0 });
    if (!summary.ok || summary.data?.category !== 'cfd') return undefined;
    const { cash, open, limitStop, ifThen } = summary.data;
    if ([open, limitStop, ifThen].some(({ unreadable }) => unreadable?.includes(ticker))) return undefined;
    const held = open.items.filter(({ code }) => code === ticker);
    const own = held.find(({ positionId }) => positionId === position?.positionId);
    const changed = own && own.quantity !== position?.quantity ? await findLastChange(own.positionId) : undefined;
    const waiting = [...limitStop.items, ...ifThen.items].flatMap(({ code, orderId, quantity, value, targetPrice, created }): Found | [] =>
      code === ticker ? { id: `${WAITING}${orderId}`, quantity, value, targetPrice, created } : [],
    );
    const all: Found[] = [
      ...held.map(({ positionId, quantity, averagePrice, created }) => ({
        id: `${positionId}/${quantity}`,
        positionId,
        quantity: positionId === position?.positionId ? round(quantity - position.quantity, 8) : quantity,
        executedPrice: position ? undefined : averagePrice,
        created: positionId === position?.positionId ? changed : created,
      })),
      ...(position && !own ? [{ id: `${position.positionId}/0`, quantity: -position.quantity }] : []),
      ...waiting,
      // Something was closed meanwhile: perhaps just what was ordered, at its stop.
      { id: `result/${cash.result}` },
    ];
    const isOf = (positionId: string) => (id: string) => id.startsWith(`${positionId}/`);
    /** Orders that waited before, and may have opened positions of their own since. */
    let gone = earlierIds.filter((id) => id.startsWith(WAITING) && !waiting.some((each) => each.id === id)).length;
    const read = (found: Found): Trace['says'] => {
      if (position && !isOf(position.positionId)(found.id)) return 'nothing';
      if (!isIt(order, found)) return 'perhaps';
      if (position || !found.positionId || earlierIds.includes(found.id)) return 'done';
      return earlierIds.some(isOf(found.positionId)) || gone-- > 0 ? 'perhaps' : 'done';
    };
    return all.map((found) => ({
      ...{ id: found.id, says: read(found), found },
      at: found.created ? Number(readMoment(found.created)) : undefined,
    }));
  },
  isOnlyBegun: ({ targetPrice }) => targetPrice !== undefined,
  onTold({ ticker }) {
    const ticket = getCfdTradeScreenState();
    if (ticket?.ticker === ticker && ticket.mode !== 'modify-pending-order') setCfdTradeValueAndQuantity({ orderValue: 0, quantity: 0 });
  },
});

export const { useIsUnderWay: useIsCfdOrderUnderWay } = orders;

type Steps = {
  isHere: () => boolean;
  /** Says what is wrong, if anything is. */
  check: () => boolean;
  /** Very volatile instruments are warned of. */
  isConsentRequired?: boolean;
};

/**
 * Checks an order and sends it, once and as it was when it was asked for. Gives what is known of it when the service has it. Nothing
 * when it wasn't placed, which the customer has been told, or when they have left it.
 */
export async function placeCfdOrder(
  order: CfdOrder,
  create: () => Promise<Result<Placed & { account: unknown }, EndpointError<ErrorDescriptors>> | undefined>,
  { isHere, check, isConsentRequired = false }: Steps,
): Promise<Placed | undefined> {
  if (!check()) return undefined;
  const { ticker, direction, quantity, value } = order;
  const session = getSessionStamp();
  const track = (placed: Placed) => {
    const amount = value === undefined ? { quantity } : { value };
    const terms = { ticker, direction, type: 'MARKET', currency: getAccountCurrencyCode() ?? '' } as const;
    trackPlacedOrder({ ...terms, ...amount, request: undefined }, Math.abs(placed.quantity ?? 0));
  };

  return orders.attempt<Placed | undefined>(order, isHere, async ({ isWanted, send }) => {
    if (isConsentRequired && !(await requestOrReuseVolatileInstrumentConsent(ticker, isWanted))) return undefined;
    const result = await send(async () => {
      const answer = await create();
      if (answer?.ok && isCurrentSession(session)) track(answer.data);
      return answer;
    });
    if (!result?.ok) return result && void handleCommonCfdTradingError(result.error, ticker);
    // Found without an answer.
    if ('id' in result.data) track(result.data);
    return result.data;
  });
}
