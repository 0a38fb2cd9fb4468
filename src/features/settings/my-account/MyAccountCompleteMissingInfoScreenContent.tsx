import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ReloadImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';

export function MyAccountCompleteMissingInfoScreenContent({ onConfirm, navigation }: ScreenProps<{ onConfirm: () => void }>) {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={ReloadImage}
      title={translate('my-account.complete-missing-info.title')}
      subtitle={translate('my-account.complete-missing-info.description')}
      primaryButton={{
        testID: 'next-button',
        text: translate('UIControls.continue'),
        onPress() {
          onConfirm();
          navigation?.close();
        },
      }}
      secondaryButton={{ testID: 'not-now-button', text: translate('UIControls.notNow'), onPress: () => navigation?.close() }}
    />
  );
}
