/** The service offers these kinds, and may name others. */
const recordTypes = ['all', 'transactions', 'orders', 'dividends', 'interest'];

export const computedTexts = {
  'history.type.{}': recordTypes,
  'history.status.{}': ['PENDING', 'CANCELLED', 'REJECTED', 'EXPIRED'],
  'history.export.period.{}': ['last-tax-year', 'this-tax-year', 'all'],
  'documents.descriptions.{}': [],
  'pies-history.event.{}': [],
};
