import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import type { PasscodeOpenReason } from '../passcodeScreens';

export function PasscodeSuccessScreenContent({ navigation, reason }: ScreenProps<{ reason: PasscodeOpenReason }>) {
  const translate = useTranslate();
  const titles = {
    create: translate('passcode.success.created-title'),
    change: translate('passcode.success.changed-title'),
    reset: translate('passcode.success.reset-title'),
  };
  return (
    <PresentationPage
      ImageComponent={NewPositiveImage}
      title={titles[reason]}
      primaryButton={{ text: translate('UIControls.done'), onPress: () => navigation?.close() }}
    />
  );
}
