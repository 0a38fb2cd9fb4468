/*
 * Joins the stored chart interval of one ticker to a selector. Each interval in the schema becomes
 * an entry with a translated name, a press writes the choice back under the same ticker, and the
 * settings button opens a flyout for it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { ChartIntervalSchema } from '@/features/instruments/candles';
import { InstrumentScreenPaddingHorizontal } from '@/features/instruments/instrumentSections';
import { ChartIntervalSelector, ChartSettingsButton, nameInterval } from './ChartIntervalSelector';
import { instrumentLightweightChartSettingsFlyout } from './instrument-chart/instrumentLightweightChartSettingsFlyout';
import { setLightweightChartInterval, useLightweightChartInterval } from './lightweightChartPreferences';

/** Under an instrument's chart: its spans of time, and the way to its settings. */
export function InstrumentChartIntervalSelector({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  // A hook, like the one that reads the selected interval inside the markup below, so no early
  // return may come before either.
  const openSettings = instrumentLightweightChartSettingsFlyout.useOpen(() => ({ ticker }));
  return (
    <CoreView paddingHorizontal={InstrumentScreenPaddingHorizontal}>
      <ChartIntervalSelector
        intervals={ChartIntervalSchema.options.map((id) => ({ id, ...nameInterval(translate, id) }))}
        selectedIntervalId={useLightweightChartInterval(ticker)}
        onIntervalPress={(interval) => setLightweightChartInterval(ticker, interval)}
      >
        <ChartSettingsButton onPress={openSettings} />
      </ChartIntervalSelector>
    </CoreView>
  );
}
