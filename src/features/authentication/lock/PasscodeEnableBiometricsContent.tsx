import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { FacialRecognitionSlimImage, FingerprintSlimImage } from '@/core/ui/images/securityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useOnAppDidEnterBackground } from '@/core/util/appState';
import { authenticateWithBiometrics, useEnabledBiometricTypes } from '../passcodeBiometrics';
import { type PasscodeOpenReason, passcodeSuccessScreen } from '../passcodeScreens';
import { enableBiometrics } from '../passcodeStorage';

const looks = {
  faceID: { Image: FacialRecognitionSlimImage, title: 'passcode.biometrics.face.title', action: 'passcode.biometrics.face.action' },
  touchID: {
    Image: FingerprintSlimImage,
    title: 'passcode.biometrics.fingerprint.title',
    action: 'passcode.biometrics.fingerprint.action',
  },
  biometrics: { Image: FingerprintSlimImage, title: 'passcode.biometrics.any.title', action: 'passcode.biometrics.any.action' },
} as const;

/** Offered once, after a passcode was chosen. */
export function PasscodeEnableBiometricsContent({ navigation, reason }: ScreenProps<{ reason: PasscodeOpenReason }>) {
  const translate = useTranslate();
  const type = useEnabledBiometricTypes() ?? 'biometrics';
  const { Image, title, action } = looks[type];
  const goOn = () => passcodeSuccessScreen.open({ reason }, { behaviour: 'replace-all' });
  useOnAppDidEnterBackground(() => navigation?.close());
  return (
    <PresentationPage
      ImageComponent={Image}
      title={translate(title)}
      subtitle={translate('passcode.biometrics.subtitle')}
      primaryButton={{
        text: translate(action),
        async onPress() {
          const result = await authenticateWithBiometrics('enableBiometrics', type);
          if (!result.ok) return;
          await enableBiometrics();
          await goOn();
        },
      }}
      secondaryButton={{ text: translate('UIControls.notNow'), onPress: goOn }}
    />
  );
}
