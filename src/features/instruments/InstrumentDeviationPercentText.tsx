import type { ComponentType } from 'react';
import { useInstrumentPrice } from '@/core/socket/quotes';
import { useInstrumentDailyDeviation, useIsInstrumentDailyDeviationAwaited } from './deviations';
import type { Instrument } from './instrument';

type Props = {
  instrument: Instrument | undefined;
  /** One of `DeviationPercentText`. */
  DeviationPercentTextComponent: ComponentType<{ newValue: number; oldValue: number; testID?: string }>;
  /** The same one of `DeviationPercentTextSkeleton`. */
  SkeletonComponent?: ComponentType;
  testID?: string;
};

/** How far the instrument's price has moved today. */
export function InstrumentDeviationPercentText({
  instrument,
  DeviationPercentTextComponent: Text,
  SkeletonComponent: Placeholder,
  testID,
}: Props) {
  const price = useInstrumentPrice(instrument?.ticker);
  const reference = useInstrumentDailyDeviation(instrument);
  const isReferenceAwaited = useIsInstrumentDailyDeviationAwaited(instrument);
  if (price === undefined || reference === undefined) {
    // What isn't traded has no price to wait for.
    const isAwaited = instrument?.tradable !== false && (reference !== undefined || isReferenceAwaited);
    return Placeholder && isAwaited ? <Placeholder /> : null;
  }
  return <Text newValue={price} oldValue={reference} testID={testID} />;
}
