export const computedTexts = { 'Account.{}': ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP', 'UNKNOWN'] };
