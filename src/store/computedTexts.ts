export const computedTexts = {
  'limited-trading.reason.{}': [
    'INVESTMENT_GOALS',
    'NEGATIVE_TARGET_MARKET',
    'RISK_TOLERANCE',
    'UNEMPLOYED_ON_BENEFITS',
    'VERIFICATION_RECHECK',
  ],
  'BusinessException.{}': [
    'invalidAuthorisation',
    'invalidCredentials',
    'invalidPassword',
    'marketClosed',
    'marketClosedAtWeekend',
    'sessionEnded',
  ],
  'ready-to-trade.title.{}': ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP', 'UNKNOWN'],
};
