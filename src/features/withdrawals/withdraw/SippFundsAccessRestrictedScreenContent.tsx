import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';

export function SippFundsAccessRestrictedScreenContent({ action = 'withdraw-funds' }: { action?: string }) {
  const t = useTranslate();
  const source = `sipp-funds-access-restricted-${action === 'move-funds' ? action : 'withdraw-funds'}`;
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: { text: t('MoreViewController.contactUs'), onPress: () => openSupportChatConversationsScreen(source) },
      }}
    >
      <PresentationView
        ImageComponent={WarningColorBlueImage}
        title={t('sipp.funds-access-restricted')}
        subtitle={t('sipp.funds-access-restricted.conditions')}
      />
    </CoreScrollView>
  );
}
