import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { openSupportChatConversationsScreen } from '@/features/support/supportChat';

export function SippFundsAccessRestrictedScreen() {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: { text: t('MoreViewController.contactUs'), onPress: openSupportChatConversationsScreen },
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
