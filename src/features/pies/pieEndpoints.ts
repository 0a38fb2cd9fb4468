import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createSilentError, describeException, runCommonErrorReaction } from '@/core/api/endpointErrors';
import type { EndpointDescription, Interceptor } from '@/core/api/endpointTypes';
import { type PieId, PieDividendCashActionSchema, PieIconTypeSchema, PieIdSchema, PieSchema, PieSettingsSchema } from '@/core/schemas/pies';
import { tolerantArray } from '@/core/schemas/tolerant';
import { createLimit } from '@/core/util/createLimit';
import { err } from '@/core/util/result';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { continuePress } from '@/core/util/unansweredPresses';
import { outdateRecurringPayments } from '@/features/payments/recurringPaymentEndpoints';
import { accountProgress, getIsAccountProgressRelevantForCurrentAccount } from '@/store/onboarding/accountProgress';
import { PieImportExportPayloadSchema } from './pieSchemas';
import { PiesActions, getPie, getPieChanges } from './pieStore';
import { extractCanFetchPies } from './updates/extractCanFetchPies';

const pieId = { pieId: PieIdSchema };

// Reading pies

let changesWhenAsked = 0;

/** An account on its way to its first deposit has no pies, and isn't asked for any. */
export const WrongCanFetchPiesInterceptor: Interceptor = async (_request, context) => {
  const step = getIsAccountProgressRelevantForCurrentAccount() ? await accountProgress.getCurrentStep() : undefined;
  changesWhenAsked = getPieChanges();
  return extractCanFetchPies(step?.ok ? step.data?.name : undefined, step?.ok === false) ? context.continue() : context.ok([]);
};

export const useGetAllPies = createUseEndpoint({
  endpoint: {
    route: { name: 'getAllPies', method: 'GET', path: '/rest/autoinvest/bucket-results/with-settings', response: tolerantArray(PieSchema) },
    interceptors: [WrongCanFetchPiesInterceptor],
  },
  writeTo: (pies) => PiesActions.setAllPies(pies, changesWhenAsked),
  options: { garbageCollectAfterMs: 'never' },
});

const changesWhenPieAsked = new Map<PieId, number>();

/** Its home is the store. */
export const useGetPieEndpoint = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPie',
      method: 'GET',
      path: '/rest/autoinvest/v1/bucket-results/:pieId/with-settings',
      payload: { path: pieId },
      response: PieSchema,
      errors: {
        PieNotFound: describeException(['PieNotFound'], { statusCode: 404 }),
      },
    },
    interceptors: [
      async ({ path }, context) => {
        changesWhenPieAsked.set(path!.pieId as PieId, getPieChanges());
        return context.continue();
      },
    ],
  },
  writeTo: (pie, { path }) => PiesActions.setPie(pie, changesWhenPieAsked.get(path.pieId)),
  options: { staleAfterMs: 0, garbageCollectAfterMs: 0 },
});

/** As it is now. Many a press waits for it before it sends anything, and no longer than this; what comes later still reaches the store. */
export function readPieInTime(id: PieId): ReturnType<typeof useGetPieEndpoint.execute> {
  const session = getSessionStamp();
  const error = { type: 'unknown', statusCode: null, info: { code: 'timedOut' }, endpointId: useGetPieEndpoint.endpoint.id } as const;
  const fail = () =>
    err(isCurrentSession(session) ? { ...error, handle: () => runCommonErrorReaction({ error }) } : createSilentError('overtaken'));
  return continuePress(Promise.race([useGetPieEndpoint.execute({ path: { pieId: id } }), delay(10 * Time.SECOND).then(fail)]));
}

/** Names and icons also of pies that are gone. */
export const useGetPiesInfoByIds = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPiesInfo',
      method: 'POST',
      path: '/rest/autoinvest/v1/pies/by-ids',
      payload: { body: z.array(PieIdSchema) },
      response: tolerantArray(
        PieSettingsSchema.pick({ name: true, icon: true, iconType: true }).extend({
          id: PieIdSchema,
          status: z.enum(['ACTIVE', 'DELETED']),
        }),
      ),
    },
  },
});

// Changing one: the answer is the pie as it is afterwards

/** What is true after a change of which no answer came. */
export const refetchPieInDoubt = ({ path }: { path: { pieId: PieId } }) => ({
  undo() {},
  refetch: () => useGetPieEndpoint.execute({ path }),
});

const putIntoStore = (pie: z.infer<typeof PieSchema>): void => PiesActions.updatePie(pie.id, pie);

/** All edits of a pie have one path, and send only what they change. */
const createPieEdit = <Body extends z.ZodType>(name: string, body: Body, interceptors?: EndpointDescription['interceptors']) =>
  createUseMutationEndpoint({
    endpoint: {
      route: { name, method: 'POST', path: '/rest/autoinvest/buckets/:pieId', payload: { path: pieId, body }, response: PieSchema },
      options: { isIdempotent: true },
      interceptors,
    },
    onWillExecute: refetchPieInDoubt,
    onDidExecute: putIntoStore,
  });

/** Shares by ticker. */
export const useUpdatePieSlices = createPieEdit('updatePieSlices', z.object({ instrumentShares: z.record(z.string(), z.number()) }));

/** 0 deletes it. */
export const useUpdatePieGoal = createPieEdit('updatePieGoal', z.object({ goal: z.number() }));

const settings = { name: z.string().optional(), icon: z.string().optional(), iconType: PieIconTypeSchema.optional() };
const PersonaliseBodySchema = z.object(settings);

/** Sends just what differs, or nothing. */
const keepOnlyChangedSettings: Interceptor = async (request, context) => {
  const pie = getPie(Number(request.path?.pieId));
  const { name, icon, iconType } = request.body as z.infer<typeof PersonaliseBodySchema>;
  const wanted = { name: name?.trim(), icon, iconType };
  const changed = Object.entries(wanted).filter(
    ([key, value]) => value !== undefined && value !== pie?.settings[key as keyof typeof wanted],
  );
  if (changed.length > 0) {
    request.body = Object.fromEntries(changed);
    return context.continue();
  }
  return pie ? context.ok(pie) : context.err({ type: 'unknown', statusCode: 409, info: {} });
};

export const usePersonalisePie = createPieEdit('personalisePie', PersonaliseBodySchema, [keepOnlyChangedSettings]);

export const useUpdatePieDividendCashAction = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updatePieDividendCashAction',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId',
      payload: { path: pieId, body: z.object({ dividendCashAction: PieDividendCashActionSchema }) },
      response: PieSchema,
    },
    options: { isIdempotent: true, limit: createLimit(1) },
  },
  onWillExecute({ path, body }) {
    const before = getPie(path.pieId)?.settings.dividendCashAction;
    const set = (value: typeof before) => PiesActions.updatePie(path.pieId, (pie) => void (pie.settings.dividendCashAction = value));
    set(body.dividendCashAction);
    return { undo: () => set(before), refetch: () => useGetPieEndpoint.execute({ path }) };
  },
  onDidExecute: putIntoStore,
});

const createMoveOfHoldings = (name: string, direction: 'import' | 'export') =>
  createUseMutationEndpoint({
    endpoint: {
      route: {
        name,
        method: 'POST',
        path: `/rest/autoinvest/buckets/:pieId/${direction}`,
        payload: { path: pieId, body: PieImportExportPayloadSchema },
        response: PieSchema,
      },
    },
    onDidExecute: putIntoStore,
  });
export const useImportToPie = createMoveOfHoldings('importToPie', 'import');
export const useExportFromPie = createMoveOfHoldings('exportFromPie', 'export');

/** The answer is the new pie. */
export const useDuplicatePie = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'duplicatePie',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId/duplicate',
      payload: { path: pieId, body: z.object({ name: z.string().trim(), icon: z.string().optional(), iconType: z.string().optional() }) },
      response: PieSchema,
    },
  },
  onDidExecute: (pie) => PiesActions.setPie(pie),
});

/** The service refuses it while the pie holds shares or cash. */
export const useDeletePie = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'deletePie', method: 'DELETE', path: '/rest/autoinvest/buckets/:pieId', payload: { path: pieId } },
    options: { isIdempotent: true },
  },
  onDidExecute(_answer, { path }) {
    PiesActions.removePie(path.pieId);
    outdateRecurringPayments();
  },
});
