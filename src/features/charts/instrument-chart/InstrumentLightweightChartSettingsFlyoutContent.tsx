/*
 * Lays out the settings of one ticker's chart: a radio group with a tile for each chart type, and
 * the period row below it. Type and period are both stored under the ticker. A press on a tile
 * only writes the type; the selection moves when the hook returns the new value.
 */
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { PeriodChartTypeSchema, setLightweightChartType, useLightweightChartType } from '../lightweightChartPreferences';
import { ChartTypeTile } from './ChartTypeTile';
import { InstrumentLightweightChartSettingPeriod } from './InstrumentLightweightChartSettingPeriod';

export function InstrumentLightweightChartSettingsFlyoutContent({ ticker }: { ticker: string }) {
  const current = useLightweightChartType(ticker);
  const insets = useContainerSafeAreaInsets();
  return (
    <CoreView gap={20} padding={20} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreView role="radiogroup" flexDirection="row" gap={10}>
        {PeriodChartTypeSchema.options.map((type) => (
          <ChartTypeTile key={type} type={type} isSelected={type === current} onPress={() => setLightweightChartType(ticker, type)} />
        ))}
      </CoreView>
      <InstrumentLightweightChartSettingPeriod ticker={ticker} />
    </CoreView>
  );
}
