/*
 * Shows how far the slices' targets are from a whole pie, and the least that can be invested in
 * them. Both figures come from the same slices: their sum in parts drives the bar and the message,
 * while the limits are loaded on their own and may arrive later. A press on the lower line opens
 * the details of the minimum; sharing out is left to the parent.
 */
import type { Ref } from 'react';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { usePieMinInvestmentFromSlices } from '@/features/pies/pieInvestmentLimits';
import { openPieMinInvestFlyout } from '@/features/pies/pieMinInvestmentFlyout';
import { ShareOutBar } from '@/features/pies/ShareOutBar';
import type { EditedSlice } from '../new-pie/createPieStore';
import { WholePie, sumParts } from '../targetShares';

type Props = {
  ref?: Ref<ShakeableHandle>;
  slices: readonly EditedSlice[];
  /** Once the ring that shows it has scrolled away. */
  averageAnnualReturn?: string;
  onShareOut: () => void;
};

/** What is left to give to the slices, and what the pie takes at least. */
export function AllocationHeader({ ref, slices, averageAnnualReturn, onShareOut }: Props) {
  const translate = useTranslate();
  const formatShare = usePercentFormatter('range-precision', 0, 2);
  const formatMoney = useAccountCurrencyFormatter('monetary-precision');
  // Without limits a dash takes the place of the amount. While loading, the line is dimmed,
  // whether or not it has an amount to show.
  const { data: limits, isLoading } = usePieMinInvestmentFromSlices(slices);
  // Parts are hundredths of a percent, hence the division by 100 for the bar.
  const parts = sumParts(slices);
  // With 9750 of 10000 parts given, 2.5% is left; 10250 gives the same figure as the excess. The
  // sign is dropped here, so the text has to depend on the state to tell the two apart.
  const rest = formatShare(Math.abs(WholePie - parts) / WholePie);
  // These names end up in the translation key, so renaming one means renaming its text too.
  const state = parts === WholePie ? 'complete' : parts < WholePie ? 'left' : 'too-much';
  return (
    <ShareOutBar ref={ref} percent={parts / 100} isComplete={state === 'complete'} onShareOut={onShareOut}>
      <CoreView flex={1} aria-live="polite">
        <CoreText.ContentTitle plain monospacedDigits lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit testID="slices-rest">
          {translate(`create-pie.slices.${state}`, { share: rest })}
        </CoreText.ContentTitle>
        <CoreRow
          gap={5}
          opacity={isLoading ? 0.4 : 1}
          onPress={() => openPieMinInvestFlyout({ sourceUI: 'adjust-allocation', pieSlices: slices })}
          testID="slices-min-investment"
        >
          <CoreText.Caption plain monospacedDigits color="text2" numberOfLines={1} flexShrink={1}>
            {averageAnnualReturn !== undefined && `${averageAnnualReturn} ${translate('social.pie.aar.abbreviated')} • `}
            {translate(averageAnnualReturn === undefined ? 'AutoInvest.minInvestment' : 'pies.adjust-allocation.min')}{' '}
            {limits ? formatMoney(limits.min) : '–'}
          </CoreText.Caption>
          <Icon name="info-small" size={16} color="icon" />
        </CoreRow>
      </CoreView>
    </ShareOutBar>
  );
}
