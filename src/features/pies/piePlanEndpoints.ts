import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import type { Interceptor } from '@/core/api/endpointTypes';
import { type PieId, PieIdSchema, PieSchema, type PieSettings } from '@/core/schemas/pies';
import { RecurringPaymentSchema, getIsSameInterval } from '@/core/schemas/recurringPayments';
import { Time, delay } from '@/core/util/time';
import { PaymentResponseSchema } from '@/features/payments/paymentResponses';
import {
  forgetRecurringPayment,
  outdateRecurringPayments,
  useGetRecurringPayment,
  useGetRecurringPayments,
} from '@/features/payments/recurringPaymentEndpoints';
import { getAccountType } from '@/store/customer/customer';
import { readPieInTime, refetchPieInDoubt, useGetPieEndpoint } from './pieEndpoints';
import { extractPieRecurringPayment } from './pieFacts';
import { SetUpPieAutoInvestPayloadSchema, UpdatePieAutoInvestPayloadSchema } from './piePlanSchemas';
import { PiesActions, getPie, getPieRecurringPayment } from './pieStore';

const pieId = { pieId: PieIdSchema };

/** Whoever saves a plan as it is hears this instead of a success. */
export const NotModifiedPieAutoInvestErrorCode = 'NotModifiedPieAutoInvest';

type PlanBody = { recurringPayment?: z.infer<typeof UpdatePieAutoInvestPayloadSchema>['recurringPayment'] };

/** Practice money pays the plans of a practice account, and never others. */
export const PieAutoInvestRecurringPaymentProviderInterceptor: Interceptor = async (request, context) => {
  const body = request.body as PlanBody | undefined;
  if (body?.recurringPayment) {
    const { paymentProvider: _, ...payment } = body.recurringPayment;
    body.recurringPayment = getAccountType() === 'DEMO' ? { ...payment, paymentProvider: 'DEMO' } : payment;
  }
  return context.continue();
};

export type PlanTerms = Pick<PieSettings, 'endDate' | 'autoInvestDistributionType' | 'initialInvestment'> & {
  recurringPayment?: { amount: number };
};

/** Whether the pie's plan is just that already. A change of a plan says nothing of its first deposit. */
export function getHasPlan(pieId: PieId, plan: PlanTerms | undefined): boolean {
  const settings = getPie(pieId)?.settings;
  const payment = settings?.recurringPayment;
  const firstDeposit = settings?.initialInvestment ?? 0;
  return (
    !!payment &&
    !!plan?.recurringPayment &&
    settings.endDate === plan.endDate &&
    payment.amount === plan.recurringPayment.amount &&
    getIsSameInterval(payment, plan.recurringPayment) &&
    settings.autoInvestDistributionType === plan.autoInvestDistributionType &&
    (plan.initialInvestment ?? firstDeposit) === firstDeposit
  );
}

const refuseUnchangedPlan: Interceptor = async (request, context) => {
  const body = request.body as z.infer<typeof UpdatePieAutoInvestPayloadSchema>;
  const id = Number(request.path?.pieId);
  // An earlier change may have been made though no answer came, or one by another device: only the pie of now tells.
  const isUnchanged = getHasPlan(id, body) && (await readPieInTime(id)).ok && getHasPlan(id, body);
  return isUnchanged
    ? context.err({ type: 'unknown', statusCode: 304, info: { code: NotModifiedPieAutoInvestErrorCode } })
    : context.continue();
};

function applyPlan(pie: z.infer<typeof PieSchema>): void {
  PiesActions.updatePie(pie.id, pie);
  outdateRecurringPayments();
  const payment = RecurringPaymentSchema.safeParse(pie.settings.recurringPayment);
  if (payment.success) useGetRecurringPayment.setData({ path: { id: payment.data.id } }, payment.data);
}

export const useUpdatePieAutoInvest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updatePieAutoInvest',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId',
      payload: { path: pieId, body: UpdatePieAutoInvestPayloadSchema },
      response: PieSchema,
    },
    interceptors: [refuseUnchangedPlan, PieAutoInvestRecurringPaymentProviderInterceptor],
  },
  onDidExecute: applyPlan,
});

/** For a pie that has no plan yet. */
export const useSetUpPieAutoInvest = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'setUpPieAutoInvest',
      method: 'POST',
      path: '/rest/autoinvest/buckets/:pieId/recurring',
      payload: { path: pieId, body: SetUpPieAutoInvestPayloadSchema },
      response: PieSchema,
    },
    interceptors: [PieAutoInvestRecurringPaymentProviderInterceptor],
  },
  onDidExecute: applyPlan,
});

const setActive = (id: number, isActive: boolean): void =>
  PiesActions.updatePie(id, ({ settings }) => {
    if (settings.recurringPayment) settings.recurringPayment.active = isActive;
  });

const readIsActive = async (id: PieId) => ((await readPieInTime(id)).ok ? getPieRecurringPayment(id)?.active : undefined);

export const usePausePieAutoInvest = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'pausePieAutoInvest', method: 'POST', path: '/rest/autoinvest/buckets/:pieId/pause', payload: { path: pieId } },
  },
  onWillExecute({ path }) {
    if (!getPieRecurringPayment(path.pieId)) return undefined;
    setActive(path.pieId, false);
    return { undo: () => setActive(path.pieId, true), refetch: () => useGetPieEndpoint.execute({ path }) };
  },
  isDone: async ({ path }) => (await readIsActive(path.pieId)) === false,
  async onDidExecute(_answer, { path }) {
    const payment = extractPieRecurringPayment(getPie(path.pieId));
    if (!payment) return useGetRecurringPayments.reset({});
    await delay(Time.SECOND / 10);
    forgetRecurringPayment(payment.id);
  },
});

export const useResumePieAutoInvest = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'resumePieAutoInvest', method: 'POST', path: '/rest/autoinvest/buckets/:pieId/unpause', payload: { path: pieId } },
  },
  onWillExecute: refetchPieInDoubt,
  isDone: async ({ path }) => (await readIsActive(path.pieId)) === true,
  onDidExecute(_answer, { path }) {
    outdateRecurringPayments();
    setActive(path.pieId, true);
  },
});

/** What a plan may pay in, by the smallest share of the pie. */
export const useGetPieAutoInvestLimitsFromSlices = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getPieAutoInvestLimitsFromSlices',
      method: 'POST',
      path: '/rest/autoinvest/v1/actions/recurring/limits/review',
      payload: { body: z.object({ percent: z.number() }) },
      response: z.object({ initialMin: z.number(), initialMax: z.number(), recurringMin: z.number(), minInvestment: z.number() }),
    },
  },
  options: { staleAfterMs: 'never', garbageCollectAfterMs: 'never' },
});

/** Pays a plan's first deposit from the account's own cash. */
export const usePieInitialDepositUsingAccountCash = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'executePieInitialDepositUsingAccountCash',
      method: 'POST',
      path: '/rest/autoinvest/v1/buckets/:pieId/initial-deposit/account-cash',
      payload: { path: pieId },
      response: PaymentResponseSchema,
    },
  },
});
