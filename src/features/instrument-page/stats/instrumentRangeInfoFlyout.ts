import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { HighLowPeriod } from '../highLow';

/** Where the opening and the price lie between the lowest and the highest price. */
export const instrumentRangeInfoFlyout = registerFlyout<{ ticker: string; period: HighLowPeriod }>({
  id: 'instrumentRangeInfo',
  header: {
    getTitle: (translate, { period }) => translate(period === '1d' ? 'instrument.stats.range.day' : 'instrument.stats.range.year'),
  },
  content: lazy(() => import('./InstrumentRangeInfoFlyoutContent').then((module) => module.InstrumentRangeInfoFlyoutContent)),
  shouldAvoidKeyboard: true,
});
