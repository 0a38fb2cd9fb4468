const directions = ['buy', 'sell'];
const units = ['share', 'unit', 'warrant'];

export const computedTexts = {
  // The service names these, and may know more.
  'Cost.{}': ['STAMP_DUTY', 'CURRENCY_CONVERSION_FEE'],
  'trade.tab.{}': ['MARKET', 'LIMIT', 'STOP', 'STOP_LIMIT'],
  'trade.one-{}': units,
  'trade.at-once.{}': directions,
  'trade.at-once.{}.{}': ['LIMIT', 'STOP'].flatMap((type) => directions.map((direction) => [type, direction])),
  'trade.market-closed.{}': directions,
  'trade.missing.{}': ['quantity', 'stop-price', 'limit-price'],
  'InvestBy.value.{}.description': directions,
  'InvestBy.quantity.{}.description.{}s': directions.flatMap((direction) => units.map((unit) => [direction, unit])),
  'PendingOrderCell.{}': ['STOP', 'LIMIT'],
  'EquityOrderType.{}.{}': ['market', 'limit', 'stop', 'stop-limit'].flatMap((type) => directions.map((direction) => [type, direction])),
};
