import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '../instrumentsStore';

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
  layouts: LayoutPresets.SingleColumn(['']),
  content: lazy(() => import('./CompanyProfileScreenContent').then((module) => module.CompanyProfileScreenContent)),
  persistableParams: ['ticker'],
});
