import { memo } from 'react';
import { useCurrencyFormatter } from '@/core/l10n/formatterHooks';
import { useAsOf } from '@/core/l10n/useAsOf';
import { useInstrumentPrice, usePricesAreOldSince } from '@/core/socket/quotes';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useIsTextLarge } from '@/core/ui/fontScale';
import { Skeleton } from '@/core/ui/Skeleton';
import { useColors } from '@/core/ui/theme';
import { range } from '@/core/util/collections';
import type { Instrument } from '@/features/instruments/instrument';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { instrumentScreen } from '@/features/instruments/instrumentScreen';

const AVATAR_SIZE = 40;
/** Home's left edge, from the logo down. */
const row = { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 15, paddingVertical: 15 } as const;

export const HomeListRow = memo(function HomeListRow({ instrument }: { instrument: Instrument }) {
  const { text2 } = useColors();
  const isValueBelow = useIsTextLarge();
  return (
    <CoreView
      {...row}
      onPress={() => void instrumentScreen.open({ ticker: instrument.ticker, mode: 'trading', sourceUI: 'home-default' })}
      testID={`home-${instrument.ticker}`}
    >
      <InstrumentAvatar ticker={instrument.ticker} size={AVATAR_SIZE} round={false} />
      <CoreView flex={1} {...(!isValueBelow && ({ flexDirection: 'row', alignItems: 'center', gap: 12 } as const))}>
        <CoreView flex={isValueBelow ? 'unset' : 1}>
          <CoreText.ContentRegular plain lineHeight="compact" numberOfLines={isValueBelow ? 2 : 1}>
            {instrument.fullName}
          </CoreText.ContentRegular>
          <CoreText.FinePrint plain lineHeight="compact" color={text2}>
            {instrument.shortName}
          </CoreText.FinePrint>
        </CoreView>
        {/* On the name's line, wherever there is something to say beneath it. */}
        <CoreView alignSelf="stretch" alignItems={isValueBelow ? 'flex-start' : 'flex-end'}>
          <Price instrument={instrument} />
          <PriceAge />
        </CoreView>
      </CoreView>
    </CoreView>
  );
});

/** Apart from its row, so that a quote draws nothing else. */
function Price({ instrument: { ticker, currency, digitsPrecision } }: { instrument: Instrument }) {
  const price = useInstrumentPrice(ticker);
  const format = useCurrencyFormatter('const-precision', currency, digitsPrecision);
  return (
    <CoreText.ContentStrong monospacedDigits lineHeight="compact" testID={`price-${ticker}`}>
      {price === undefined ? '–' : format(price)}
    </CoreText.ContentStrong>
  );
}

function PriceAge() {
  const { warning } = useColors();
  const asOf = useAsOf(usePricesAreOldSince());
  return (
    asOf && (
      <CoreText.FinePrint lineHeight="compact" color={warning}>
        {asOf}
      </CoreText.FinePrint>
    )
  );
}

export const HomeListSkeleton = () =>
  range(0, 11).map((index) => (
    <CoreView key={index} {...row}>
      <Skeleton.Skull diameter={AVATAR_SIZE} borderRadius={13} />
      <CoreView flex={1} gap={8}>
        <Skeleton.Wurst width="55%" height={14} />
        <Skeleton.Wurst width={44} height={10} />
      </CoreView>
      <Skeleton.Wurst width={64} height={14} marginBottom={16} />
    </CoreView>
  ));
