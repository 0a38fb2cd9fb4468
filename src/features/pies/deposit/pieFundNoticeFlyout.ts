/*
 * Opens the flyout about a plan's cash takings and turns the customer's reaction into a promise
 * that settles with 'confirmed' or 'canceled'.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type PieFundNoticeStatus = 'confirmed' | 'canceled';

export type PieFundNoticeProps = {
  initialAmount: number;
  recurringAmount: number;
  /** "Monthly, on the 15th" */
  localizedRecurringInterval: string;
  onClose: (status: PieFundNoticeStatus) => void;
};

/** Says what a plan takes from the account, now and later. */
export const pieFundNoticeFlyout = registerFlyout<PieFundNoticeProps>({
  id: 'pieFundNotice',
  header: { getTitle: (translate) => translate('UIControls.howItWorks') },
  content: lazy(() => import('./PieFundNoticeFlyoutContent').then((module) => module.PieFundNoticeFlyoutContent)),
});

export function showPieFundsNoticeFlyout(notice: Omit<PieFundNoticeProps, 'onClose'>): Promise<PieFundNoticeStatus> {
  AmplitudeLogger.logEvent('pie-initial-deposit-cash-flyout-open');
  return new Promise((resolve) => {
    const cancel = () => resolve('canceled');
    // A promise keeps its first settlement, so a close that follows 'confirmed' changes nothing. A
    // flyout that wasn't shown counts as canceled too, or the caller would wait for an answer
    // nobody can give.
    void pieFundNoticeFlyout.open({ ...notice, onClose: resolve }, { onDidClose: cancel }).then((isShown) => isShown || cancel());
  });
}
