import { PieChart } from '@/core/ui/components/PieChart';
import { usePieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { InstrumentAvatar, InstrumentAvatarWithMarketStatus } from '@/features/instruments/InstrumentAvatar';

export const PieInstrumentHoldingItemAvatarChartSize = 62;
/** From the ring's edge to the avatar in it. */
export const PieInstrumentHoldingItemAvatarOffsetFromChartContainer = 6;

type Props = Pick<CoreViewProps, MarginKey> & {
  ticker: string;
  /** Its slice's place in the pie, which gives it its colour. */
  index: number;
  /** A fraction of the pie. */
  allocation: number;
  opacity?: number;
  hideMarketStatus?: boolean;
};

/** An instrument with its part of the pie around it. */
export function PieInstrumentHoldingItemAvatar({ ticker, index, allocation, opacity = 1, hideMarketStatus, ...margins }: Props) {
  const { stroke } = useColors();
  const color = usePieChartColor(index);
  // Less than this can't be seen.
  const length = allocation === 0 ? 0 : Math.min(100, Math.max(2, allocation * 100));
  const offset = PieInstrumentHoldingItemAvatarOffsetFromChartContainer;
  const Avatar = hideMarketStatus ? InstrumentAvatar : InstrumentAvatarWithMarketStatus;
  return (
    <CoreView {...margins} width={PieInstrumentHoldingItemAvatarChartSize} height={PieInstrumentHoldingItemAvatarChartSize}>
      <PieChart
        slices={[
          { length, height: 4, color, cornerRadius: 1 },
          { length: 100 - length, height: 1, color: stroke, cornerRadius: 0 },
        ]}
        innerRadius={27}
        size={PieInstrumentHoldingItemAvatarChartSize}
        startAngle={0}
        endAngle={360}
        maxSlicePaddingAngle={length % 100 === 0 ? 0 : 2}
      />
      <CoreView position="absolute" left={offset} top={offset} opacity={opacity}>
        <Avatar ticker={ticker} size={50} />
      </CoreView>
    </CoreView>
  );
}
