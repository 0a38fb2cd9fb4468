/*
 * Draws the beneficiaries' ring in its large size and decides what stands in the middle: the
 * selected slice's share with its approximate worth, or the general value if nobody is selected.
 * An id that isn't among the slices counts as no selection.
 */
import { useAccountCurrencyFormatter, usePercentFormatter } from '@/core/l10n/formatterHooks';
import { CoreText } from '@/core/ui/CoreText';
import { PieSize } from '@/features/pies/pieSizes';
import { useCashTotal } from '@/store/account/cash';
import { AccountBeneficiariesPieChart, AccountBeneficiariesPieChartValue, type RingProps } from '../dashboard/AccountBeneficiariesPieChart';

export function AccountBeneficiariesAllocationPieChart({ selectedSliceId, ...props }: RingProps & { selectedSliceId?: number }) {
  const selectedSlice = props.slices.find(({ id }) => id === selectedSliceId);
  return (
    <AccountBeneficiariesPieChart {...props} size={PieSize.Large} selectedSlice={selectedSlice}>
      {selectedSlice ? <SelectedSliceValue allocation={selectedSlice.allocation} /> : <AccountBeneficiariesPieChartValue />}
    </AccountBeneficiariesPieChart>
  );
}

function SelectedSliceValue({ allocation }: { allocation: number }) {
  const formatShare = usePercentFormatter('max-precision', 2);
  const formatMoney = useAccountCurrencyFormatter('integer');
  // The worth is a part of the cash total: 2000 with an allocation of 0.125 gives about 250. While
  // the total is missing or zero, a plain "~0" is shown without currency formatting.
  const total = useCashTotal();
  return (
    <>
      <CoreText.Heading plain monospacedDigits fontSize={34} lineHeight={50} numberOfLines={1} adjustsFontSizeToFit>
        {formatShare(allocation)}
      </CoreText.Heading>
      <CoreText.ContentLight plain monospacedDigits color="text2" lineHeight="compact" numberOfLines={1} adjustsFontSizeToFit>
        {`~${total ? formatMoney(total * allocation) : 0}`}
      </CoreText.ContentLight>
    </>
  );
}
