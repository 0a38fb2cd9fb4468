import { z } from 'zod';
import { createEndpoint } from '@/core/api/createEndpoint';
import { formatMoney } from '@/core/l10n/formatMoney';
import { translate } from '@/core/l10n/translate';
import { type PieId, PieIdSchema } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { readMoment } from '@/core/util/calendarDate';
import { type Result, err } from '@/core/util/result';
import { round } from '@/core/util/rounding';
import { type Refusal, createIntent } from '@/store/account/createIntent';
import { getAccountCurrencyCode } from '@/store/customer/customer';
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

export type SentPieAction = {
  pieId: PieId;
  type: keyof typeof eventTypes;
  /** In the account's currency. */
  amount?: number;
  /** What the pie's own cash pays of an investment. */
  pieCash?: number;
};
type Trace = { id: string | number; /** What came into the pie. */ paidIn?: number };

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
      historyEvents: z.array(z.object({ id: z.number(), date: z.string(), mainInfo: ValueSchema.optional().catch(undefined) })),
    }),
  },
});

const pieActions = createIntent({
  name: 'pie-action',
  getSubject: ({ pieId }: SentPieAction) => pieId,
  describe: ({ pieId, type, amount = 0 }) =>
    translate(`pies.sent.${type}`, { pieName: getPieName(pieId) ?? '', amount: formatMoney(amount, getAccountCurrencyCode() ?? '') }),
  async findTraces({ pieId, type }, since): Promise<Trace[] | undefined> {
    const [pie, history] = await Promise.all([
      useGetPieEndpoint.execute({ path: { pieId } }),
      getLatestPieEvents.execute({ path: { pieId }, query: { limit: 50 }, body: { types: [eventTypes[type]] } }),
    ]);
    if (!pie.ok || !history.ok) return undefined;
    const { action } = pie.data;
    const running = action?.type === type ? action : undefined;
    // What it pays out is booked in the end: until then its sales tell how much that is.
    const sales =
      running && type === 'WITHDRAW' ? await useGetPieActionOrders.execute({ path: { pieId, actionId: running.id } }) : undefined;
    if (sales && !sales.ok) return undefined;
    const sold = sales && Object.values(sales.data?.ordersById ?? {}).reduce((sum, { value }) => sum + value, 0);
    const events = history.data.historyEvents.filter(({ date }) => Number(readMoment(date)) >= since);
    // An event may take in what follows soon after.
    return [
      ...(running ? [{ id: running.id, paidIn: sold }] : []),
      ...events.map(({ id, date, mainInfo }) => ({ id: `${id}/${date}`, paidIn: mainInfo?.context.value.amount })),
    ];
  },
  // Another device may have done as much meanwhile.
  isIt({ type, amount, pieCash = 0 }, traces) {
    const sums = traces.flatMap(({ paidIn }) => paidIn ?? []);
    if (amount === undefined || sums.length === 0) return true;
    if (type === 'WITHDRAW') {
      const isNear = (paidIn: number) => -paidIn >= (amount - pieCash) * (1 - PRICE_MOVE) && -paidIn <= amount * (1 + PRICE_MOVE);
      return sums.some(isNear);
    }
    if (type !== 'INVEST') return true;
    return sums.some((paidIn) => paidIn <= round(amount, 2) && paidIn >= round(amount - pieCash, 2));
  },
});

export const { press: pressPieAction, useIsUnderWay: useIsPieActionUnderWay } = pieActions;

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
export async function sendPieAction<Data>(
  action: SentPieAction,
  isHere: () => boolean,
  execute: () => Promise<Result<Data, Refusal>>,
  confirm: (isWanted: () => boolean) => Promise<boolean> | boolean = () => true,
) {
  const press = await pressPieAction(action, isHere);
  if (!press || !(await confirm(press.isWanted))) return void press?.tellIfLeft();
  return press.send(async () => refuseWhileBusy(action.pieId) ?? execute());
}
