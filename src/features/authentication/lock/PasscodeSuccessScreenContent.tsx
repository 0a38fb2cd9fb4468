import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import type { PasscodeOpenReason } from '../passcodeScreens';

export function PasscodeSuccessScreenContent({ navigation, reason }: ScreenProps<{ reason: PasscodeOpenReason }>) {
  const translate = useTranslate();
  const titles = {
    create: translate('passcode.success.created-title'),
    change: translate('passcode.success.changed-title'),
    reset: translate('passcode.success.reset-title'),
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.done'), onPress: () => navigation?.close() } }}
    >
      <PresentationView ImageComponent={NewPositiveImage} title={titles[reason]} />
    </CoreScrollView>
  );
}
