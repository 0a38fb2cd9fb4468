import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import { type PieId, PieIdSchema } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { readMoment } from '@/core/util/calendarDate';
import { type Result, err } from '@/core/util/result';
import { round } from '@/core/util/rounding';
import { ServerTime } from '@/core/util/serverTime';
import { getAccountCurrencyCode } from '@/store/customer/customer';
import { createIntent } from '@/store/intents/createIntent';
import type { Trace } from '@/store/intents/evidence';
import type { Refusal } from '@/store/intents/followIntent';
import { useGetPieActionOrders } from './pieActionEndpoints';
import { getPieActionInProgressText } from './pieActions';
import { useGetPieEndpoint } from './pieEndpoints';
import { getIsPieActionInProgress, getPieActionType, getPieName } from './pieStore';

/** What the pie's history calls them. */
const eventTypes = {
  INVEST: 'MANUAL_DEPOSIT',
  WITHDRAW: 'WITHDRAW',
  REBALANCE: 'REBALANCE',
  IMPORT: 'IMPORT_STOCKS',
  EXPORT: 'EXPORT_STOCKS',
} as const;
const SALE = 'SELL_STOCKS';

export type SentPieAction = {
  pieId: PieId;
  type: keyof typeof eventTypes;
  /** In the account's currency. */
  amount?: number;
  /** What the pie's own cash pays of an investment. */
  pieCash?: number;
};
/** What its sales bring may differ by so much from what was asked for. */
const PRICE_MOVE = 0.1;

const ValueSchema = z.object({ context: z.object({ value: z.object({ amount: z.number() }) }) });

/** The history itself stands above the pies. */
const getLatestPieEvents = createEndpoint({
  access: 'read',
  route: {
    name: 'getLatestPieEvents',
    method: 'POST',
    path: '/rest/pies-history/pies/:pieId/v1/events/search',
    payload: { path: { pieId: PieIdSchema }, query: { limit: z.number() }, body: z.object({ types: z.array(z.string()) }) },
    response: z.object({
      historyEvents: z.array(
        z.object({ id: z.number(), type: z.string(), date: z.string(), mainInfo: ValueSchema.optional().catch(undefined) }),
      ),
    }),
  },
});

/** `paidIn` is what came into the pie. Another device may have done as much meanwhile. */
function isOfThatSum({ type, amount, pieCash = 0 }: SentPieAction, paidIn = 0): boolean {
  if (amount === undefined) return true;
  const ownPart = amount - pieCash;
  if (type === 'WITHDRAW') return -paidIn >= ownPart * (1 - PRICE_MOVE) && -paidIn <= amount * (1 + PRICE_MOVE);
  return round(paidIn, 2) <= round(amount, 2) && round(paidIn, 2) >= round(ownPart, 2);
}

/** An event may take in what follows soon after. */
const getTraceId = ({ id, date }: { id: number; date: string }) => `${id}/${date}`;

export const pieActions = createIntent({
  name: 'pie-action',
  getSubject: ({ pieId }: SentPieAction) => pieId,
  describe: ({ pieId, type, amount = 0 }) =>
    translate(`pies.sent.${type}`, { pieName: getPieName(pieId) ?? '', amount: formatMoney(amount, getAccountCurrencyCode() ?? '') }),
  async findTraces(sent, { since, earlierIds }) {
    const path = { pieId: sent.pieId };
    const [pie, history] = await Promise.all([
      useGetPieEndpoint.execute({ path }),
      getLatestPieEvents.execute({ path, query: { limit: 50 }, body: { types: [...Object.values(eventTypes), SALE] } }),
    ]);
    if (!pie.ok || !history.ok) return undefined;
    const says = (isOfThatType: boolean, paidIn?: number) => (!isOfThatType ? 'nothing' : isOfThatSum(sent, paidIn) ? 'done' : 'perhaps');
    const events = history.data.historyEvents.filter(({ date }) => Number(readMoment(date)) >= since);
    const traces = events.map((event): Trace => {
      const isOfThatType = event.type === eventTypes[sent.type];
      const paidIn = event.mainInfo?.context.value.amount;
      return { id: getTraceId(event), says: says(isOfThatType, paidIn), found: undefined, at: Number(readMoment(event.date)) };
    });
    const { action } = pie.data;
    if (!action) return traces;
    // What it pays out is booked in the end: until then its orders tell how much that is.
    const orders = sent.amount === undefined ? undefined : await useGetPieActionOrders.execute({ path: { ...path, actionId: action.id } });
    if (orders && !orders.ok) return undefined;
    const paidIn = Object.values(orders?.data?.ordersById ?? {}).reduce((sum, { value }) => sum + value, 0);
    // It has no date itself. What it pays in is booked at once, what it pays out only in the end: until then its sales tell.
    const booked = traces.find((trace) => trace.says !== 'nothing' && !earlierIds.includes(trace.id));
    const sale = events.find((event) => event.type === SALE && !earlierIds.includes(getTraceId(event)));
    const at = booked?.at ?? Number(readMoment(sale?.date) ?? ServerTime.now());
    return [...traces, { id: String(action.id), says: says(action.type === sent.type, paidIn), found: undefined, at }];
  },
  // Its orders have yet to run, perhaps only when the market opens.
  isOnlyBegun: ({ type }) => type !== 'IMPORT' && type !== 'EXPORT',
});

/** On a slow way it would arrive after what runs, made for what the pie held before. */
function refuseWhileBusy(pieId: PieId): Result<never, Refusal> | undefined {
  if (!getIsPieActionInProgress(pieId)) return undefined;
  const handle = () => showAlert(getPieActionInProgressText(getPieActionType(pieId)));
  return err({ type: 'busy', statusCode: 409, info: {}, handle });
}

/** Instead of sending what was worked out for something else. */
export const alertPieHasChanged = () => showAlert({ title: translate('pies.outdated.title'), message: translate('pies.outdated.message') });

/**
 * The one way to change what a pie holds. Gives nothing when there is nothing to show: the customer has said no to `confirm`, has left,
 * or knows why.
 */
export function sendPieAction<Data>(
  action: SentPieAction,
  isHere: () => boolean,
  execute: () => Promise<Result<Data, Refusal>>,
  confirm: (isWanted: () => boolean) => Promise<boolean> | boolean = () => true,
  asksFirst = false,
) {
  return pieActions.attempt(
    action,
    isHere,
    async ({ isWanted, send }) => ((await confirm(isWanted)) ? send(async () => refuseWhileBusy(action.pieId) ?? execute()) : undefined),
    asksFirst,
  );
}
