import { useEffect } from 'react';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { useIsFocused } from '@/core/layout/screenFocus';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { findChartedTicker, useGetAdvancedChartTabs } from '@/features/charts/advancedChartTabs';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { useIsInAdvancedHomeLayout } from '@/store/customer/homeLayouts';
import { useFirstInstrument } from '../advanced/useFirstInstrument';

/** Until an instrument stands in its place, also for who comes back to it. In the workplace the charts say which. */
export function HomeInstrumentScreenContent() {
  const open = useBoundScreenOpener(instrumentScreen.open);
  const isWorkplace = useIsInAdvancedHomeLayout();
  const isFocused = useIsFocused();
  const first = useFirstInstrument();
  // They offer another try themselves.
  const { data: charts, error } = useGetAdvancedChartTabs(isWorkplace ? {} : null);
  const ticker = isWorkplace ? findChartedTicker(charts) : first;
  useEffect(() => {
    if (ticker) void open({ ticker, mode: 'trading', sourceUI: 'home' }, { behaviour: 'fill' });
  }, [ticker, isFocused, open]);
  return <CoreView flex={1}>{first !== null && (charts || !error) && <Loader />}</CoreView>;
}
