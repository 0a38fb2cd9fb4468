const tradingTypes = ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP'];

export const computedTexts = {
  'Account.{}': [...tradingTypes, 'UNKNOWN'],
  'Account.Enable.{}.description.v2{}': [...tradingTypes.map((type) => [type, '']), ['CASH_ISA', '.noInterestRate']],
  'pro-upgrade.{}.title': ['trading-risks', 'knowledge'],
  'pro-upgrade.{}.subtitle': ['trading-risks', 'knowledge'],
  'pro-upgrade.{}.description': ['significant-trades', 'financial-instruments'],
  'pro-upgrade.criteria.{}.title': ['trades', 'portfolio', 'experience'],
  'pro-upgrade.criteria.{}.hint': ['trades', 'portfolio'],
  'pro-upgrade.upgrade-criteria.done.{}': ['0', '1', '2', '3'],
  'pro-upgrade.experience.{}': ['role', 'employer', 'linkedin'],
  'close-account.{}.title': ['still-open', 'logged-out'],
  'close-account.{}.description': ['still-open', 'logged-out'],
};
