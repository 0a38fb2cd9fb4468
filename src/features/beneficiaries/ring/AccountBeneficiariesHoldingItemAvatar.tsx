import { PieChart } from '@/core/ui/components/PieChart';
import { usePieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreView, type CoreViewProps, fillParent } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';
import type { AccountBeneficiaryType } from '../beneficiarySchemas';

const SIZE = 62;
/** The ring reaches into the margin, so that the icon stands where others do. */
const OFFSET = 6;

type Props = Pick<CoreViewProps, 'marginVertical' | 'marginRight'> & {
  allocation: number;
  type: AccountBeneficiaryType;
  pieChartColorIndex: number;
};

/** A person or a charity, with their part of the pension around them. */
export function AccountBeneficiariesHoldingItemAvatar({ allocation, type, pieChartColorIndex, ...margins }: Props) {
  const { stroke } = useColors();
  const color = usePieChartColor(pieChartColorIndex);
  // Less than this can't be seen.
  const length = allocation === 0 ? 0 : Math.min(100, Math.max(allocation * 100, 2));
  return (
    <CoreView {...margins} marginLeft={-OFFSET} width={SIZE} height={SIZE}>
      <PieChart
        slices={[
          { length, height: 4, color, cornerRadius: 1 },
          { length: 100 - length, height: 1, color: stroke, cornerRadius: 0 },
        ]}
        innerRadius={27}
        size={SIZE}
        startAngle={0}
        endAngle={360}
        maxSlicePaddingAngle={length % 100 === 0 ? 0 : 2}
      />
      <CoreView {...fillParent} alignItems="center" justifyContent="center">
        <Icon name={type === 'person' ? 'user-account-person' : 'user-account-charity'} size={24} colorStr={color} />
      </CoreView>
    </CoreView>
  );
}
