import { AllocationRing } from '@/core/ui/components/AllocationRing';
import { usePieChartColor } from '@/core/ui/components/pieChartColors';
import { CoreView, type CoreViewProps, type MarginKey } from '@/core/ui/CoreView';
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
  const offset = PieInstrumentHoldingItemAvatarOffsetFromChartContainer;
  const Avatar = hideMarketStatus ? InstrumentAvatar : InstrumentAvatarWithMarketStatus;
  return (
    <AllocationRing {...margins} allocation={allocation} color={usePieChartColor(index)} size={PieInstrumentHoldingItemAvatarChartSize}>
      <CoreView position="absolute" left={offset} top={offset} opacity={opacity}>
        <Avatar ticker={ticker} size={50} />
      </CoreView>
    </AllocationRing>
  );
}
