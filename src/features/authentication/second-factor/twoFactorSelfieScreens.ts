import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { IdentityCheckOutcome } from '@/platform/identityCheck';
import type { TwoFactorQuestion } from './twoFactorQuestion';
import { TwoFactorAuthenticationScreenIds } from './twoFactorScreenIds';

export type SelfieIntroParams = {
  question: TwoFactorQuestion;
  /** The service couldn't prepare the check. */
  onInitError?: () => void;
  /** The provider's check is about to begin. */
  onStarted: () => void;
};
export type SelfieLoadingParams = { question: TwoFactorQuestion; selfieCheckReference?: string };
type FourthlineParams = { validationCode: string; onResult: (outcome: IdentityCheckOutcome) => void };

const logIntro = ({ question }: SelfieIntroParams) =>
  AmplitudeLogger.logEvent('2fa-selfie-authentication-intro-shown', { provider: question.demand.verificationProvider });

const introContent = lazy(() => import('./SelfieIntroContent').then((module) => module.SelfieIntroContent));
const loadingContent = lazy(() => import('./SelfieLoadingContent').then((module) => module.SelfieLoadingContent));
const fourthlineContent = lazy(() => import('./FourthlineCheckContent').then((module) => module.FourthlineCheckContent));

export const twoFactorSelfieAuthenticationWithSessionIntroScreen = registerScreen<SelfieIntroParams>({
  id: 'twoFactorSelfieAuthenticationWithSessionIntroScreen',
  header: { getLabel: (translate) => translate('TFA.verify-identity.intro.title') },
  layouts: LayoutPresets.ShortModal([...TwoFactorAuthenticationScreenIds, 'trustDeviceSuccess']),
  content: introContent,
  onDidOpen: logIntro,
});

export const twoFactorSelfieAuthenticationWithoutSessionIntroScreen = registerScreen<SelfieIntroParams>({
  id: 'twoFactorSelfieAuthenticationWithoutSessionIntro',
  header: { getLabel: (translate) => translate('onfido-authentication.intro.title') },
  layouts: LayoutPresets.ShortModal([
    'twoFactorSelfieAuthenticationWithoutSessionLoading',
    'twoFactorSelfieAuthenticationPendingVerification',
    'twoFactorFourthlineWebAuthenticationWithoutSessionScreen',
    'onfidoAuthentication',
  ]),
  content: introContent,
  onDidOpen: logIntro,
});

export const twoFactorFourthlineWebAuthenticationWithSessionScreen = registerScreen<FourthlineParams>({
  id: 'twoFactorFourthlineWebAuthenticationWithSessionScreen',
  header: { getLabel: (translate) => translate('identity-check.label') },
  content: fourthlineContent,
});

export const twoFactorFourthlineWebAuthenticationWithoutSessionScreen = registerScreen<FourthlineParams>({
  id: 'twoFactorFourthlineWebAuthenticationWithoutSessionScreen',
  header: { getLabel: (translate) => translate('identity-check.label') },
  content: fourthlineContent,
});

/** On display while the service looks at the selfie. */
export const twoFactorSelfieAuthenticationWithSessionLoadingScreen = registerScreen<SelfieLoadingParams>({
  id: 'twoFactorSelfieAuthenticationWithSessionLoadingScreen',
  header: { getLabel: (translate) => translate('identity-check.label') },
  content: loadingContent,
});

export const twoFactorSelfieAuthenticationWithoutSessionLoadingScreen = registerScreen<SelfieLoadingParams>({
  id: 'twoFactorSelfieAuthenticationWithoutSessionLoading',
  header: { getLabel: (translate) => translate('identity-check.label') },
  content: loadingContent,
});

/** The service has what it needs, and takes its time: the customer can only leave. */
export const twoFactorSelfieAuthenticationPendingVerificationScreen = registerScreen({
  id: 'twoFactorSelfieAuthenticationPendingVerification',
  header: { getLabel: (translate) => translate('identity-verification.pending.title') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./SelfiePendingContent').then((module) => module.SelfiePendingContent)),
  onDidOpen: () => AmplitudeLogger.logEvent('2fa-authentication-pending-verification-shown', {}),
});

/** Lets the customer prove with a selfie who they are, where they can't get to a code. */
export function startTwoFactorSelfieAuthenticationFlow(
  question: TwoFactorQuestion,
  { onInitError, onModalDidClose }: { onInitError?: () => void; onModalDidClose?: () => void } = {},
) {
  let hasStarted = false;
  const screen = question.logInConfig
    ? twoFactorSelfieAuthenticationWithoutSessionIntroScreen
    : twoFactorSelfieAuthenticationWithSessionIntroScreen;
  return screen.open(
    { question, onInitError, onStarted: () => (hasStarted = true) },
    {
      strategy: 'modal',
      onModalDidClose() {
        onModalDidClose?.();
        // A log-in ends with a check that came to nothing; before it began, another answer is still open.
        if (question.logInConfig && hasStarted) question.leave();
      },
    },
  );
}
