import { useLayoutEffect } from 'react';
import type { PieId } from '@/core/schemas/pies';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import {
  dismissNotificationBanner,
  getIsNotificationBannerDismissedInLocalStorage,
  recoverNotificationBanner,
  useIsNotificationBannerDismissedInLocalStorage,
} from '@/core/ui/components/NotificationBanner';
import { usePieRecurringPayment } from './pieStore';

/** "last-deposit-error" goes with the payment that failed, "instruments-issues" with the pie. */
type NotificationType = 'last-deposit-error' | 'instruments-issues';

/** Also the id of its banner on the pie's page. */
export const getPieInlineNotificationId = (id: number, type: NotificationType): string => `${type}-${id}`;

export const dismissPieInlineNotification = (id: number, type: NotificationType) =>
  dismissNotificationBanner(getPieInlineNotificationId(id, type));
/** @public */
export const recoverPieInlineNotification = (id: number, type: NotificationType) =>
  recoverNotificationBanner(getPieInlineNotificationId(id, type));
export const getIsPieInlineNotificationDismissed = (id: number, type: NotificationType): boolean =>
  getIsNotificationBannerDismissedInLocalStorage(getPieInlineNotificationId(id, type));
export const useIsPieInlineNotificationDismissed = (id: number, type: NotificationType): boolean =>
  useIsNotificationBannerDismissedInLocalStorage(getPieInlineNotificationId(id, type));

function useMigrateHiddenDepositErrorsLSToNotificationBannerLS(pieId: PieId, lastPaymentId: number | null | undefined): void {
  // Where earlier versions kept it. Before anything is painted: what was hidden doesn't flash up.
  useLayoutEffect(() => {
    if (lastPaymentId == null) return;
    const hiddenId = appLocalStorage.get('pieAutoInvestHiddenDepositErrorsByPieId')[pieId];
    if (hiddenId === lastPaymentId && !getIsPieInlineNotificationDismissed(lastPaymentId, 'last-deposit-error')) {
      dismissPieInlineNotification(lastPaymentId, 'last-deposit-error');
    }
  }, [pieId, lastPaymentId]);
}

/** Whether the last payment of the pie's plan wasn't collected. */
export function useHasPieRecurringPaymentError(pieId: PieId): boolean {
  const { lastPaymentId, lastPaymentError } = usePieRecurringPayment(pieId) ?? {};
  useMigrateHiddenDepositErrorsLSToNotificationBannerLS(pieId, lastPaymentId);
  return lastPaymentId != null && !!lastPaymentError;
}

/** Until the customer has put it away. */
export function useShouldDisplayPieRecurringPaymentError(pieId: PieId): boolean {
  const hasError = useHasPieRecurringPaymentError(pieId);
  const isDismissed = useIsPieInlineNotificationDismissed(usePieRecurringPayment(pieId)?.lastPaymentId ?? -1, 'last-deposit-error');
  return hasError && !isDismissed;
}
