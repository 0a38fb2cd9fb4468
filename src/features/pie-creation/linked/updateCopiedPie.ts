/*
 * Handles the request to take over an original's changes: it works out which of the original's
 * slices can be used and opens the screen where the customer reviews them. It writes nothing to
 * the pie itself, and each early return leaves the pie as it was.
 */
import type { PayloadAction } from '@reduxjs/toolkit';
import { getReduxState } from '@/core/centralStore/centralStore';
import { call } from '@/core/centralStore/effects';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoaderDebounced } from '@/core/ui/components/globalLoader';
import { getIsPieActionInProgress } from '@/features/pies/pieStore';
import { getSupportedSlicesForSocialPie } from '../copy-social/getSupportedSlicesForSocialPie';
import { updatePieSlicesScreen } from '../updatePieSlicesScreen';
import { getOriginalPieLastUpdateTimestamp } from './linkedPies';

type Update = PayloadAction<{ pieId: PieId; originalPieSlices: readonly { ticker: string; expectedShare: number }[] }>;
type State = Parameters<typeof getOriginalPieLastUpdateTimestamp>[0];

/** Nothing changes in the customer's pie before they have looked at what would, and saved it. */
export function* onUpdateCopiedPie({ payload: { pieId, originalPieSlices } }: Update) {
  // Checked first, so that no loader or review starts for a pie that already has an action under
  // way.
  if (getIsPieActionInProgress(pieId)) return showAlert(translate('BusinessException.pendingActionAlreadyPresent'));
  // A change that comes while this one is looked at is offered next.
  const reviewedUpdate = getReduxState((state: State) => getOriginalPieLastUpdateTimestamp(state, pieId));
  const suggestedSlices = yield* call(getSupportedSlicesForSocialPie, originalPieSlices, {
    startLoader: () => startGlobalLoaderDebounced('with-mask', 500),
  });
  // No result ends this without a message, whereas an empty list means that no slice is left to
  // suggest, and that is told. The order matters, as undefined has no length.
  if (!suggestedSlices) return undefined;
  if (suggestedSlices.length === 0) return showAlert(translate('social.pie.copy.unsupported-instruments.all'));
  yield* call(updatePieSlicesScreen.open, { pieId, updateMode: 'review-update', suggestedSlices, reviewedUpdate, sourceUI: 'pie-update' });
}
