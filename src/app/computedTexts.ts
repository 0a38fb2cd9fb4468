export const computedTexts = { 'HeavyLoader.account.{}': ['CASH_ISA', 'CFD', 'CRYPTO', 'EQUITY', 'ISA', 'SIPP', 'UNKNOWN'] };
