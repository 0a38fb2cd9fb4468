import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ReloadImage } from '@/core/ui/images/outcomeImages';

export function MyAccountCompleteMissingInfoScreenContent({ onConfirm, navigation }: ScreenProps<{ onConfirm: () => void }>) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{
        primaryButton: {
          testID: 'next-button',
          text: translate('UIControls.continue'),
          onPress() {
            onConfirm();
            navigation?.close();
          },
        },
        secondaryButton: { testID: 'not-now-button', text: translate('UIControls.notNow'), onPress: () => navigation?.close() },
      }}
    >
      <PresentationView
        ImageComponent={ReloadImage}
        title={translate('my-account.complete-missing-info.title')}
        subtitle={translate('my-account.complete-missing-info.description')}
      />
    </CoreScrollView>
  );
}
