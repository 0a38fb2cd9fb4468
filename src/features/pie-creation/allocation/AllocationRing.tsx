/*
 * Draws the pie that is being edited as a ring with a figure and a caption in the middle. While a
 * slice is open they are its target share and the instrument's name, and its ticker is raised in
 * the ring; otherwise they are the average return and its label.
 */
import { memo } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { MostFontScaleInBars } from '@/core/ui/fontScale';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { PieCompositionOverview } from '@/features/pies/PieCompositionOverview';
import { PieSize } from '@/features/pies/pieSizes';
import type { EditedSlice } from '../new-pie/createPieStore';
import { toRingSlices } from './ringSlices';

type Props = {
  slices: readonly EditedSlice[];
  /** Stands out, and fills the middle. */
  openSlice?: EditedSlice;
  /** Shown while no slice is open. */
  averageAnnualReturn: string;
};

/**
 * The memo compares props by identity, so a changed pie needs a new slices array; one altered in
 * place would not be redrawn.
 */
export const AllocationRing = memo(function AllocationRing({ slices, openSlice, averageAnnualReturn }: Props) {
  const translate = useTranslate();
  const formatShare = usePercentFormatter('range-precision', 0, 2);
  // Called without an open slice too, since hooks must run in the same order on every render.
  const instrument = useInstrument(openSlice?.ticker ?? '');
  // A share of 0.125 is formatted here as 12.5%, while the average return comes ready as text. The
  // ticker stands in as long as the instrument's name isn't known.
  const [figure, words] = openSlice
    ? [formatShare(openSlice.expectedShare), instrument?.fullName ?? openSlice.ticker]
    : [averageAnnualReturn, translate('create-pie.slices.average-return')];
  return (
    <PieCompositionOverview
      slices={toRingSlices(slices)}
      size={PieSize.Large}
      renderAllSlicesAsBalanced
      raisedTicker={openSlice?.ticker}
      total={1}
      alignSelf="center"
      marginTop={10}
      marginBottom={10}
    >
      <CoreText.Heading plain monospacedDigits maxFontSizeMultiplier={MostFontScaleInBars} lineHeight="compact">
        {figure}
      </CoreText.Heading>
      <CoreText.DescriptionLight
        plain
        maxFontSizeMultiplier={MostFontScaleInBars}
        color="text2"
        lineHeight="compact"
        textAlign="center"
        numberOfLines={2}
        marginHorizontal={15}
      >
        {words}
      </CoreText.DescriptionLight>
    </PieCompositionOverview>
  );
});
