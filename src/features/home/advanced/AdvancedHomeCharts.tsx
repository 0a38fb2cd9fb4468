import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { CoreView } from '@/core/ui/CoreView';
import { useValueDidUpdate } from '@/core/util/hooks';
import { HomeAdvancedModeChartsContainer } from '@/features/charts/HomeAdvancedModeChartsContainer';
import { homeAdvancedInstrumentColumn } from '../homeAdvancedInstrumentColumn';

/** In a narrower window the charts need the room of the column beside them. */
const WIDTH_FOR_INSTRUMENT_COLUMN = 1180;

/** The middle of the workplace. */
export function AdvancedHomeCharts() {
  const isNarrow = useWindowDimensions().width < WIDTH_FOR_INSTRUMENT_COLUMN;
  useValueDidUpdate(
    isNarrow,
    (isNow, was) => {
      if (isNow || was) homeAdvancedInstrumentColumn.collapse(isNow);
    },
    { callOnMount: true },
  );
  return (
    <CoreView flex={1}>
      <HomeAdvancedModeChartsContainer />
    </CoreView>
  );
}
