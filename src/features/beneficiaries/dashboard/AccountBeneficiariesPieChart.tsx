/*
 * Draws the ring of shares and, as a separate piece, the cash total that can stand inside it.
 * Beneficiaries are turned into the slices that the general pie component understands, with the id
 * as ticker and the allocation as expected share. The two components share no state: the value
 * reads the account's total from the store, and whoever renders the ring passes it in as a child.
 */
import { type ReactNode, useMemo } from 'react';
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { ValueText } from '@/core/ui/ValueText';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize } from '@/features/pies/pieSizes';
import { useCashTotal } from '@/store/account/cash';
import type { AccountBeneficiary } from '../beneficiarySchemas';
import { getBeneficiaryName } from './beneficiaryTexts';

/**
 * The two view props aren't used for drawing: they go with the rest props to the outer view.
 */
export type RingProps = Pick<CoreViewProps, 'marginVertical' | 'onLayout'> & {
  /** In the order that gives them their colours. */
  slices: readonly AccountBeneficiary[];
  size?: PieSize;
};

/** A pension, shared out. What nobody gets yet is dotted. */
export function AccountBeneficiariesPieChart({
  slices,
  selectedSlice,
  size = PieSize.ExtraExtraLarge,
  children,
  ...props
}: RingProps & { selectedSlice?: AccountBeneficiary; children?: ReactNode }) {
  // Allocations are fractions of 1, matching the total given to the ring, so 0.25 reads as 25%.
  const formatShare = usePercentFormatter('max-precision', 2);
  // The id becomes a string here and again for the raised ticker; both must be converted alike, or
  // the selected slice isn't found. The memo holds only while the caller passes the same array.
  const ring = useMemo(
    () => slices.map(({ id, allocation }) => ({ ticker: String(id), expectedShare: allocation, currentShare: 0 })),
    [slices],
  );
  // Serves the accessibility label alone. With allocations 0.6, 0.4 and 0, the label names the
  // first two, while the ring still gets all three.
  const given = slices.filter(({ allocation }) => allocation > 0);
  return (
    <CoreView {...props} alignItems="center">
      <PieCompositionOverview
        slices={ring}
        size={size}
        renderAllSlicesAsBalanced
        raisedTicker={selectedSlice && String(selectedSlice.id)}
        total={1}
        aria-label={given.map((slice) => `${getBeneficiaryName(slice)} ${formatShare(slice.allocation)}`).join(', ')}
      >
        {children}
      </PieCompositionOverview>
    </CoreView>
  );
}

/** What there is to share out. */
export function AccountBeneficiariesPieChartValue() {
  const format = useAccountCurrencyFormatter('precision-2');
  // Undefined until a total is known, which shows as a dash. A total of 0 is formatted like any
  // other amount.
  const total = useCashTotal();
  return (
    <CoreView alignItems="center" alignSelf="stretch" paddingHorizontal={15}>
      <CoreText.DescriptionLight color="text2" lineHeight="compact">
        {useTranslate()('beneficiaries.dashboard.value')}
      </CoreText.DescriptionLight>
      <ValueText Text={CoreText.Heading} weight={350} monospacedDigits lineHeight="compact" textAlign="center" alignSelf="stretch">
        {total === undefined ? '–' : format(total)}
      </ValueText>
    </CoreView>
  );
}
