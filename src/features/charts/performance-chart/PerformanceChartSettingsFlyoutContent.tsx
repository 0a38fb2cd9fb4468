/*
 * Lists one switch for each key in `PerformanceChartSettingsOrder`. Every press is stored at once,
 * so closing has nothing left to save. When the content goes away, one analytics event is logged
 * if the settings differ from those it began with.
 */
import { useEffect } from 'react';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { PerformanceChartSettingsOrder } from '@/core/schemas/performanceChart';
import { TavoHeader } from '@/core/ui/components/TavoHeader';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { ListItem } from '@/core/ui/ListItem';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { getPerformanceChartSettings, usePerformanceChartSettingsState } from '../performanceChartSettings';

type Props = { chartId: string | number; sourceUI: string; close: () => void };

export function PerformanceChartSettingsFlyoutContent({ chartId, sourceUI, close }: Props) {
  const translate = useTranslate();
  const [settings, set] = usePerformanceChartSettingsState(chartId);
  const initial = useOnce(settings);
  // Reads the store afresh, for the last render may be older than the last press. A switch turned
  // on and off again logs nothing, as only the first and final values are compared.
  const report = useEventCallback(() => {
    const final = getPerformanceChartSettings(chartId);
    if (PerformanceChartSettingsOrder.every((key) => final[key] === initial[key])) return;
    AmplitudeLogger.logEvent('performance-chart-settings-changed', { sourceUI, ...final });
  });
  // Returned as the cleanup, so it runs on unmount. `report` has to keep its identity, or each new
  // one would log early.
  useEffect(() => report, [report]);
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <TavoHeader variant="flyout" title={translate('label.chart-settings')} onClose={close} />
      {PerformanceChartSettingsOrder.map((key) => (
        <ListItem.Master
          key={key}
          title={translate(`chart-settings.${key}`)}
          switch
          selected={settings[key]}
          onPress={() => set({ [key]: !settings[key] })}
        />
      ))}
    </CoreView>
  );
}
