/*
 * Shows an instrument as a pill with its avatar, short name and percentage change, and hands the
 * ticker back when pressed. The instrument comes from the store by ticker, so the parent needs to
 * know no more than that.
 */
import { memo } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { DeviationPercentText, DeviationPercentTextSkeleton } from '@/features/instruments/DeviationText';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { InstrumentDeviationPercentText } from '@/features/instruments/InstrumentDeviationPercentText';
import { useInstrument } from '@/features/instruments/instrumentsStore';

/**
 * onPress is given the ticker, so a parent can pass one lasting function instead of a new closure
 * per render, which would defeat the memo.
 */
type Props = { ticker: string; onPress: (ticker: string) => void };

/** What a community is about. Only here, above all that people write, does it have a price. */
export const FeaturedInstrument = memo(function FeaturedInstrument({ ticker, onPress }: Props) {
  const instrument = useInstrument(ticker);
  // A ticker that the store doesn't know takes no room at all.
  if (!instrument) return null;
  // The name may shrink and is cut to one line, so a long one doesn't push the percentage out of
  // the row. A radius of 20 is half the height of 40, which rounds the ends fully.
  return (
    <CoreRow
      alignSelf="center"
      gap={8}
      height={40}
      maxWidth="100%"
      paddingLeft={8}
      paddingRight={14}
      borderRadius={20}
      backgroundColor="altBackground"
      onPress={() => onPress(ticker)}
      testID="featured-instrument"
    >
      <InstrumentAvatar ticker={ticker} size={24} />
      <CoreText.DescriptionRegular plain lineHeight="compact" numberOfLines={1} flexShrink={1}>
        {instrument.shortName}
      </CoreText.DescriptionRegular>
      <InstrumentDeviationPercentText
        instrument={instrument}
        DeviationPercentTextComponent={DeviationPercentText.CaptionStrongCompact}
        SkeletonComponent={DeviationPercentTextSkeleton.CaptionStrongCompact}
      />
    </CoreRow>
  );
});
