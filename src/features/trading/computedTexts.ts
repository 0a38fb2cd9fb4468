export const computedTexts = {
  'pending-orders.{}': ['buy', 'sell'],
};
