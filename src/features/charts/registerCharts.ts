import type { Feature } from '@/core/centralStore/feature';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { onCustomerReset } from '@/core/util/session';
import {
  forgetUnwrittenAdvancedChartTabs,
  seedAdvancedChartLayout,
  startSharingAdvancedChartTabs,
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
    onCustomerReset(forgetUnwrittenAdvancedChartTabs);
    registerAppStatusChangeListener((status) => status !== 'active' && void writeAdvancedChartTabs());
  },
};
