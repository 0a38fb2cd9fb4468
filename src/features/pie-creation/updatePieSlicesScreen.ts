/*
 * Registers the screen for changing the slices of an existing pie, either by hand or to take over
 * changes from the pie it was copied from. Before it opens, it makes sure that no action on the
 * pie is pending and that the pie can be fetched; otherwise it stays shut. The event is logged
 * after the opening, so a refused one isn't counted.
 */
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PieId } from '@/core/schemas/pies';
import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { awaitBriefly } from '@/core/util/time';
import { fetchPieToEdit } from '@/features/pies/fetchPies';
import { ensurePieActionIsComplete } from '@/features/pies/pieActions';
import { fetchPieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { PieSuggestRebalanceScreens } from '@/features/pies/pieScreenIds';
import { getPieHoldingsWithoutRemoved, getPieInstitutionalPieId, getPieName } from '@/features/pies/pieStore';
import type { EditedSlice } from './new-pie/createPieStore';

/**
 * updateMode tells the two shapes apart. The manual one names the other fields as undefined, so
 * they can be read without checking the mode first; a review must bring its slices and mention
 * reviewedUpdate, even if undefined.
 */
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
    // Not awaited here, so that the minimum investment is requested at the same time. The holdings
    // are therefore read before the pie has arrived, and may be missing, which counts as an empty
    // list.
    const pie = fetchPieToEdit(pieId);
    // It is merely at hand then: the screen opens without it as well.
    const minInvestment = awaitBriefly(fetchPieMinInvestmentFromSlices(getPieHoldingsWithoutRemoved(pieId) ?? []), pie);
    // Only the pie's answer decides whether the screen opens; the outcome for the minimum
    // investment is dropped.
    const [isThere] = await coverWhileSlow(Promise.all([pie, minInvestment]));
    return { continue: isThere };
  },
  onDidOpen: ({ pieId, sourceUI }) =>
    AmplitudeLogger.logEvent('pie-edit-slices-open', { pieId, institutionalPieId: getPieInstitutionalPieId(pieId), sourceUI }),
  content: lazy(() => import('./allocation/UpdatePieSlicesScreenContent').then((module) => module.UpdatePieSlicesScreenContent)),
});
