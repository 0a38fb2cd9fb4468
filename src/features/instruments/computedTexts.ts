import { ChartIntervalSchema } from './candles';

const types = ['STOCK', 'ETF', 'FOREX', 'INDEX', 'CRYPTO', 'FUTURES', 'TREASURY', 'CORPACT', 'CVR', 'WARRANT'];

const distributions = ['annual', 'monthly', 'ad-hoc', 'Accumulating', 'up-to-quarterly', 'Semi-Annual', 'quarterly'];

export const computedTexts = {
  'instrument.annualized-performance.row.label.{}': ['oneYear', 'threeYear', 'fiveYear'],
  'label.{}': ['low', 'medium', 'high'],
  'etf-fundamentals.key-stats.{}': ['expenseRatio', 'totalNetAssetValue', 'dividendDistribution', 'dividendYield'],
  'etf-fundamentals.key-stats.dividendDistribution.{}': distributions,
  'etf-fundamentals.asset-allocation.{}': ['all-holdings.title', 'holdings', 'sectors', 'regions'],
  // The service names these.
  'company.{}': [
    'market-value',
    'shares-issued',
    'revenue',
    'earnings-per-share',
    'price-to-earnings',
    'dividend-yield',
    'valuation',
    'profitability',
    'debt',
    'gross-margin',
    'net-margin',
    'debt-to-equity',
    'cash',
    'head-office',
    'employees',
    'founded',
  ],
  'instrument.change.{}': ChartIntervalSchema.options,
  'instrument.details.{}': ['name', 'ticker', 'isin', 'type', 'currency'],
  'EquityPosition.return.{}': ['price', 'currency', 'total'],
  'instrument.type.{}': types,
  // What is also traded itself.
  'instrument.type.{}.{}': ['STOCK', 'ETF', 'CRYPTO'].map((type) => ['CFD', type]),
  'instrument.view-only.item.description.{}': ['EQUITY', 'ISA', 'CASH_ISA', 'CRYPTO', 'CFD', 'SIPP'],
  'market.status.{}': ['OPEN', 'PRE_MARKET', 'AFTER_HOURS', 'OVERNIGHT', 'CLOSED'],
};
