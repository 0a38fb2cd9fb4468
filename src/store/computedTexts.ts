export const computedTexts = {
  'payments.sent.{}': ['done', 'no-answer-yet', 'not-done', 'on-its-way', 'unclear'],
  'BusinessException.{}': [
    'accountNotActivated',
    'fundIsaResidencyChanged',
    'fundSippResidencyChanged',
    'initializingException',
    'invalidAuthorisation',
    'invalidCredentials',
    'invalidPassword',
    'liveOnlyEndpoint',
    'marketClosed',
    'marketClosedAtWeekend',
    'sessionEnded',
    'sippAgeLimitExceeded',
  ],
  'social.error.{}': ['CannotPublishContent', 'CannotPublishContentRestricted', 'PieNotFound', 'UsernameAlreadyTaken'],
  'ready-to-trade.title.{}': ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP', 'UNKNOWN'],
  /** The service names them. */
  'PushNotification.{}': [],
};
