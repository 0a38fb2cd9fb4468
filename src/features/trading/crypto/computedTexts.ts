/**
 * Lists, for translation keys that are put together at run time, the words that can fill their
 * gap.
 */
const orderTypes = ['MARKET', 'LIMIT'];

export const computedTexts = {
  'crypto.trade.order-type.{}': orderTypes,
  'crypto.trade.order-type.{}.description': orderTypes,
  'crypto.trade.review-order.price.description.{}': ['BUY', 'SELL'],
  'crypto.trade.target-price.description.{}': ['buy', 'sell'],
  'instrument.{}.title': ['suspended', 'close-only'],
  'instrument.{}.description': ['suspended', 'close-only'],
};
