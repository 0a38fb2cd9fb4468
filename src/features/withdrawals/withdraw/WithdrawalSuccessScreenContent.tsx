import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { ResultPage } from '@/core/ui/pages/ResultPage';
import { readMoment } from '@/core/util/calendarDate';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { isTradingTypeIsa, useAccountTradingType } from '@/store/customer/customer';
import { CLOCKS_DIFFER } from '@/store/intents/evidence';
import { type WithdrawalRequest, useGetWithdrawalRequests } from '../withdrawalRequests';
import type { SubmittedWithdrawal } from './withdrawalScreens';

const texts = {
  UNDER_REVIEW: 'withdrawal.submitted.checked',
  IN_EXECUTION: 'payments.withdraw.request-submitted.description',
  EXECUTED: 'PushNotification.withdrawal-executed',
} as const;

/** What becomes of a withdrawal, for as long as anybody looks: it may be refused soon after it was accepted. */
export function WithdrawalSuccessScreenContent({ navigation, currency, amount, account, pressedAt }: ScreenProps<SubmittedWithdrawal>) {
  const t = useTranslate();
  // The newest comes first; the list may still be that of before.
  const isThisOne = (request: WithdrawalRequest) =>
    request.currency === currency && request.quantity === amount && Number(readMoment(request.time)) >= pressedAt - CLOCKS_DIFFER;
  const status = useGetWithdrawalRequests({}).data?.find(isThisOne)?.status;
  const values = { amount: useCurrencyFormatter('precision-2', currency)(amount), account };
  const isFromIsa = isTradingTypeIsa(useAccountTradingType());
  const close = { text: t('UIControls.OK'), onPress: () => navigation?.close(), testID: 'next-button' };
  const isWaiting = status === 'ACTION_REQUIRED';
  if (isWaiting || status === 'REFUSED' || status === 'CANCELLED') {
    const source = isWaiting ? 'withdrawal-action-required' : 'withdrawal-refused';
    return (
      <ResultPage
        state={isWaiting ? 'pending' : 'refused'}
        title={isWaiting ? t('UIControls.actionRequired') : t('withdrawal.refused', values)}
        description={isWaiting ? t('PushNotification.withdrawal-action-required', values) : t('withdrawal.refused.message')}
        button={{ text: t('MoreViewController.contactUs'), onPress: () => openSupportChatConversationsScreen(source) }}
        secondaryButton={close}
      />
    );
  }
  const text = texts[status ?? 'IN_EXECUTION'];
  const submitted = t(text, values);
  return (
    <CoreScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }} bottomActionsProps={{ primaryButton: close }}>
      <PresentationView
        ImageComponent={PositiveImage}
        title={t('Payment.submitted')}
        subtitle={isFromIsa ? `${submitted}\n\n${t('isa.money-left')}` : submitted}
      />
    </CoreScrollView>
  );
}
