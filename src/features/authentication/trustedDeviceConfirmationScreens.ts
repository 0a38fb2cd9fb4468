import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { AuthorizedScreenIds, AuthorizedScreenLayoutIds } from '@/features/verification/authorizedScreenIds';

/** A log-in on another device that waits for this one. */
export type TrustedDeviceConfirmation = {
  validationStartTime?: number;
  validationEndTime?: number;
  titleKey?: string;
  deviceRequestee?: Device;
  authenticationCode: string;
};

const describe = ({ deviceRequestee, titleKey }: TrustedDeviceConfirmation) => ({ requesterDeviceId: deviceRequestee?.id, titleKey });

export const trustedDeviceConfirmationCodeScreen = registerScreen<TrustedDeviceConfirmation>({
  id: 'trustedDeviceConfirmationCode',
  header: { getLabel: (translate, { titleKey }) => translate([titleKey ?? '', 'TFA.trustedDevice.confirmation.title']) },
  layouts: LayoutPresets.ShortModal([...AuthorizedScreenIds.StatusScreens, 'trustDeviceScreen', 'trustDeviceSuccess'], {
    layouts: AuthorizedScreenLayoutIds.FeaturesScreens,
  }),
  content: lazy(() => import('./second-factor/ConfirmationCodeContent').then((module) => module.TrustedDeviceConfirmationCodeContent)),
  onDidOpen: (confirmation) => AmplitudeLogger.logEvent('2fa-approval-screen-shown', describe(confirmation)),
});

/** Asks first whether somebody is after the code. */
export const trustedDeviceConfirmationWarningScreen = registerScreen<TrustedDeviceConfirmation>({
  id: 'trustedDeviceConfirmationWarning',
  header: { getLabel: (translate) => translate('TFA.trustedDevice.warning.title') },
  layouts: LayoutPresets.ShortModal(['trustedDeviceConfirmationCode', 'trustedDeviceConfirmationDisallowed', 'supportChatConversations']),
  content: lazy(() =>
    import('./second-factor/ConfirmationWarningContent').then((module) => module.TrustedDeviceConfirmationWarningContent),
  ),
  onDidOpen: (confirmation) => AmplitudeLogger.logEvent('2fa-code-fraud-warning-consent-shown', describe(confirmation)),
});

export const trustedDeviceConfirmationDisallowedScreen = registerScreen({
  id: 'trustedDeviceConfirmationDisallowed',
  header: { getLabel: (translate) => translate('TFA.trustedDevice.disallowed.title') },
  layouts: LayoutPresets.ShortModal(['supportChatConversations']),
  content: lazy(() =>
    import('./second-factor/ConfirmationDisallowedContent').then((module) => module.TrustedDeviceConfirmationDisallowedContent),
  ),
  onDidOpen: () => AmplitudeLogger.logEvent('2fa-disallowed-screen-opened', {}),
});

/** The support chat hands in how to open it. */
export const injectedDependencies2FATrustedDeviceConfirmation = { openSupportChatConversationsScreen: (): unknown => undefined };
