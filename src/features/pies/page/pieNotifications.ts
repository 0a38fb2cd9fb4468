import { getGlobalLoader, withLoader } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { PieId } from '@/core/schemas/pies';
import { showSomethingWentWrongAlert } from '@/core/ui/components/alerts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import type { NotificationBannerProps } from '@/core/ui/components/NotificationBanner';
import { filterFalsy } from '@/core/util/collections';
import { useOneAtATime } from '@/core/util/hooks';
import { IsaAllowanceTradingTypeSchema, useGetIsaAllowance } from '@/features/payments/isaAllowance';
import { getLocalizedRecurringPaymentError } from '@/features/payments/recurringPaymentErrors';
import { showIsaLimitExceededAlert } from '@/features/payments/showIsaLimitExceededAlert';
import { getAccountTradingType } from '@/store/customer/customer';
import { pieArch } from '../pieArch';
import { getPieInlineNotificationId, useHasPieRecurringPaymentError } from '../pieInlineNotifications';
import { selectPiePaymentMethodScreen } from '../piePlanScreens';
import { useHasPieInstrumentsIssues, usePieRecurringPayment } from '../pieStore';

export type PieNotification = { kind: 'Negative' | 'Warning'; banner: NotificationBannerProps };

/** What about the pie needs the customer, the weightiest first. */
export function usePieInlineNotifications(pieId: PieId, sourceUI: string): PieNotification[] {
  const payments = usePiePaymentsNotification(pieId, sourceUI);
  const issues = usePieInstrumentsWithIssuesNotification(pieId, sourceUI);
  return filterFalsy([payments, issues]);
}

export function usePiePaymentsNotification(pieId: PieId, sourceUI: string): PieNotification | undefined {
  const translate = useTranslate();
  const languageCode = useTranslationLanguageCode();
  const payment = usePieRecurringPayment(pieId);
  const hasError = useHasPieRecurringPaymentError(pieId);
  const onPress = usePiePaymentsNotificationPressEvent(pieId);
  if (!hasError || !payment) return undefined;
  return {
    kind: 'Negative',
    banner: {
      id: getPieInlineNotificationId(payment.lastPaymentId ?? -1, 'last-deposit-error'),
      title: translate('RecurringPayment.lastDepositFailed'),
      description:
        getLocalizedRecurringPaymentError(payment, languageCode, translate) ??
        translate('pies.notification.last-deposit-failed.description'),
      onPress,
      sourceUI,
    },
  };
}

/** Leads to what lets the next payment succeed. */
export function usePiePaymentsNotificationPressEvent(pieId: PieId): () => void {
  const recurringPayment = usePieRecurringPayment(pieId);
  const isIsaLimit = recurringPayment?.lastPaymentError === 'ISA_LIMIT_EXCEEDED';
  const press = useOneAtATime(async () => {
    if (isIsaLimit) {
      const { data: tradingType } = IsaAllowanceTradingTypeSchema.safeParse(getAccountTradingType());
      const allowance = await withLoader(getGlobalLoader('with-mask'), () => useGetIsaAllowance.execute({}));
      if (!allowance.ok) return allowance.error.handle();
      const remaining = allowance.data.totalAccountRemaining;
      if (!tradingType || remaining[tradingType] === undefined) return showSomethingWentWrongAlert();
      return showIsaLimitExceededAlert(tradingType, remaining);
    }
    if (!recurringPayment) return;
    startGlobalLoader('with-mask');
    await selectPiePaymentMethodScreen.open({ pieId, recurringPayment }, { strategy: 'modal' });
    stopGlobalLoader('with-mask');
  });
  return () => void press();
}

export function usePieInstrumentsWithIssuesNotification(pieId: PieId, sourceUI: string): PieNotification | undefined {
  const translate = useTranslate();
  if (!useHasPieInstrumentsIssues(pieId)) return undefined;
  return {
    kind: 'Warning',
    banner: {
      id: getPieInlineNotificationId(pieId, 'instruments-issues'),
      title: translate('pies.notification.instrument-issues.title'),
      description: translate('pies.notification.instrument-issues.description'),
      onPress: () => pieArch.emit('switchPieTab', { pieId, tab: 'holdings', options: { scrollToInstrumentSectionInHoldingsTab: true } }),
      sourceUI,
    },
  };
}
