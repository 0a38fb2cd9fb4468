const tradingTypes = ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP'];

export const computedTexts = {
  'Account.{}': [...tradingTypes, 'UNKNOWN'],
  'Account.Enable.{}.description.v2{}': [...tradingTypes.map((type) => [type, '']), ['CASH_ISA', '.noInterestRate']],
};
