import Color from 'color';
import { CoreView } from '@/core/ui/CoreView';
import type { ColorCode } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';
import { range } from '@/core/util/collections';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';

const SLOTS = 4;
const SLOT_SIZE = 12;

/** The first four that a chart shows, in two rows. */
export function MultipleInstrumentAvatars({ instruments }: { instruments: readonly { ticker: string }[] }) {
  const { stroke } = useColors();
  return (
    <CoreView width={26} height={26} marginLeft={-1} flexDirection="row" flexWrap="wrap" gap={2}>
      {range(0, SLOTS).map((index) => {
        const ticker = instruments[index]?.ticker;
        return ticker ? (
          <InstrumentAvatar
            key={index}
            ticker={ticker}
            size={SLOT_SIZE}
            borderColor={Color(stroke).fade(0.2).string() as ColorCode}
            disableFallbackString
            testID={`instrument-avatar-${ticker}`}
          />
        ) : (
          <CoreView key={index} width={SLOT_SIZE} height={SLOT_SIZE} borderWidth={0.5} borderColor="stroke" />
        );
      })}
    </CoreView>
  );
}
