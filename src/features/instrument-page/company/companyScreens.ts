import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

const getName = (ticker: string) => getInstrument(ticker)?.shortName ?? '';

/** All figures of a company, in groups. */
export const instrumentMoreStatsScreen = registerScreen<{ ticker: string }>({
  id: 'instrumentMoreStats',
  header: { getTitle: (translate, { ticker }) => translate('instrument.all-stats.screen.title', { instrument: getName(ticker) }) },
  content: lazy(() => import('./InstrumentMoreStatsScreenContent').then((module) => module.InstrumentMoreStatsScreenContent)),
  persistableParams: ['ticker'],
});

export const companyProfileScreen = registerScreen<{ ticker: string }>({
  id: 'companyProfile',
  header: { getTitle: (translate) => translate('instrument.company-details.screen.title') },
  layouts: LayoutPresets.SingleColumn(),
  content: lazy(() => import('./CompanyProfileScreenContent').then((module) => module.CompanyProfileScreenContent)),
  persistableParams: ['ticker'],
});

export type InstrumentFinancialsParams = { ticker?: string; selectedFinancialsType?: string; selectedChartPeriodId?: string };

export const instrumentFinancialsScreen = registerScreen<InstrumentFinancialsParams>({
  id: 'instrumentFinancials',
  header: {
    getTitle: (translate, { ticker = '' }) =>
      translate('companies.screen-title', { section: translate('CompanyFundamentals.keyFinancials.title'), instrument: getName(ticker) }),
  },
  content: lazy(() => import('./InstrumentFinancialsScreenContent').then((module) => module.InstrumentFinancialsScreenContent)),
  persistableParams: ['ticker'],
});

/** The history of one group of figures: `type` is its id, `title` the key of its name. */
export const instrumentStatsSummaryScreen = registerScreen<{ ticker: string; title: string; type: string }>({
  id: 'instrumentStatsSummary',
  header: {
    getTitle: (translate, { ticker, title }) =>
      translate('companies.screen-title', { section: translate(title) ?? '', instrument: getName(ticker) }),
  },
  content: lazy(() => import('./InstrumentStatsSummaryScreenContent').then((module) => module.InstrumentStatsSummaryScreenContent)),
  persistableParams: ['ticker', 'title', 'type'],
});
