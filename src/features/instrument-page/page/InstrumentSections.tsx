import { CoreView } from '@/core/ui/CoreView';
import { Skeleton } from '@/core/ui/Skeleton';
import { usePositionsForInstrumentWithWsSubscription } from '@/features/cfd-trading/usePositionTickersWithMarketOpen';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentScreenSectionTitleSkeleton } from '@/features/instruments/InstrumentScreenSection';
import {
  InstrumentScreenGap,
  InstrumentScreenPaddingHorizontal,
  getInstrumentSectionComponent,
  useInstrumentScreenSections,
} from '@/features/instruments/instrumentSections';

/** So many sections are in view before the screen has come. */
const FIRST_SECTIONS = 4;

/** What the customer wants to know of it, in their order. */
export function InstrumentSections({
  instrument,
  sourceUI,
  screenTransitionFinished,
}: {
  instrument: Instrument;
  sourceUI: string;
  screenTransitionFinished: boolean;
}) {
  const ids = useInstrumentScreenSections(instrument);
  return (
    <CoreView gap={InstrumentScreenGap}>
      <LivePositions ticker={instrument.ticker} />
      {ids.slice(0, screenTransitionFinished ? undefined : FIRST_SECTIONS).map((id) => {
        const Section = getInstrumentSectionComponent(id);
        return Section && <Section key={id} instrument={instrument} sourceUI={sourceUI} />;
      })}
    </CoreView>
  );
}

/** What is held of it is worth what the price above says. */
function LivePositions({ ticker }: { ticker: string }) {
  usePositionsForInstrumentWithWsSubscription(ticker, { sorted: false });
  return null;
}

export const InstrumentScreenSectionsSkeleton = () => (
  <Skeleton.Container>
    <Skeleton.Bone {...InstrumentScreenSectionTitleSkeleton} marginTop={33} />
    <Skeleton.Bone height={150} borderRadius={20} marginTop={13} marginHorizontal={InstrumentScreenPaddingHorizontal} />
  </Skeleton.Container>
);
