/*
 * Puts the warning in a flyout with a button to the support chat and, when a request id is given,
 * one to cancel that withdrawal. The loading state comes from the shared cancellation hook, not
 * from local state.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { cancelWithdrawalRequest, useCancelWithdrawalRequest } from '../cancelWithdrawalRequest';
import { WithdrawalActionRequired } from './WithdrawalActionRequired';

export function WithdrawalActionRequiredFlyoutContent({ requestId, close }: FlyoutContentProps<{ requestId?: string }>) {
  const t = useTranslate();
  const isCancelling = useCancelWithdrawalRequest.useIsLoading();
  const cancel = async () => {
    // Ignores presses while a cancellation runs. The flyout closes only on a truthy outcome, so
    // after a failed cancellation the customer can still try again or contact support.
    if (requestId && !isCancelling && (await cancelWithdrawalRequest(requestId))) close();
  };
  return (
    <>
      <WithdrawalActionRequired />
      <FlyoutActions
        primaryButton={{
          text: t('MoreViewController.contactUs'),
          onPress: () => openSupportChatConversationsScreen('withdrawal-action-required'),
        }}
        tertiaryButton={requestId ? { text: t('UIControls.cancelWithdrawalRequest'), loading: isCancelling, onPress: cancel } : undefined}
      />
    </>
  );
}
