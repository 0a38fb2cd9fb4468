const directions = ['buy', 'sell'];

export const computedTexts = {
  'cfd-trade.field.{}': ['price', 'result', 'distance', 'percentChange'],
  'cfd-trade.{}': ['take-profit', 'stop-loss', 'trailing-stop', 'closes-at-once', 'closes-soon'],
  'cfd-trade.{}-you-can-trade.{}': ['min', 'max'].flatMap((limit) => directions.map((direction) => [limit, direction])),
  'cfd-trade.missing.{}': ['amount', 'price', 'change', 'take-profit', 'stop-loss', 'trailing-stop'],
  'cfd-trade.confirm.{}': directions,
  'cfd-trade.waits.{}.{}': directions.flatMap((direction) => ['limit', 'stop'].map((type) => [direction, type])),
  'cfd-trade.opposite.{}': directions,
  'label.place-{}-order': directions,
  'UIControls.{}Price': directions,
};
