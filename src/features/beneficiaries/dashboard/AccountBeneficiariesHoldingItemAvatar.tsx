import { AllocationRing } from '@/core/ui/components/AllocationRing';
import { usePieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { AccountBeneficiaryType } from '../beneficiarySchemas';

/** The ring reaches into the margin, so that the icon stands where others do. */
const OFFSET = 6;

type Props = Pick<CoreViewProps, 'marginVertical' | 'marginRight'> & {
  allocation: number;
  type: AccountBeneficiaryType;
  pieChartColorIndex: number;
};

/** A person or a charity, with their part of the pension around them. */
export function AccountBeneficiariesHoldingItemAvatar({ allocation, type, pieChartColorIndex, ...margins }: Props) {
  const color = usePieChartColor(pieChartColorIndex);
  return (
    <AllocationRing {...margins} marginLeft={-OFFSET} allocation={allocation} color={color} size={62}>
      <CoreView {...fillParent} alignItems="center" justifyContent="center">
        <Icon name={type === 'person' ? 'user-account-person' : 'user-account-charity'} size={24} colorStr={color} />
      </CoreView>
    </AllocationRing>
  );
}
