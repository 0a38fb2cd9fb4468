/*
 * Keeps which table the advanced home shows and describes the tabs that switch between them. The
 * selected tab lives in a store kept on the device, while the folded state belongs to the cell
 * controller, and each tab combines the two to decide whether it is selected and what a press
 * does.
 */
import { registerCellController } from '@/core/layout/cellOverrides';
import type { HomeAdvancedModeTableTab } from '@/core/schemas/homeAdvancedMode';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { keepOnDevice } from '@/core/storage/keepOnDevice';
import { useEventCallback } from '@/core/util/hooks';
import { createAppStore } from '@/core/util/stores';
import { useIsAccountTradingTypeEligibleForPies } from '@/features/instruments/pieEligibility';

/** The band with the tables, which folds away. */
export const homeAdvancedTableRow = registerCellController({ id: 'homeAdvancedTableRow' });

type Store = { selectedTab: HomeAdvancedModeTableTab; setSelectedTab: (selectedTab: HomeAdvancedModeTableTab) => void };
export const useHomeAdvancedModeTableTabsStore = createAppStore<Store>('One table is on display, whichever account is', (set) => ({
  selectedTab: 'open-positions',
  setSelectedTab: (selectedTab) => set({ selectedTab }),
}));
// Only the selected tab is named here; the folded state isn't kept by this call.
keepOnDevice(useHomeAdvancedModeTableTabsStore, 'selectedTab', appLocalStorage, 'homeAdvancedModeSelectedTableTab');

type Tab = {
  iconName: string;
  iconSize: number;
  useIsVisible: () => boolean;
  useIsSelected: () => boolean;
  useOnPress: () => () => void;
};

/**
 * The given tab is spread last, so it can replace any default, as pies does with its visibility.
 */
const createTab = (id: HomeAdvancedModeTableTab, tab: Pick<Tab, 'iconName' | 'iconSize'> & Partial<Tab>): Tab => ({
  useIsVisible: () => true,
  useIsSelected() {
    // Read before the return so that both hooks run on each render; inside the && it could be
    // skipped. While the band is folded no tab counts as selected.
    const isSelected = useHomeAdvancedModeTableTabsStore(({ selectedTab }) => selectedTab === id);
    return !homeAdvancedTableRow.useIsCollapsed() && isSelected;
  },
  useOnPress: () =>
    useEventCallback(() => {
      // State is read at press time, so the handler needs no subscription.
      const { selectedTab, setSelectedTab } = useHomeAdvancedModeTableTabsStore.getState();
      const isCollapsed = homeAdvancedTableRow.getIsCollapsed();
      // Pressing the current tab toggles the band: with 'pies' open, one press folds it and the
      // next unfolds it. Pressing another tab selects that one and makes sure the band is open.
      if (selectedTab === id) return homeAdvancedTableRow.collapse(!isCollapsed);
      setSelectedTab(id);
      if (isCollapsed) homeAdvancedTableRow.collapse(false);
    }),
  ...tab,
});

export const HomeAdvancedModeTableTabs: Readonly<Record<HomeAdvancedModeTableTab, Tab>> = {
  'open-positions': createTab('open-positions', { iconName: 'convert-orientation-vertical', iconSize: 22 }),
  pies: createTab('pies', { iconName: 'pies-fill-no', iconSize: 24, useIsVisible: useIsAccountTradingTypeEligibleForPies }),
  'pending-orders': createTab('pending-orders', { iconName: 'pending-order', iconSize: 24 }),
  'price-alerts': createTab('price-alerts', { iconName: 'new-alert-type-default', iconSize: 26 }),
};

/**
 * The record above must have an entry for each tab id, but the compiler doesn't check this list
 * for completeness, so a new tab has to be added here by hand.
 */
export const HomeAdvancedModeTableTabsOrder: readonly HomeAdvancedModeTableTab[] = [
  'open-positions',
  'pies',
  'pending-orders',
  'price-alerts',
];
