import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ChartIntervalSchema } from '@/features/instruments/candles';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { ChartIntervalSelector } from './ChartIntervalSelector';
import { instrumentLightweightChartSettingsFlyout } from './flyouts/instrumentLightweightChartSettingsFlyout';
import { setLightweightChartInterval, useLightweightChartInterval } from './lightweightChartPreferences';

/** Under an instrument's chart: its spans of time, and the way to its settings. */
export function InstrumentChartIntervalSelector({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const openSettings = instrumentLightweightChartSettingsFlyout.useOpen(() => ({ ticker }));
  return (
    <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal}>
      <ChartIntervalSelector
        intervals={ChartIntervalSchema.options.map((id) => ({
          id,
          text: translate(`chart.interval.${id}`),
          label: translate(`chart.interval.${id}.label`),
        }))}
        selectedIntervalId={useLightweightChartInterval(ticker)}
        onIntervalPress={(interval) => setLightweightChartInterval(ticker, interval)}
      >
        <Icon
          name="settings-size-default"
          size={20}
          containerSize={40}
          color="altIcon"
          aria-label={translate('label.chart-settings')}
          onPress={openSettings}
        />
      </ChartIntervalSelector>
    </CoreView>
  );
}
