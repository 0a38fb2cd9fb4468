import { z } from 'zod';
import { createUseEndpoint } from '@/core/api/createUseEndpoint';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { describeException } from '@/core/api/endpointErrors';
import {
  KeptPeriodSchema,
  RecurringIntervalBaseSchema,
  RecurringIntervalWeekDaySchema,
  type RecurringPaymentId,
  RecurringPaymentIdSchema,
  RecurringPaymentSchema,
} from '@/core/schemas/recurringPayments';
import { tolerantArray } from '@/core/schemas/tolerant';
import { readCalendarDate } from '@/core/util/calendarDate';
import { oldAfterMovedMoney } from '@/store/account/movedMoney';
import { useGetSavedDepositMethods } from './depositEndpoints';
import { recurringPaymentsArch } from './recurringPaymentsArch';

// Deposits that the service collects by itself, those of pies among them

export const useGetRecurringPayment = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRecurringPayment',
      method: 'GET',
      path: '/rest/recurring-payments/v3/payments/:id',
      payload: { path: { id: RecurringPaymentIdSchema } },
      response: RecurringPaymentSchema,
    },
  },
});

/** A pie's plan that nothing pays yet is among them. The pie itself asks for a method. */
const UnpaidPlanSchema = z.object({ paymentMethodId: z.null().optional() }).transform(() => []);

export const useGetRecurringPayments = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRecurringPayments',
      method: 'GET',
      path: '/rest/recurring-payments/v3/payments',
      response: tolerantArray(z.union([UnpaidPlanSchema, RecurringPaymentSchema])).transform((payments) => payments.flat()),
    },
  },
  writeTo: (payments) => payments.forEach((payment) => useGetRecurringPayment.setData({ path: { id: payment.id } }, payment)),
});

/** The day on which a payment of that interval would first be collected. */
export const useGetRecurringPaymentNextExecution = createUseEndpoint({
  endpoint: {
    route: {
      name: 'getRecurringPaymentNextExecution',
      method: 'POST',
      path: '/rest/recurring-payments/schedules/next-execution',
      payload: { body: RecurringIntervalBaseSchema },
      response: z.object({ nextExecutionDate: z.string().transform(readCalendarDate) }),
    },
  },
});
oldAfterMovedMoney(useGetRecurringPayments, useGetRecurringPaymentNextExecution);

export const RecurringPaymentNotFound = describeException(['RecurringPaymentNotFound'], { statusCode: 404 });

export const RecurringPaymentUpdateSchema = z.object({
  amount: z.number(),
  currency: z.string(),
  periodicity: KeptPeriodSchema,
  executionDayOfMonth: z.number().optional(),
  executionDayOfWeek: RecurringIntervalWeekDaySchema.optional(),
  paymentMethodId: z.string(),
  paymentProviderId: z.number(),
});
export type RecurringPaymentUpdate = z.infer<typeof RecurringPaymentUpdateSchema>;

export const useUpdateRecurringPayment = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'updateRecurringPayment',
      method: 'PUT',
      path: '/rest/recurring-payments/v3/payments/:id',
      payload: { path: { id: RecurringPaymentIdSchema }, body: RecurringPaymentUpdateSchema },
      response: RecurringPaymentSchema,
      errors: { RecurringPaymentNotFound },
    },
  },
});

/** Some have begun or ended. */
export function outdateRecurringPayments(): void {
  useGetRecurringPayments.invalidate({});
  // Each saved method tells whether its removal would end a recurring payment.
  useGetSavedDepositMethods.invalidate(() => true);
}

/** It has been deleted, here or elsewhere. */
export function forgetRecurringPayment(recurringPaymentId: RecurringPaymentId): void {
  useGetRecurringPayments.updateData({}, (payments) => payments.filter(({ id }) => id !== recurringPaymentId));
  // Each saved method tells whether its removal would end a recurring payment.
  useGetSavedDepositMethods.invalidate(() => true);
  recurringPaymentsArch.emit('recurringPaymentDeactivated', { recurringPaymentId });
}

export const useDeleteRecurringPayment = createUseMutationEndpoint({
  endpoint: {
    route: {
      name: 'deleteRecurringPayment',
      method: 'DELETE',
      path: '/rest/recurring-payments/v3/payments/:id',
      payload: { path: { id: RecurringPaymentIdSchema } },
    },
    options: { isIdempotent: true },
  },
  onDidExecute: (_, { path }) => forgetRecurringPayment(path.id),
});
