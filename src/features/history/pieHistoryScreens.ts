import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { PieScreenIds } from '@/features/pies/pieScreenIds';
import { getPieName } from '@/features/pies/pieStore';
import { PieHistoryFiltersActions } from './filters/pieHistoryFilters';
import type { PieHistoryEvent } from './pieHistoryEndpoints';

/** What has changed a pie. */
export const pieHistoryScreen = registerScreen<{ pieId: PieId }>({
  id: 'pieHistory',
  header: {
    getTitle: (translate) => translate('pie-history.title'),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  layouts: LayoutPresets.SingleColumn(PieScreenIds),
  async onWillOpen({ pieId }) {
    // Filters don't carry over from one pie, or one visit, to the next.
    PieHistoryFiltersActions.resetAllFilters();
    // What the customer has just changed isn't in the events that were read before.
    const { useSearchPieHistory } = await import('./pieHistoryEndpoints');
    useSearchPieHistory.invalidate(({ path }) => path.pieId === pieId);
  },
  onDidOpen: () => AmplitudeLogger.logEvent('pie-history-opened'),
  content: lazy(() => import('./pie/PieHistoryScreenContent').then((module) => module.PieHistoryScreenContent)),
});

export type PieHistoryDetailsParams = { title: string; pieId: PieId; event: PieHistoryEvent };

/** Which holdings an event was about. */
export const pieHistoryDetailsScreen = registerScreen<PieHistoryDetailsParams>({
  id: 'pieHistoryDetails',
  header: { getTitle: (_translate, { title }) => title, getDescription: (_translate, { pieId }) => getPieName(pieId) },
  layouts: LayoutPresets.SingleColumn(PieScreenIds),
  content: lazy(() => import('./pie/PieHistoryDetailsScreenContent').then((module) => module.PieHistoryDetailsScreenContent)),
});
