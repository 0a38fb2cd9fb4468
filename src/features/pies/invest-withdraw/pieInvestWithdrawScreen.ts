/*
 * Registers the one modal that serves both directions of money. Its title follows the mode in the
 * store while the pie's name comes from the screen's own parameter, and its content is loaded
 * lazily.
 */
import { getReduxState } from '@/core/centralStore/centralStore';
import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { ReviewPieActionScreenId } from '../pieScreenIds';
import { getPieName } from '../pieStore';
import { selectPieInvestWithdrawMode } from './pieInvestWithdrawSlice';

const PieModalHeight = 820;

/** Money into a pie, or out of it. Opened by `piesSlice.actions.openInvest` and `openWithdraw`, which prepare it. */
export const pieInvestWithdrawScreen = registerScreen<{ pieId: PieId }>({
  id: 'pieInvestWithdraw',
  header: {
    // Reads the store when called, so the slice has to be opened before the screen is. While it is
    // closed the selector gives 'invest', and the title for adding funds is shown.
    getTitle: (translate) =>
      translate(
        getReduxState(selectPieInvestWithdrawMode) === 'invest' ? 'AutoInvest.addTakeOutFunds.add' : 'AutoInvest.addTakeOutFunds.takeOut',
      ),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  layouts: LayoutPresets.SingleColumn([ReviewPieActionScreenId], [], {
    ...DefaultModalPresentationOptions,
    then: { type: 'modal', staticHeight: true, maxHeight: PieModalHeight },
  }),
  content: lazy(() => import('./PieInvestWithdrawScreenContent').then((module) => module.PieInvestWithdrawScreenContent)),
});
