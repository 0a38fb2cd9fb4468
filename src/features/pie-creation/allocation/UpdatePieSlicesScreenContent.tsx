/*
 * Lets a customer change the slices of an existing pie, or go through a suggested set of them, and
 * saves the result. The holdings at opening are kept as the base for comparing, while the edited
 * slices live in state. Saving confirms against the pie's present targets, asks for consent to
 * added instruments, sends the targets if they differ, and then moves on to the rebalancing
 * suggestion or back. After waits in which the session may have changed, it is checked again, so
 * that nothing goes on for another customer.
 */
import { useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { useBusy, useIsMounted, useOnce } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { fetchIsTradingRestricted } from '@/features/account-setup/ensureAccountHasUnrestrictedTrading';
import { acknowledgePieRisks } from '@/features/pies/confirmPieActionConsents';
import { getShouldSuggestPieRebalancing } from '@/features/pies/getShouldSuggestPieRebalancing';
import { readPieInTime, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { pieSuggestRebalanceScreen } from '@/features/pies/pieRebalanceScreens';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { getHasPie, getPieHoldings, useHasPie, useIsInstitutionalPie } from '@/features/pies/pieStore';
import { useCloseOnceGone } from '@/features/pies/useCloseOnceGone';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { noteOwnSlices, persistSocialPieLastUpdateAcceptedDate } from '../linked/copiedPieUpdates';
import type { EditedSlice } from '../new-pie/createPieStore';
import type { UpdatePieSlicesParams } from '../updatePieSlicesScreen';
import { confirmTargets, getTargets, toTargets } from './confirmTargets';
import { PiesAdjustAllocationScreenContent } from './PiesAdjustAllocationScreenContent';
import { useAskBeforeLosingSlices } from './useAskBeforeLosingSlices';

/** What the original proposes, then what would go. */
function mergeSuggestion(held: readonly EditedSlice[], suggested: readonly EditedSlice[]): readonly EditedSlice[] {
  // With A 0.6 and B 0.4 held and A 1 suggested, the result is A at 1 with its held currentShare,
  // then B at 0. Held slices with neither a target nor a current share are dropped.
  const find = (slices: readonly EditedSlice[], ticker: string) => slices.find((slice) => slice.ticker === ticker);
  return [
    ...suggested.map((slice) => ({ ...slice, currentShare: find(held, slice.ticker)?.currentShare })),
    ...held
      .filter((slice) => (slice.expectedShare || slice.currentShare) && !find(suggested, slice.ticker))
      .map((slice) => ({ ...slice, expectedShare: 0 })),
  ];
}

export function UpdatePieSlicesScreenContent({
  pieId,
  suggestedSlices,
  reviewedUpdate,
  sourceUI,
  navigation,
}: ScreenProps<UpdatePieSlicesParams>) {
  const translate = useTranslate();
  const suggestRebalance = useBoundScreenOpener(pieSuggestRebalanceScreen.open);
  const isReadyMade = useIsInstitutionalPie(pieId);
  // Taken once, so that a pie refreshed in the store doesn't shift what the customer is compared
  // with.
  const before = useOnce(getPieHoldings(pieId) ?? []);
  const [slices, setSlices] = useState<readonly EditedSlice[]>(() => (suggestedSlices ? mergeSuggestion(before, suggestedSlices) : before));
  // Differs from before when there is a suggestion: leaving a suggestion untouched loses nothing
  // and asks nothing.
  const atFirst = useOnce(slices);
  // A ref, so that the question about losing changes sees it at once when the screen closes right
  // after saving, without a render in between.
  const isSaved = useRef(false);
  useAskBeforeLosingSlices(() => !isSaved.current && getHasPie(pieId) && getArePieSlicesDifferent(toTargets(atFirst), toTargets(slices)));
  useCloseOnceGone(useHasPie(pieId), navigation);
  const isMounted = useIsMounted();
  const [isSaving, save] = useBusy(async () => {
    const stamp = getSessionStamp();
    const seen = toTargets(before);
    const wanted = toTargets(slices);
    if (!(await confirmTargets(pieId, seen, wanted)) || !isCurrentSession(stamp)) return;
    // Read after confirmTargets, which fetches the pie first; what is sent and which tickers are
    // new is judged by this newer state.
    const present = getTargets(pieId);
    const isSent = getArePieSlicesDifferent(present, wanted);
    if (isSent) {
      // Its plan, spare change and dividends buy them without another question.
      const added = wanted.map(({ ticker }) => ticker).filter((ticker) => !present.some((slice) => slice.ticker === ticker));
      if (added.length > 0 && !(await acknowledgePieRisks(added, () => isCurrentSession(stamp) && isMounted()))) return;
      // Shares go out as they are held, for example 0.25 for a quarter. Tickers with a target of 0
      // are absent, as toTargets drops them.
      const instrumentShares = Object.fromEntries(wanted.map(({ ticker, percent }) => [ticker, percent]));
      // Its answer leads on: nobody is asked meanwhile whether to lose what is being saved, nor changes it any more.
      const result = await holdWhile(useUpdatePieSlices.execute({ path: { pieId }, body: { instrumentShares } }));
      if (!result.ok) {
        // When the outcome is unknown, the pie is read again: if its targets equal the wanted
        // ones, the save goes on as done, otherwise the first error is handled.
        const now = isOutcomeUnknown(result.error) && (await readPieInTime(pieId));
        // It was saved after all.
        if (!now || !now.ok || getArePieSlicesDifferent(toTargets(now.data.instruments), wanted)) return result.error.handle();
      }
    }
    if (!isCurrentSession(stamp)) return;
    isSaved.current = true;
    // Also true when nothing had to be sent because the pie already had the wanted targets, though
    // it had others when the screen opened.
    const isChanged = isSent || getArePieSlicesDifferent(seen, wanted);
    if (isChanged || suggestedSlices) void noteOwnSlices(pieId, { hasReviewedUpdate: !!suggestedSlices, before: seen });
    if (suggestedSlices && !isReadyMade) persistSocialPieLastUpdateAcceptedDate(pieId, reviewedUpdate);
    // Who may not trade at the moment has asked for nothing that needs it.
    const canRebalance =
      isChanged &&
      getShouldSuggestPieRebalancing(pieId) &&
      ensureIsCustomerReadyToTrade('pies', null) &&
      !(await fetchIsTradingRestricted());
    // It would take the place of the page that the customer has gone back to.
    if (!isMounted()) return;
    // Replaces this screen, so that going back from the suggestion doesn't return to an editor
    // that is already saved.
    if (canRebalance) await suggestRebalance({ pieId, sourceUI }, { behaviour: 'replace' });
    else navigation?.goBack();
  });
  return (
    <PiesAdjustAllocationScreenContent
      slices={slices}
      setSlices={setSlices}
      canAddOrRemoveSlices
      onSubmit={save}
      isSubmitInProgress={isSaving}
      submitButtonText={translate('UIControls.save') ?? ''}
      sourceUI={sourceUI}
      pieId={pieId}
      slicesBefore={suggestedSlices && before}
      isPieInstitutional={isReadyMade}
    />
  );
}
