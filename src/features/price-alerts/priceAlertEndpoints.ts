import { z } from 'zod';
import { type QueryResult, createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createEndpointErrorDescriptor } from '@/core/api/endpointErrors';
import type { Interceptor } from '@/core/api/endpointTypes';
import { TradingDirectionSchema } from '@/core/schemas/tradingDirection';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { ensureCanCreatePriceAlerts } from './ensureCanCreatePriceAlerts';
import { type PriceAlert, PriceAlertRuleSchema, PriceAlertSchema } from './priceAlertSchemas';
import {
  addPriceAlert,
  getPriceAlert,
  removePriceAlertById,
  replaceAllPriceAlerts,
  replacePriceAlertsForTicker,
  updatePriceAlert,
  useAllPriceAlerts,
  usePriceAlertsForTicker,
} from './priceAlertsStore';

const path = '/rest/v3/price-alerts';

const answerNoneWhenNotAllowed: Interceptor = async (_, context) => (ensureCanCreatePriceAlerts() ? context.continue() : context.ok([]));

/** The store is the alerts' home: components read `useGetAllPriceAlerts` or `useGetPriceAlertsForTicker`. */
export const useGetPriceAlertsEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPriceAlerts',
      method: 'GET',
      path,
      payload: { query: { instrumentCode: z.string().optional() } },
      response: z.array(PriceAlertSchema),
    },
    interceptors: [answerNoneWhenNotAllowed],
    // Beside an instrument's chart nothing offers another try.
    options: { retryAttempts: 2 },
  },
  writeTo(alerts, { query: { instrumentCode } }) {
    // An alert is on display only with its instrument.
    void fetchInstrumentsByTickers(alerts.map((alert) => alert.instrumentCode));
    if (instrumentCode === undefined) replaceAllPriceAlerts(alerts);
    else replacePriceAlertsForTicker(instrumentCode, alerts);
  },
});

const withContents = (
  { data, ...query }: QueryResult<PriceAlert[], unknown>,
  alerts: readonly PriceAlert[],
): QueryResult<readonly PriceAlert[], unknown> => ({ ...query, data: data && alerts });

/** The newest first. Without a payload nothing is asked for. */
export const useGetAllPriceAlerts = (payload?: {} | null) =>
  withContents(useGetPriceAlertsEndpoint(payload ? { query: {} } : null), useAllPriceAlerts());

export const useGetPriceAlertsForTicker = (payload?: { query: { instrumentCode: string } } | null) =>
  withContents(useGetPriceAlertsEndpoint(payload ?? null), usePriceAlertsForTicker(payload?.query.instrumentCode ?? ''));

/** Reads what is true after a write of which no answer came, or that was refused: another device may have removed the alert. */
const refetch = () => useGetPriceAlertsEndpoint.execute({ query: {} }, { staleAfterMs: 0 });
const onWillExecute = () => ({ undo: () => void refetch(), refetch });

const PriceAlertCreateForbidden = createEndpointErrorDescriptor({
  schema: z.object({ code: z.literal('PriceAlertCreateForbidden') }),
  // Who asked was led to what is missing.
  handle() {},
});
const RecurringPriceAlertsLimitExceeded = createEndpointErrorDescriptor({
  schema: z.object({ code: z.literal('BusinessException'), context: z.object({ type: z.literal('RecurringPriceAlertsLimitExceeded') }) }),
});

const ruleFields = {
  rule: PriceAlertRuleSchema,
  direction: TradingDirectionSchema,
  /** With "target". */
  targetPrice: z.number().optional(),
  /** With the other rules. */
  deviation: z.number().optional(),
  isRecurring: z.boolean(),
  note: z.string().optional(),
};

const refuseWhenNotAllowed: Interceptor = async (_, context) =>
  ensureCanCreatePriceAlerts({ showAccountProgressIfNecessary: true })
    ? context.continue()
    : context.err({ type: 'PriceAlertCreateForbidden', statusCode: 403, info: { code: 'PriceAlertCreateForbidden' } });

export const useCreatePriceAlert = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'createPriceAlert',
      method: 'POST',
      path,
      payload: { body: z.object({ instrumentCode: z.string(), ...ruleFields, sourceUI: z.string().optional() }) },
      response: PriceAlertSchema,
      errors: { PriceAlertCreateForbidden, RecurringPriceAlertsLimitExceeded },
    },
    interceptors: [refuseWhenNotAllowed],
  },
  onWillExecute,
  onDidExecute: addPriceAlert,
});

/** Its line was dragged on meanwhile, and stays there: that has an answer of its own. */
function wasMovedSince(id: string, targetPrice: number | undefined): boolean {
  const alert = getPriceAlert(id);
  return alert?.rule === 'target' && targetPrice !== undefined && alert.targetPrice !== targetPrice;
}

export const useEditPriceAlert = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'editPriceAlert',
      method: 'PUT',
      path: `${path}/:id`,
      payload: {
        path: { id: z.string() },
        /** `alterRefPrice`: the change is measured from the present price from now on. */
        body: z.object({ instrumentCode: z.string(), ...ruleFields, alterRefPrice: z.boolean() }),
      },
      response: PriceAlertSchema,
      errors: { RecurringPriceAlertsLimitExceeded },
    },
    // A line may be dragged on before its first move has arrived.
    options: { isIdempotent: true },
  },
  onWillExecute({ path: { id }, body: { targetPrice } }) {
    const before = getPriceAlert(id);
    if (before?.rule !== 'target' || targetPrice === undefined) return onWillExecute();
    // A line that was dragged stays where it was let go, unless the service refuses.
    updatePriceAlert(id, () => ({ ...before, targetPrice }));
    return {
      undo() {
        if (!wasMovedSince(id, targetPrice)) updatePriceAlert(id, () => before);
        // Another drag may have begun where this one was let go.
        void refetch();
      },
      refetch,
    };
  },
  onDidExecute(alert, { path: { id }, body: { targetPrice } }) {
    if (!wasMovedSince(id, targetPrice)) updatePriceAlert(id, () => alert);
  },
});

export const useCancelPriceAlert = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'cancelPriceAlert', method: 'DELETE', path: `${path}/:id`, payload: { path: { id: z.string() } } },
    options: { isIdempotent: true },
  },
  onWillExecute,
  onDidExecute: (_, { path: { id } }) => removePriceAlertById(id),
});

export const useDeletePriceAlerts = createUseMutationEndpoint({
  endpoint: { route: { name: 'deletePriceAlerts', method: 'DELETE', path }, options: { isIdempotent: true } },
  onWillExecute,
  onDidExecute: () => replaceAllPriceAlerts([]),
});

export const useDeletePriceAlertsForTicker = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'deletePriceAlertsForTicker',
      method: 'POST',
      path: `${path}/delete-by-ticker`,
      payload: { query: { ticker: z.string() } },
    },
    options: { isIdempotent: true },
  },
  onWillExecute,
  onDidExecute: (_, { query: { ticker } }) => replacePriceAlertsForTicker(ticker, []),
});

/** An answer that is under way may be from before a change: it would bring back what is gone. */
export const outdatePriceAlertReads = () =>
  void useGetPriceAlertsEndpoint.updateData(
    () => true,
    () => {},
  );
for (const write of [useCreatePriceAlert, useEditPriceAlert, useCancelPriceAlert, useDeletePriceAlerts, useDeletePriceAlertsForTicker])
  write.onDidExecute(outdatePriceAlertReads);
