import { notBuiltScreen } from '@/core/layout/notBuiltScreen';

/** Deposits that repeat. */
export const recurringPaymentsScreen = notBuiltScreen<{ preselectedRecurringPaymentId?: string }>('recurringPayments');
