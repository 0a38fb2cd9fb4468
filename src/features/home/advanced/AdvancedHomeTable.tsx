import type { ComponentType } from 'react';
import { lazy } from '@/core/layout/lazy';
import type { HomeAdvancedModeTableTab } from '@/core/schemas/homeAdvancedMode';
import { CoreView } from '@/core/ui/CoreView';
import { HomeAdvancedModeTableTabs, useHomeAdvancedModeTableTabsStore } from '../tables/homeAdvancedModeTableTabs';

const tables: Record<HomeAdvancedModeTableTab, ComponentType> = {
  'open-positions': lazy<object>(() =>
    import('../tables/HomeAdvancedModeOpenPositionsTable').then((module) => module.HomeAdvancedModeOpenPositionsTable),
  ),
  pies: lazy<object>(() => import('@/features/pies/HomeAdvancedModePiesTable').then((module) => module.HomeAdvancedModePiesTable)),
  'pending-orders': lazy<object>(() =>
    import('../tables/HomeAdvancedModePendingOrdersTable').then((module) => module.HomeAdvancedModePendingOrdersTable),
  ),
  'price-alerts': lazy<object>(() =>
    import('@/features/price-alerts/HomeAdvancedModePriceAlertsTable').then((module) => module.HomeAdvancedModePriceAlertsTable),
  ),
};

/** The table that is chosen in the footer; the positions where this account has no such table. */
export function AdvancedHomeTable() {
  const selectedTab = useHomeAdvancedModeTableTabsStore((store) => store.selectedTab);
  const hasPies = HomeAdvancedModeTableTabs.pies.useIsVisible();
  const tab = selectedTab === 'pies' && !hasPies ? 'open-positions' : selectedTab;
  const Table = tables[tab];
  return (
    <CoreView flex={1} testID={`home-table-${tab}`}>
      <Table key={tab} />
    </CoreView>
  );
}
