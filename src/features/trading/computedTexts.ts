export const computedTexts = {
  'pending-orders.{}': ['buy', 'sell'],
  'sent-order.{}': ['found', 'not-found', 'unknown'],
  'sent-order.{}.description': ['found', 'not-found', 'unknown'],
};
