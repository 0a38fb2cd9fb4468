import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { ProfileSelfieImage } from '@/core/ui/images/identityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useIsMounted } from '@/core/util/hooks';
import { onfidoAuthenticationScreen } from '@/features/verification/identityCheckScreens';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';
import { prepareSelfieCheck } from './selfieSteps';
import {
  type SelfieIntroParams,
  twoFactorFourthlineWebAuthenticationWithSessionScreen,
  twoFactorFourthlineWebAuthenticationWithoutSessionScreen,
  twoFactorSelfieAuthenticationPendingVerificationScreen,
  twoFactorSelfieAuthenticationWithSessionLoadingScreen,
  twoFactorSelfieAuthenticationWithoutSessionLoadingScreen,
} from './twoFactorSelfieScreens';
import { useCloseWithQuestion } from './useCloseWithQuestion';

export function SelfieIntroContent({ question, onInitError, onStarted, navigation }: ScreenProps<SelfieIntroParams>) {
  const translate = useTranslate();
  useCloseWithQuestion(question, navigation?.close);
  const isLogIn = question.logInConfig !== undefined;
  const [isLoading, setIsLoading] = useState(false);
  const isMounted = useIsMounted();

  const start = async () => {
    setIsLoading(true);
    const prepared = await prepareSelfieCheck(question);
    if (!isMounted()) return;
    setIsLoading(false);
    if (!prepared.ok) {
      if (prepared.error.type === 'ReviewingDocuments') {
        return twoFactorSelfieAuthenticationPendingVerificationScreen.open({}, { behaviour: 'replace-all' });
      }
      onInitError?.();
      return prepared.error.handle();
    }
    const { data } = prepared;
    const onResult = (outcome: IdentityCheckOutcome) => {
      if (outcome !== 'done') return;
      const loadingScreen = isLogIn
        ? twoFactorSelfieAuthenticationWithoutSessionLoadingScreen
        : twoFactorSelfieAuthenticationWithSessionLoadingScreen;
      const { selfieCheckReference } = data;
      void loadingScreen.open({ question, selfieCheckReference }, { behaviour: 'replace-all', strategy: 'topmost-or-abort' });
    };
    onStarted();
    if (data.provider === 'ONFIDO') return onfidoAuthenticationScreen.open({ startData: data.startData, onResult });
    const fourthlineScreen = isLogIn
      ? twoFactorFourthlineWebAuthenticationWithoutSessionScreen
      : twoFactorFourthlineWebAuthenticationWithSessionScreen;
    return fourthlineScreen.open({ validationCode: data.validationCode, onResult });
  };

  return (
    <PresentationPage
      ImageComponent={ProfileSelfieImage}
      title={translate(isLogIn ? 'onfido-authentication.intro.title' : 'TFA.verify-identity.intro.title')}
      subtitle={translate(isLogIn ? 'onfido-authentication.intro.description' : 'TFA.verify-identity.intro.description')}
      primaryButton={{ text: translate('UIControls.continue'), onPress: start, loading: isLoading }}
    />
  );
}
