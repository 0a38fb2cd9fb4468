import type { ReactNode } from 'react';
import type { Translate } from '@/core/l10n/translate';
import type { FlyoutOpener } from '@/core/layout/flyouts/registerFlyout';
import type { RecurringInterval } from '@/core/schemas/recurringPayments';
import { notBuilt } from '@/core/util/notBuilt';

/** Whether a deposit may repeat. */
export const useAreRecurringDepositsOffered = (): boolean => notBuilt('recurring deposits', false);

export const getLocalizedRecurringInterval = (_interval: RecurringInterval, _translate: Translate): string =>
  notBuilt('recurring intervals in words', '');

/** When the first one falls. */
export const RecurringFirstPayment = (_props: { recurringInterval: RecurringInterval }): ReactNode =>
  notBuilt('the day of a first recurring payment', null);

type Props = {
  recurringInterval?: RecurringInterval;
  withFirstPayment: boolean;
  canClear: boolean;
  onChange: (interval?: RecurringInterval) => void;
};
const closed: FlyoutOpener = { isLoading: false, toggle: async () => {}, useIsOpen: () => false, getIsOpen: () => false };
export const selectRecurringIntervalFlyout = {
  useOpen: (_getProps: () => Props): FlyoutOpener => notBuilt('choosing a recurring interval', closed),
};
