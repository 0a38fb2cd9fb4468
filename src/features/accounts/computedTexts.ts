const tradingTypes = ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP'];

const progressSteps = ['DEPOSIT', 'FREE_CASH', 'FREE_SHARE', 'PROMO_INTEREST', 'SETUP', 'VERIFY_IDENTITY'];

export const computedTexts = {
  'Account.{}': [...tradingTypes, 'UNKNOWN'],
  'Account.Enable.{}.description.v2{}': [...tradingTypes.map((type) => [type, '']), ['CASH_ISA', '.noInterestRate']],
  'account-progress.other-user.step.{}': [],
  'account-progress.step.{}.title{}': progressSteps.flatMap((step) => [
    [step, ''],
    [step, '.completed'],
  ]),
  'account-progress.step.{}.title.pending': ['DEPOSIT', 'VERIFY_IDENTITY'],
};
