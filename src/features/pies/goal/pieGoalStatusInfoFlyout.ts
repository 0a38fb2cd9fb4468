import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What it means that a plan is ahead of its goal, or behind. */
export const pieGoalStatusInfoFlyout = registerFlyout({
  id: 'pieGoalStatusInfo',
  header: { getTitle: (translate) => translate('AutoInvest.projectionStatusInfo') },
  onDidOpen: () => AmplitudeLogger.logEvent('pie-status-info-tap', {}),
  content: lazy(() => import('./PieGoalStatusInfoFlyoutContent').then((module) => module.PieGoalStatusInfoFlyoutContent)),
});
