const types = ['STOCK', 'ETF', 'FOREX', 'INDEX', 'CRYPTO', 'FUTURES', 'TREASURY', 'CORPACT', 'CVR', 'WARRANT'];

export const computedTexts = {
  'etf-fundamentals.asset-allocation.{}': ['all-holdings.title', 'holdings', 'sectors', 'regions'],
  'instrument.ai-summary.{}': ['listen', 'pause', 'resume'],
  'instrument.type.{}': types,
  // What is also traded itself.
  'instrument.type.{}.{}': ['STOCK', 'ETF', 'CRYPTO'].map((type) => ['CFD', type]),
  'instrument.view-only.item.description.{}': ['EQUITY', 'ISA', 'CASH_ISA', 'CRYPTO', 'CFD', 'SIPP'],
  'market.status.{}': ['OPEN', 'PRE_MARKET', 'AFTER_HOURS', 'OVERNIGHT', 'CLOSED'],
};
