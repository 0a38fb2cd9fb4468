/*
 * Edits the slices of an existing pie, starting from its holdings or from a suggested update
 * merged into them. Two starting points are remembered: the holdings decide whether there is
 * anything to save, and the slices first shown decide whether leaving would lose the customer's
 * edits. Saving sends the shares, checks the pie again if the outcome is unknown, records what was
 * accepted, and then either suggests rebalancing or goes back. After its waits it makes sure that
 * the session and the page are still the same.
 */
import { useRef, useState } from 'react';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import type { ScreenProps } from '@/core/layout/screenProps';
import { holdWhile } from '@/core/ui/components/globalLoader';
import { useIsMounted, useOneAtATime, useOnce } from '@/core/util/hooks';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { getShouldSuggestPieRebalancing } from '@/features/pies/getShouldSuggestPieRebalancing';
import { useGetPieEndpoint, useUpdatePieSlices } from '@/features/pies/pieEndpoints';
import { pieSuggestRebalanceScreen } from '@/features/pies/pieRebalanceScreens';
import { getArePieSlicesDifferent } from '@/features/pies/pieSlices';
import { getHasPie, getPieHoldings, useHasPie, useIsInstitutionalPie } from '@/features/pies/pieStore';
import { useCloseOnceGone } from '@/features/pies/useCloseOnceGone';
import { ensureIsCustomerReadyToTrade } from '@/store/onboarding/readyToTrade';
import { PiesAdjustAllocationScreenContent } from '../allocation/PiesAdjustAllocationScreenContent';
import { noteOwnSlices, persistSocialPieLastUpdateAcceptedDate } from '../linked/copiedPieUpdates';
import type { EditedSlice } from '../new-pie/createPieStore';
import type { UpdatePieSlicesParams } from '../updatePieSlicesScreen';
import { useAskBeforeLosingSlices } from './useAskBeforeLosingSlices';

/**
 * Slices at zero are dropped, so an instrument set to 0 and one that isn't there count as equal.
 */
const toComparable = (slices: readonly EditedSlice[]) =>
  slices.filter(({ expectedShare }) => expectedShare > 0).map(({ ticker, expectedShare }) => ({ ticker, percent: expectedShare }));

/** What the original proposes, then what would go. */
function mergeSuggestion(held: readonly EditedSlice[], suggested: readonly EditedSlice[]): readonly EditedSlice[] {
  const find = (slices: readonly EditedSlice[], ticker: string) => slices.find((slice) => slice.ticker === ticker);
  // With A 60 and B 40 held, and A 50 and C 50 suggested, the result is A 50, C 50, B 0. A keeps
  // its current share, C has none, and B stays visible as something to be removed. Held slices
  // with neither an expected nor a current share are left out.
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
  // Fixed at the first render, so that later changes in the store don't move what the edit is
  // compared with. A pie without known holdings starts empty.
  const before = useOnce(getPieHoldings(pieId) ?? []);
  const [slices, setSlices] = useState<readonly EditedSlice[]>(() => (suggestedSlices ? mergeSuggestion(before, suggestedSlices) : before));
  const { execute, isLoading } = useUpdatePieSlices();
  // Includes the merged suggestion, so leaving without having touched it asks nothing.
  const atFirst = useOnce(slices);
  // A ref rather than state, because the question about losing slices may come up before another
  // render, when the page closes right after saving.
  const isSaved = useRef(false);
  useAskBeforeLosingSlices(
    () => !isSaved.current && getHasPie(pieId) && getArePieSlicesDifferent(toComparable(atFirst), toComparable(slices)),
  );
  useCloseOnceGone(useHasPie(pieId), navigation);
  const isMounted = useIsMounted();
  const save = useOneAtATime(async () => {
    const stamp = getSessionStamp();
    const wanted = toComparable(slices);
    // Compared with the holdings and not with the slices first shown: a suggestion accepted
    // untouched still has to be saved.
    const isChanged = getArePieSlicesDifferent(toComparable(before), wanted);
    if (isChanged) {
      // For the suggestion traced above this gives { A: 50, C: 50 }; B is at 0 and isn't sent.
      const instrumentShares = Object.fromEntries(wanted.map(({ ticker, percent }) => [ticker, percent]));
      // Its answer leads on: nobody is asked meanwhile whether to lose what is being saved, nor changes it any more.
      const result = await holdWhile(execute({ path: { pieId }, body: { instrumentShares } }));
      if (!result.ok) {
        // Only an unknown outcome is worth looking up. A definite error leaves this false, and is
        // handled at once.
        const now = isOutcomeUnknown(result.error) && (await useGetPieEndpoint.execute({ path: { pieId } }));
        // It was saved after all.
        if (!now || !now.ok || getArePieSlicesDifferent(toComparable(now.data.instruments), wanted)) return result.error.handle();
      }
    }
    // The waits may have outlasted the session, and nothing below may be recorded for another one.
    if (!isCurrentSession(stamp)) return;
    isSaved.current = true;
    // A reviewed suggestion is noted even if the customer ended up with the slices they had
    // before.
    if (isChanged || suggestedSlices) void noteOwnSlices(pieId, { hasReviewedUpdate: !!suggestedSlices, before: toComparable(before) });
    if (suggestedSlices && !isReadyMade) persistSocialPieLastUpdateAcceptedDate(pieId, reviewedUpdate);
    // Who may not trade at the moment has asked for nothing that needs it.
    const canRebalance = getShouldSuggestPieRebalancing(pieId) && ensureIsCustomerReadyToTrade('pies', null);
    // It would take the place of the page that the customer has gone back to.
    if (!isMounted()) return;
    // Without a change the page just closes, even if a rebalance could be suggested. The
    // suggestion replaces this page, so going back from it doesn't lead to the finished edit.
    if (isChanged && canRebalance) await suggestRebalance({ pieId, sourceUI }, { behaviour: 'replace' });
    else navigation?.goBack();
  });
  return (
    <PiesAdjustAllocationScreenContent
      slices={slices}
      setSlices={setSlices}
      canAddOrRemoveSlices
      onSubmit={save}
      isSubmitInProgress={isLoading}
      submitButtonText={translate('UIControls.save') ?? ''}
      sourceUI={sourceUI}
      pieId={pieId}
      slicesBefore={suggestedSlices && before}
      isPieInstitutional={isReadyMade}
    />
  );
}
