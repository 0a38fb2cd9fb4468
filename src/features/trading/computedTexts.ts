export const computedTexts = {
  'cfd-trade.gone.{}': ['position', 'order'],
  'cfd-trade.gone.reason.{}': ['position', 'order', 'executed'],
  'pending-orders.{}': ['buy', 'sell'],
  'sent-order.what.{}': ['buy', 'sell'],
};
