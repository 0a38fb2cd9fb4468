export const computedTexts = {
  'BusinessException.{}': ['invalidCredentials', 'invalidPassword'],
  'ready-to-trade.title.{}': ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP', 'UNKNOWN'],
};
