/*
 * Draws one instrument as a row with its avatar, two lines of text and a figure on the right,
 * along with the placeholder for such a row. The row takes the figure as finished text and leaves
 * formatting and the press to its caller; only the names are looked up here, by ticker. Row and
 * placeholder share the avatar size and spacing, so that loading looks like what follows.
 */
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { HorizontalSeparator } from '@/core/ui/separators';
import { Skeleton } from '@/core/ui/Skeleton';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { useInstrument } from '@/features/instruments/instrumentsStore';

/**
 * Without a description the instrument's short name takes its place on the second line.
 */
type Props = { ticker: string; description?: string; value: string; valueDescription?: string; onPress: () => void };

/**
 * Also sets how far the separator is indented: 50 plus the row's gap of 10 makes 60, which is
 * where the text begins. Changing the gap means changing that sum as well.
 */
const AVATAR = 50;

/** An instrument with a figure. The name gives way to it. */
export function ShareLendingRow({ ticker, description, value, valueDescription, onPress }: Props) {
  // May be missing from the store. The ticker then stands in for the full name, so the row can
  // still be recognised and pressed.
  const instrument = useInstrument(ticker);
  // On the first line only the name has flex, so it takes the width that the figure leaves and is
  // cut to one line. On the second line the description may shrink in the same way, so a long one
  // doesn't push valueDescription out.
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} onPress={onPress} testID={`share-lending-${ticker}`}>
      <CoreRow gap={10} minHeight={79} paddingVertical={10}>
        <InstrumentAvatar ticker={ticker} size={AVATAR} />
        <CoreView flex={1} gap={2}>
          <CoreView flexDirection="row" justifyContent="space-between" gap={10}>
            <CoreText.ContentTitle plain numberOfLines={1} flex={1} lineHeight="compact">
              {instrument?.fullName ?? ticker}
            </CoreText.ContentTitle>
            <CoreText.ContentTitle plain monospacedDigits numberOfLines={1} lineHeight="compact">
              {value}
            </CoreText.ContentTitle>
          </CoreView>
          <CoreView flexDirection="row" justifyContent="space-between" gap={10}>
            <CoreText.DescriptionLight plain numberOfLines={1} flexShrink={1} color="text2" lineHeight="compact">
              {description ?? instrument?.shortName}
            </CoreText.DescriptionLight>
            <CoreText.DescriptionLight plain numberOfLines={1} color="text2" lineHeight="compact">
              {valueDescription}
            </CoreText.DescriptionLight>
          </CoreView>
        </CoreView>
      </CoreRow>
      <HorizontalSeparator marginLeft={AVATAR + 10} />
    </CoreView>
  );
}

/**
 * The height comes from the caller, as the real row has only a minimum of its own. The bars mirror
 * the row: two for the names, as shares of the middle column, and two of fixed width at the right
 * edge for the figure and its description.
 */
export const SkeletonShareLendingItem = ({ height }: { height: number }) => (
  <Skeleton.Container paddingHorizontal={DefaultScrollViewPadding} height={height} flexDirection="row" alignItems="center" gap={10}>
    <Skeleton.Skull diameter={AVATAR} />
    <CoreView flex={1} gap={8}>
      <Skeleton.Bone width="60%" height={16} />
      <Skeleton.Bone width="30%" height={12} />
    </CoreView>
    <CoreView gap={8} alignItems="flex-end">
      <Skeleton.Bone width={80} height={16} />
      <Skeleton.Bone width={50} height={12} />
    </CoreView>
  </Skeleton.Container>
);
