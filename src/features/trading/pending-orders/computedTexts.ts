export const computedTexts = {
  // The service knows more of them.
  'PendingOrder.status.{}': ['UNCONFIRMED', 'CONFIRMED'],
  'OrderType.{}': ['market', 'limit', 'stop'],
};
