/*
 * Shows a row with the chart period in use for a ticker and opens a list to pick another. The
 * period is read through a preference hook and written by a setter for the same ticker. The
 * component keeps no copy, so the row shows a new choice once the hook delivers it.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectableListFlyout } from '@/core/ui/components/generalFlyouts';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ChartPeriod } from '@/features/instruments/candles';
import { InstrumentChartPeriods, setLightweightChartPeriod, useLightweightChartPeriod } from '../lightweightChartPreferences';

export function InstrumentLightweightChartSettingPeriod({ ticker }: { ticker: string }) {
  const translate = useTranslate();
  const period = useLightweightChartPeriod(ticker);
  const title = translate('instrument.chart.periods.title');

  // The items are built at the press, and the list starts scrolled to the period of the latest
  // render.
  const choose = () =>
    selectableListFlyout.open({
      title,
      selectableListProps: {
        items: InstrumentChartPeriods.map((id) => ({ id, title: translate(`chart.period.${id}`) })),
        itemsHeight: 'fixed',
        selectedItemId: period,
        selectedItemInitialVisualizationMethod: 'scroll',
      },
      onSelect(id) {
        // Picking the period already in use writes nothing. The cast relies on the ids coming from
        // InstrumentChartPeriods.
        if (id !== period) setLightweightChartPeriod(ticker, id as ChartPeriod);
      },
    });
  return (
    <CoreRow justifyContent="space-between" gap={10}>
      <CoreText.ContentLight lineHeight="compact" flexShrink={1}>
        {title}
      </CoreText.ContentLight>
      <CoreRow
        gap={5}
        minHeight={40}
        paddingHorizontal={15}
        borderRadius={20}
        backgroundColor="altBackground"
        aria-label={`${title}: ${translate(`chart.period.${period}`)}`}
        onPress={choose}
      >
        <CoreText.ContentLight lineHeight="compact" numberOfLines={1}>
          {translate(`chart.period.${period}`)}
        </CoreText.ContentLight>
        <Icon name="direction-direction-down-thickness-default-size-medium" size={14} color="altIcon" />
      </CoreRow>
    </CoreRow>
  );
}
