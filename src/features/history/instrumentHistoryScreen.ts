import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { getInstrument } from '@/features/instruments/instrumentsStore';

/** What was done with an instrument in the current account. */
export const instrumentHistoryScreen = registerScreen<{ ticker: string }>({
  id: 'instrumentHistory',
  header: {
    getTitle: (translate, { ticker }) => translate('history.instrument.title', { instrument: getInstrument(ticker)?.fullName ?? '' }),
  },
  layouts: LayoutPresets.SingleColumn(['instrumentHistoryRecordDetails']),
  content: lazy(() => import('./equity/InstrumentHistoryScreenContent').then((module) => module.InstrumentHistoryScreenContent)),
});
