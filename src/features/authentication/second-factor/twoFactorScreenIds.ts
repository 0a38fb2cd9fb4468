/** By id alone: these screens lead to each other. */
export const TwoFactorAuthenticationScreenIds = [
  'twoFactorAuthenticationEnableDownloadAuthenticator',
  'twoFactorAuthenticationEnableCopyAuthenticatorKey',
  'twoFactorAuthenticationEnableInputAuthenticatorCode',
  'twoFactorAuthenticationEnableSuccess',
  'twoFactorSelfieAuthenticationWithSessionLoadingScreen',
  'twoFactorSelfieAuthenticationPendingVerification',
  'onfidoAuthentication',
  'twoFactorFourthlineWebAuthenticationWithoutSessionScreen',
  'twoFactorFourthlineWebAuthenticationWithSessionScreen',
  'trustDeviceScreen',
] as const;
