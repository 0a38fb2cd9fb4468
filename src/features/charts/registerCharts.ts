import type { Feature } from '@/core/centralStore/feature';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { onCustomerReset } from '@/core/util/session';
import { onReturnToApp } from '@/store/session/sessionSteps';
import {
  forgetUnwrittenAdvancedChartTabs,
  seedAdvancedChartLayout,
  startSharingAdvancedChartTabs,
  useGetAdvancedChartLayout,
  useGetAdvancedChartTabs,
  writeAdvancedChartTabs,
} from './advancedChartTabs';
import { startKeepingAdvancedChartTemplates } from './advancedChartTemplates';
import './homeAdvancedModeChartsScreen';

export const charts: Feature = {
  start() {
    useGetAdvancedChartTabs.onDataUpdated(seedAdvancedChartLayout);
    startKeepingAdvancedChartTemplates();
    startSharingAdvancedChartTabs();
    // Another computer may have added charts, or drawn in them: the next write from here would drop that.
    onReturnToApp(() => {
      useGetAdvancedChartTabs.invalidate({});
      useGetAdvancedChartLayout.invalidate(() => true);
    });
    onCustomerReset(forgetUnwrittenAdvancedChartTabs);
    registerAppStatusChangeListener((status) => status !== 'active' && void writeAdvancedChartTabs());
  },
};
