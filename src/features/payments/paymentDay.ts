import { type CalendarDate, getToday } from '@/core/util/calendarDate';
import { useGetRecurringPaymentNextExecution } from './recurringPaymentEndpoints';

// The service collects by its own day. The device's may have begun hours before that, or be over.

const daily = { body: { paymentPeriodicity: 'DAY' } } as const;

export const usePaymentDay = () => useGetRecurringPaymentNextExecution(daily);

export const fetchPaymentDay = (options?: { staleAfterMs: 0 }) => useGetRecurringPaymentNextExecution.execute(daily, options);

/** For what is merely proposed: the device's until the service has told its own. */
export const getPaymentDay = (): CalendarDate => useGetRecurringPaymentNextExecution.getData(daily)?.nextExecutionDate ?? getToday();
