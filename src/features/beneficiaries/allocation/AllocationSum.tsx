import type { Ref } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useColors } from '@/core/ui/theme';
import { WholePie } from '@/features/pie-creation/targetShares';
import { PieSliceSumIndicator } from '@/features/pies/PieSliceSumIndicator';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { type SharesState, getSharesState, sumShares } from './shares';

const colorOf = { complete: 'positive', left: 'brand', 'too-much': 'negative', 'somebody-left-out': 'brand' } as const satisfies Record<
  SharesState,
  string
>;

type Props = { ref: Ref<ShakeableHandle>; slices: readonly AccountBeneficiary[]; onShareOut: () => void };

/** Stays in view above the beneficiaries: what is left to give. */
export function AllocationSum({ ref, slices, onShareOut }: Props) {
  const translate = useTranslate();
  const formatShare = usePercentFormatter('range-precision', 0, 2);
  const parts = sumShares(slices);
  const state = getSharesState(slices);
  return (
    <CoreView backgroundColor={useColors().mainBackground}>
      <CoreAnimations.Shakeable ref={ref}>
        <CoreView flexDirection="row" alignItems="center" gap={12} paddingHorizontal={20} minHeight={80}>
          <PieSliceSumIndicator
            size={52}
            width={3}
            overflowWidth={3}
            progressValue={parts / 100}
            progressColor={colorOf[state]}
            overflowProgressColor="negative"
            pulse={false}
          />
          <CoreText.ContentStrong plain flex={1} monospacedDigits lineHeight="compact" aria-live="polite" testID="shares-rest">
            {translate(`beneficiaries.adjust-allocation.${state}`, { share: formatShare(Math.abs(WholePie - parts) / WholePie) })}
          </CoreText.ContentStrong>
          {state !== 'complete' && (
            <CoreButton.SecondaryTiny
              text={translate('beneficiaries.adjust-allocation.share-out')}
              onPress={onShareOut}
              testID="share-out"
            />
          )}
        </CoreView>
      </CoreAnimations.Shakeable>
      <HorizontalSeparator />
    </CoreView>
  );
}
