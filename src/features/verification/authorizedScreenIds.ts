/** By id alone: these screens lead to each other, and stand in several features. */
export const AuthorizedScreenIds = {
  /** What is on display until the customer has proven who they are. */
  StatusScreens: ['pendingVerification', 'failedVerification', 'onfidoAuthentication'],
  /** Screens that open with an authorisation only. */
  FeaturesScreens: [
    'passcodeSetScreen',
    'change2FAPreferenceSuccess',
    'twoFactorAuthenticationEnableDownloadAuthenticator',
    'trustDeviceSuccess',
  ],
} as const;

const toLayoutId = (screenId: string) => `${screenId}:default`;
export const AuthorizedScreenLayoutIds = {
  StatusScreens: AuthorizedScreenIds.StatusScreens.map(toLayoutId),
  FeaturesScreens: AuthorizedScreenIds.FeaturesScreens.map(toLayoutId),
};
