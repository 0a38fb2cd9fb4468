import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { fetchPie } from '@/features/pies/fetchPies';
import { ensurePieActionIsComplete } from '@/features/pies/pieActions';
import { fetchPieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { PieSuggestRebalanceScreens } from '@/features/pies/pieScreenIds';
import { getPieHoldingsWithoutRemoved, getPieInstitutionalPieId, getPieName } from '@/features/pies/pieStore';
import type { EditedSlice } from './createPieStore';

export type UpdatePieSlicesParams = {
  pieId: PieId;
  sourceUI: string;
} & (
  | { updateMode: 'manual'; suggestedSlices?: undefined; reviewedUpdate?: undefined }
  /** Shows what has changed in the pie that this one was copied from. */
  | { updateMode: 'review-update'; suggestedSlices: readonly EditedSlice[]; reviewedUpdate: number | undefined }
);

export const updatePieSlicesScreen = registerScreen<UpdatePieSlicesParams>({
  id: 'updatePieSlicesScreen',
  header: {
    getTitle: (translate, { updateMode }) =>
      translate(updateMode === 'review-update' ? 'social.pie.link-info.review-update' : 'UIControls.editInvestments'),
    getDescription: (_translate, { pieId }) => getPieName(pieId),
  },
  layouts: LayoutPresets.SingleColumn(PieSuggestRebalanceScreens),
  async onWillOpen({ pieId }) {
    if (!ensurePieActionIsComplete(pieId)) return { continue: false };
    // They are merely at hand then: the screen opens without them as well.
    const minInvestment = fetchPieMinInvestmentFromSlices(getPieHoldingsWithoutRemoved(pieId) ?? []);
    // All slices are saved at once: those that another device has changed would be put back.
    const pie = fetchPie(pieId, true);
    await coverWhileSlow(awaitBriefly(Promise.all([minInvestment, pie])));
    return { continue: true };
  },
  onDidOpen: ({ pieId, sourceUI }) =>
    AmplitudeLogger.logEvent('pie-edit-slices-open', { pieId, institutionalPieId: getPieInstitutionalPieId(pieId), sourceUI }),
  content: lazy(() => import('./screens/UpdatePieSlicesScreenContent').then((module) => module.UpdatePieSlicesScreenContent)),
});
