/*
 * Handles the updates that the original of a copied pie can offer: which have been seen, and how
 * one is put before the customer. Dismissals go to local storage by pie id, while the accepted
 * dates of social pies go to the preferences. Offering an update reads the copy and its original
 * anew, then either dispatches the original's slices for review or reports that there is nothing
 * left to apply.
 */
import { dispatch } from '@/core/centralStore/centralStore';
import { updateAndPersist } from '@/core/flags/prefs';
import { translate } from '@/core/l10n/translate';
import type { PieId } from '@/core/schemas/pies';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { showAlert } from '@/core/ui/components/alerts';
import { startGlobalLoader, stopGlobalLoader } from '@/core/ui/components/globalLoader';
import { ServerTime } from '@/core/util/serverTime';
import { continuePress } from '@/core/util/unansweredPresses';
import { fetchPie } from '@/features/pies/fetchPies';
import { useGetInstitutionalPie } from '@/features/pies/institutionalPieEndpoints';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { piesSlice } from '@/features/pies/piesSlice';
import { getPieInstitutionalPieId } from '@/features/pies/pieStore';
import { convertHoldingsToSlices, getIsPieUpdateAvailable } from './linkedPies';

/**
 * A ready-made original is tracked by version, a social one by the time of its last change.
 * Storing a new value replaces the whole record of that pie.
 */
type SeenUpdate = { institutionalPieVersion?: number; socialPieLastUpdateTimestamp?: number };

/** Until the original changes again. */
export const hideUpdateBanner = (pieId: PieId, seen: SeenUpdate): void =>
  void appLocalStorage.update('pieUpdateAvailableNotificationDismissibleDataByPieId', ({ value }) => void (value[pieId] = seen));

/**
 * Whoever gives their copy of a ready-made pie slices of their own makes it differ: nothing has changed in the original. Unless it had,
 * and they haven't looked at that yet.
 */
export async function noteOwnSlices(
  pieId: PieId,
  { hasReviewedUpdate, before }: { hasReviewedUpdate: boolean; before: Parameters<typeof getArePieSlicesDifferent>[0] },
): Promise<void> {
  const institutionalPieId = getPieInstitutionalPieId(pieId);
  if (institutionalPieId === undefined) return;
  const original = await useGetInstitutionalPie.execute({ path: { pieId: institutionalPieId }, query: {} });
  // If the original can't be read, nothing is recorded and the banner stays as it was.
  if (!original.ok) return;
  const { version, holdings } = original.data;
  // The comparison takes the slices from before the customer's edit. If the original has 0.5 and
  // the copy had 0.5, the difference is the customer's own and this version is marked as seen. If
  // the original had already moved to 0.4, the banner stays, unless that update has been reviewed.
  if (hasReviewedUpdate || !getArePieSlicesDifferent(holdings, before)) hideUpdateBanner(pieId, { institutionalPieVersion: version });
}

/** What changed before then in the original isn't offered again. */
export const persistSocialPieLastUpdateAcceptedDate = (pieId: PieId, time = ServerTime.now()): void =>
  updateAndPersist('socialPieLastUpdateAcceptedDateByPieId', (times) => ({ ...times, [pieId]: time }));

/**
 * Failures come back as the returned error instead of being handled here, so that the caller can
 * decide whether to show them. Undefined means success, or a pie that follows no ready-made one.
 */
async function offerUpdate(pieId: PieId) {
  const pie = await fetchPie(pieId);
  if (!pie.ok) return pie.error;
  // Read after the fetch, so that a link changed elsewhere is taken from the refreshed pie.
  const institutionalPieId = getPieInstitutionalPieId(pieId);
  if (institutionalPieId === undefined) return undefined;
  // A staleAfterMs of 0 asks for a fresh original, since slices from an older cached version would
  // otherwise go to review.
  const original = await useGetInstitutionalPie.execute({ path: { pieId: institutionalPieId }, query: {} }, { staleAfterMs: 0 });
  if (!original.ok) return original.error;
  const originalPieSlices = convertHoldingsToSlices(original.data.holdings);
  if (await continuePress(getIsPieUpdateAvailable(pieId))) dispatch(piesSlice.actions.updateCopiedPie({ pieId, originalPieSlices }));
  else showAlert(translate('pies.update-already-applied'));
  return undefined;
}

/** Lets the customer review the newest version of the ready-made pie that theirs follows. @public */
export async function navigateToUpdateInstitutionalPie(pieId: PieId, isUserInitiated: boolean): Promise<void> {
  if (isUserInitiated) startGlobalLoader('with-mask');
  // The loader is stopped in finally, so it also goes away when the offer throws. It is stopped
  // under the same condition and key as it was started.
  const error = await continuePress(offerUpdate(pieId).finally(() => isUserInitiated && stopGlobalLoader('with-mask')));
  // An error is shown only to a customer who asked for the update; a background call ends quietly.
  if (isUserInitiated) error?.handle();
}
