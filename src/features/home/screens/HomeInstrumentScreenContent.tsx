/*
 * Fills the instrument area of home with a loader until a real instrument screen takes over.
 * Outside the workplace it opens the first instrument as soon as that is known; in the workplace
 * it opens nothing itself and just follows the state of the chart tabs.
 */
import { useEffect } from 'react';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useIsInAdvancedHomeLayout } from '@/store/customer/homeLayouts';
import { useFirstInstrument } from '../advanced/useFirstInstrument';

/** Until an instrument stands in its place. In the workplace the charts say which. */
export function HomeInstrumentScreenContent() {
  const open = useBoundScreenOpener(instrumentScreen.open);
  const isWorkplace = useIsInAdvancedHomeLayout();
  const ticker = useFirstInstrument();
  // They offer another try themselves.
  const { data: charts, error } = useGetAdvancedChartTabs(isWorkplace ? {} : null);
  // Runs again when the ticker arrives or changes and when the workplace is left, so the
  // instrument is opened then too.
  useEffect(() => {
    if (ticker && !isWorkplace) void open({ ticker, mode: 'trading', sourceUI: 'home' }, { behaviour: 'fill' });
  }, [ticker, isWorkplace, open]);
  // A null ticker means there is nothing to wait for, so the view stays empty. It does so as well
  // when the charts failed and no earlier data is there.
  return <CoreView flex={1}>{ticker !== null && (charts || !error) && <Loader />}</CoreView>;
}
