const markets = ['market-open', 'market-closed'];

export const computedTexts = {
  'order-placed.{}.{}': ['MARKET', 'LIMIT', 'STOP', 'STOP_LIMIT'].flatMap((type) => markets.map((market) => [type, market])),
  // The service may have a text for one kind of account alone.
  'order-executing.description.{}': [],
  'order-executing.title.{}': ['buy', 'sell', 'CANCELLED', 'REJECTED'],
  'order-executing.partial-list-item.{}.title': ['CANCELLED', 'REJECTED'],
  'locked-quantities.{}': ['PORTFOLIO_TRANSFER', 'BONUS_SHARES', 'PENDING_ORDERS', 'UNKNOWN'],
};
