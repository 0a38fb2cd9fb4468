/**
 * Pairs text key patterns with the endings that fill their {}, so 'home.table.{}' with 'pies'
 * gives 'home.table.pies'.
 */
export const computedTexts = {
  'cfd.open-positions.close-all.table.{}': ['no-result', 'no-filter'],
  'home.order-type.{}': ['LIMIT', 'MARKET', 'STOP', 'STOP_LIMIT'],
  'home.table.{}': ['open-positions', 'pies', 'pending-orders', 'price-alerts'],
  'PendingOrderCell.{}': ['LIMIT', 'STOP', 'TRIGGER-LIMIT', 'TRIGGER-STOP'],
};
