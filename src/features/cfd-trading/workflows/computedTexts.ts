const directions = ['buy', 'sell'];

export const computedTexts = {
  'cfd-trade.change.{}': directions,
  'cfd-trade.what.{}': directions,
  'cfd.limit-exceeded.{}': directions,
  'cfd.position.tab.{}': ['MODIFY-POSITION', 'MODIFY-PROFIT-LOSS', 'INFO'],
  'fake.order-confirmation.CFD.{}': directions,
};
