import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { TwoFactorQuestion } from './twoFactorQuestion';

export type TwoFactorCodeScreenParams = {
  question: TwoFactorQuestion;
  /** What the service guards. */
  sourceAction: string;
};

const layouts = LayoutPresets.ShortModal(['trustDeviceScreen', 'trustDeviceSuccess']);

/** Asks for the code that the customer's authenticator app shows. */
export const authenticatorCodeInputScreen = registerScreen<TwoFactorCodeScreenParams>({
  id: 'twoFactorAuthenticationEnterCode',
  header: { getTitle: (translate) => translate('UIControls.TFA') },
  layouts,
  content: lazy(() => import('./AuthenticatorCodeInputContent').then((module) => module.AuthenticatorCodeInputScreenContent)),
  onDidOpen: ({ sourceAction }) => AmplitudeLogger.logEvent('authenticator-app-code-input-screen-open', { sourceAction }),
});

/** Asks for the code that one of the customer's trusted devices shows. */
export const trustedDeviceCodeInput = registerScreen<TwoFactorCodeScreenParams>({
  id: 'trustedDeviceCodeInput',
  header: { getLabel: (translate) => translate('UIControls.TFA') },
  layouts,
  content: lazy(() => import('./TrustedDeviceCodeInputContent').then((module) => module.TrustedDeviceCodeInputContent)),
  onDidOpen: ({ sourceAction }) => AmplitudeLogger.logEvent('trusted-device-code-input-screen-open', { sourceAction }),
});
