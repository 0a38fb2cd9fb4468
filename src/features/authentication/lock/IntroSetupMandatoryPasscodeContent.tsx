import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PadlockMsImage } from '@/core/ui/images/securityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import type { MandatoryPasscodeIntro } from '../passcodeScreens';
import { EmptyHeaderComponent } from './EmptyHeaderComponent';
import { canDelayPasscodeMigration } from './passcodeRules';
import { useCloseWithNewPasscode } from './useCloseOnEnterBackground';

export function IntroSetupMandatoryPasscodeContent({
  navigation,
  canSkip,
  hasPreviousPasscode,
  onSetPasscode,
}: ScreenProps<MandatoryPasscodeIntro>) {
  const translate = useTranslate();
  useEffect(
    () =>
      navigation?.addBackHandler(({ isClosingWholeGroup, abort }) => {
        if (!canSkip && isClosingWholeGroup && !canDelayPasscodeMigration()) abort();
      }),
    [canSkip, navigation],
  );
  useCloseWithNewPasscode(navigation);
  const [title, subtitle] = hasPreviousPasscode
    ? [
        translate('passcode.intro-mandatory-passcode.migrate-passcode.title'),
        translate('passcode.intro-mandatory-passcode.migrate-passcode.subtitle'),
      ]
    : [
        translate('passcode.intro-mandatory-passcode.set-passcode.title'),
        translate('passcode.intro-mandatory-passcode.set-passcode.subtitle'),
      ];
  const setLater = () => {
    AmplitudeLogger.logEvent('passcode-mandatory-prompt-set-later-pressed');
    navigation?.close();
  };
  return (
    <>
      {!canSkip && <EmptyHeaderComponent />}
      <PresentationPage
        ImageComponent={PadlockMsImage}
        title={title}
        subtitle={subtitle}
        primaryButton={{ text: translate('passcode.intro-mandatory-passcode.action.set-passcode'), onPress: () => onSetPasscode() }}
        secondaryButton={canSkip ? { text: translate('passcode.intro-mandatory-passcode.action.set-later'), onPress: setLater } : undefined}
      />
    </>
  );
}
