const types = ['STOCK', 'ETF', 'FOREX', 'INDEX', 'CRYPTO', 'FUTURES', 'TREASURY', 'CORPACT', 'CVR', 'WARRANT'];

export const computedTexts = {
  'instrument.type.{}': types,
  // What is also traded itself.
  'instrument.type.{}.{}': ['STOCK', 'ETF', 'CRYPTO'].map((type) => ['CFD', type]),
};
