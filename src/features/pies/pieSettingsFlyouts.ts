/*
 * Registers two flyouts about a single pie, one for its dividends and one for its goal. Both are
 * opened with the pie's id rather than the pie itself, and their headers look the name and the
 * goal up in the store when they are asked for. Their contents load lazily.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { PieId } from '@/core/schemas/pies';
import { getPie, getPieName } from './pieStore';

/** What becomes of the dividends that the pie earns. */
export const pieDividendDetailsFlyout = registerFlyout<{ pieId: PieId }>({
  id: 'pieDividendDetails',
  header: {
    getTitle: (translate) => translate('AutoInvest.details.dividendIncomeSettingsTitle'),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  content: lazy(() => import('./page/PieDividendDetailsFlyoutContent').then((module) => module.PieDividendDetailsFlyoutContent)),
});

type GoalParams = { pieId: PieId; institutionalPieId?: number; sourceUI: string };

/** What the pie is to be worth one day. */
export const pieGoalFlyout = registerFlyout<GoalParams>({
  id: 'pieGoal',
  header: {
    // `== null` covers a pie that isn't in the store as well as a goal that is null or undefined.
    // A goal of 0 counts as one to edit.
    getTitle: (translate, { pieId }) =>
      translate(getPie(pieId)?.settings.goal == null ? 'AutoInvest.details.setGoal' : 'AutoInvest.details.editYourGoal'),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  content: lazy(() => import('./goal/PieGoalFlyoutContent').then((module) => module.PieGoalFlyoutContent)),
  shouldAvoidKeyboard: true,
  onDidOpen: ({ pieId, institutionalPieId, sourceUI }) =>
    AmplitudeLogger.logEvent('pie-goal-flyout-open', { pieId, institutionalPieId, sourceUI }),
});
