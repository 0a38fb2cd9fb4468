/*
 * Lists the values that can fill the `{}` slot of each text key that is put together at run time.
 * Such a key doesn't stand whole where it is used: the details flyout, for one, translates
 * `instrument.details.cfd.${name}`. Each entry pairs a pattern with its values, partly written out
 * here and partly taken from the options of a schema, so that those follow the schema by
 * themselves.
 */
import { InstrumentScreenSectionSchema } from '@/core/schemas/instrumentScreenSections';
import { ChartIntervalSchema } from '@/features/instruments/candles';

/**
 * Each value goes into the key as it is spelled, so the mixed case matters: 'Semi-Annual' and
 * 'semi-annual' would be two different keys.
 */
const distributions = ['annual', 'monthly', 'ad-hoc', 'Accumulating', 'up-to-quarterly', 'Semi-Annual', 'quarterly'];

// The service names these, and may know more.
const issues = ['VIEW_ONLY'];
/**
 * Fills two patterns below, so an action added here needs both a description and a button text.
 */
const resolveActions = ['EDIT', 'EXPORT', 'PASS_COMPLEX_INSTRUMENT_APP_TEST'];

/**
 * The value replaces `{}` wherever it stands: 'instrument.issue.{}.title' with 'VIEW_ONLY' gives
 * 'instrument.issue.VIEW_ONLY.title'.
 */
export const computedTexts = {
  'instrument.annualized-performance.row.label.{}': ['oneYear', 'threeYear', 'fiveYear'],
  'label.{}': ['low', 'medium', 'high'],
  'etf-fundamentals.key-stats.{}': ['expenseRatio', 'totalNetAssetValue', 'dividendDistribution', 'dividendYield'],
  'etf-fundamentals.key-stats.dividendDistribution.{}': distributions,
  'etf-fundamentals.sector.{}': ['Energy', 'Finance', 'Health', 'Industry', 'Other', 'Technology'],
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
    'income',
    'balance-sheet',
    'cash-flow',
    'yearly',
    'quarterly',
    'trailing-year',
    'cost-of-sales',
    'gross-profit',
    'running-costs',
    'operating-profit',
    'interest-and-tax',
    'net-profit',
    'assets',
    'liabilities',
    'equity',
    'operating-cash',
    'investing-cash',
    'financing-cash',
    'cash-change',
  ],
  'CalendarEvent.name.{}': ['dividend'],
  'company.chart.{}': ['bar', 'sankey'],
  'instrument.change.{}': ChartIntervalSchema.options,
  'instrument.details.cfd.{}': ['margin', 'long-interest', 'short-interest', 'interest-time', 'contract-end'],
  'instrument.issue.{}.title': issues,
  'instrument.issue.{}.description': issues,
  'instrument.issue.{}.description.pie': issues,
  'instrument.issue-flyout.how-to-fix.{}.description': resolveActions,
  'instrument.issue-flyout.how-to-fix.{}.button': resolveActions,
  'instrument.section-name.{}': InstrumentScreenSectionSchema.options,
  'Documents.{}': ['keyInformation', 'annualReport'],
  'EquityPosition.return.{}': ['price', 'currency', 'total'],
  'EquityPosition.shares.{}': ['total', 'sellable', 'pies', 'locked'],
};
