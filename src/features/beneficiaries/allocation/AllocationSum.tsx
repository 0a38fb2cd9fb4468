/*
 * Shows how far the shares are from a whole and offers to share out the rest. The state from
 * `getSharesState` both picks the sentence and tells the bar whether the sum is complete.
 */
import type { Ref } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreText } from '@/core/ui/CoreText';
import { WholePie } from '@/features/pie-creation/targetShares';
import { ShareOutBar } from '@/features/pies/ShareOutBar';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { getSharesState, sumShares } from './shares';

type Props = { ref: Ref<ShakeableHandle>; slices: readonly AccountBeneficiary[]; onShareOut: () => void };

/** What is left to give to the beneficiaries. */
export function AllocationSum({ ref, slices, onShareOut }: Props) {
  const translate = useTranslate();
  const formatShare = usePercentFormatter('range-precision', 0, 2);
  // Counted in hundredths of a percent: 9750 parts give the bar 97.5.
  const parts = sumShares(slices);
  // The sentence chosen by the state tells the direction, so the difference from the whole goes
  // into it without a sign.
  const state = getSharesState(slices);
  return (
    <ShareOutBar ref={ref} percent={parts / 100} isComplete={state === 'complete'} onShareOut={onShareOut}>
      <CoreText.ContentStrong plain flex={1} monospacedDigits lineHeight="compact" aria-live="polite" testID="shares-rest">
        {translate(`beneficiaries.adjust-allocation.${state}`, { share: formatShare(Math.abs(WholePie - parts) / WholePie) })}
      </CoreText.ContentStrong>
    </ShareOutBar>
  );
}
