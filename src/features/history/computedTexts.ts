/** The service offers these kinds, and may name others. */
export const computedTexts = { 'history.type.{}': ['all', 'transactions', 'orders', 'dividends', 'interest'] };
