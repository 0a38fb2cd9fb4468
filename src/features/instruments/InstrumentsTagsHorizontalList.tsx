/*
 * Shows tickers as pressable tags in a row of one height, with the day's deviation beside each if
 * asked for. Until the first interactions are over, the list may cut the tickers down to a first
 * few, and then it renders them all. Each tag reads its own record, so the list passes down just
 * the ticker, the press and the look.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useIsAfterInitialInteractions } from '@/core/layout/interactions';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { Tag } from '@/core/ui/Tag';
import { DeviationPercentText } from './DeviationText';
import { InstrumentAvatar } from './InstrumentAvatar';
import { InstrumentDeviationPercentText } from './InstrumentDeviationPercentText';
import { useInstrument } from './instrumentsStore';

/** Leaves room for the ring around a tag that has the keyboard. */
export const InstrumentTagVerticalMargin = 6;
const TAG_HEIGHT = 40;

/**
 * The list passes these on without reading them: its rest pattern collects them, so an option
 * added here reaches the tag by itself.
 */
type Look = { maxTextWidth?: number; showDeviations?: boolean; noStroke?: boolean };
type Props = Look & {
  /**
   * Each ticker is the key of its tag, so none may occur twice.
   */
  tickers: readonly string[];
  onInstrumentPress: (instrument: { ticker: string }) => unknown;
  /**
   * Without it the slice has no end, and all the tags are rendered from the start.
   */
  initialNumToRender?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** Instruments in one row that scrolls sideways. */
export function InstrumentsTagsHorizontalList({ tickers, onInstrumentPress, initialNumToRender, style, testID, ...look }: Props) {
  // The rest isn't in view at first.
  const hasTime = useIsAfterInitialInteractions();
  // Where the font leaves the 40 as it is, this is 40 + 2 * 6 = 52. The tag has the same margin
  // above and below itself, so both have to use the one constant.
  const height = useHeightWithText(TAG_HEIGHT) + 2 * InstrumentTagVerticalMargin;
  return (
    <CoreView height={height} style={style} testID={testID}>
      <CoreScrollView horizontal contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, gap: 10 }}>
        {tickers.slice(0, hasTime ? undefined : initialNumToRender).map((ticker) => (
          <InstrumentTag key={ticker} {...look} ticker={ticker} onPress={() => onInstrumentPress({ ticker })} />
        ))}
      </CoreScrollView>
    </CoreView>
  );
}

function InstrumentTag({ ticker, maxTextWidth, showDeviations, noStroke, onPress }: Look & { ticker: string; onPress: () => unknown }) {
  // Until the record is there, the tag shows the ticker. The deviation gets no skeleton, so it
  // shows nothing until both its price and its reference are known.
  const instrument = useInstrument(ticker);
  return (
    <CoreRow marginVertical={InstrumentTagVerticalMargin}>
      <Tag.Large
        text={instrument?.shortName ?? ticker}
        textStyle={{ maxWidth: maxTextWidth }}
        stroke={!noStroke}
        LeftContentComponent={() => <InstrumentAvatar ticker={ticker} size={24} />}
        onPress={onPress}
      />
      {showDeviations && (
        <CoreView marginLeft={6}>
          <InstrumentDeviationPercentText
            instrument={instrument}
            DeviationPercentTextComponent={DeviationPercentText.CaptionStrongCompact}
          />
        </CoreView>
      )}
    </CoreRow>
  );
}
