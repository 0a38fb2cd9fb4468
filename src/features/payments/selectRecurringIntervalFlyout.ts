import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import type { PresentPayment } from './useNextPayment';

export type SelectRecurringIntervalProps = {
  recurringInterval?: RecurringInterval;
  /** Says when the first payment would fall. */
  withFirstPayment: boolean;
  /** While it is changed. */
  presentPayment?: PresentPayment;
  /** Lets the customer choose not to repeat. */
  canClear: boolean;
  onChange: (interval?: RecurringInterval) => void;
};

/** How often money is paid in, and on which day. */
export const selectRecurringIntervalFlyout = registerFlyout<SelectRecurringIntervalProps>({
  id: 'selectRecurringInterval',
  header: { getTitle: (translate) => translate('recurring.title') },
  content: lazy(() =>
    import('./recurring-payments/SelectRecurringIntervalFlyoutContent').then((module) => module.SelectRecurringIntervalFlyoutContent),
  ),
});
