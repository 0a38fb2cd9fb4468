/*
 * Shows the warning as a full screen with one action at the bottom, the support chat. Unlike the
 * flyout it takes no request id, and so offers no cancellation.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';
import { WithdrawalActionRequired } from './WithdrawalActionRequired';

/** Money can't go out before the customer has spoken to the support. */
export function WithdrawalActionRequiredScreenContent() {
  // `flexGrow` lets the content fill the screen, so that the warning is centred when short and can
  // still scroll when it doesn't fit.
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: {
          text: t('MoreViewController.contactUs'),
          onPress: () => openSupportChatConversationsScreen('withdrawal-action-required'),
        },
      }}
    >
      <WithdrawalActionRequired />
    </CoreScrollView>
  );
}
