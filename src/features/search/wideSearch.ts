import { ShowTabsInAppHeaderWidthThreshold } from '@/core/layout/appHeader';
import { useIsInModal, useLayoutId } from '@/core/layout/layoutContexts';
import { buildLayoutId } from '@/core/layout/layoutModel';
import { SearchScreenSearchTabLayoutId } from '@/core/layout/mainTabIds';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import type { TradingType } from '@/core/schemas/accountKinds';
import { createAppStore } from '@/core/util/stores';
import { useAccountTradingType } from '@/store/customer/customer';
import type { SearchScreenParams } from './searchParams';
import { SearchScreenThirdColumnMinWidth } from './start-page/searchConstants';

const tradingTypesWithSearch: readonly (TradingType | undefined)[] = ['CFD', 'EQUITY', 'ISA', 'SIPP', 'CRYPTO'];

/** The search field stands in the app's header, and screens leave out their own. */
export function useIsWideSearchHeaderAvailable(): boolean {
  const isInModal = useIsInModal();
  const { width } = useWindowDimensions();
  const tradingType = useAccountTradingType();
  return !isInModal && width >= ShowTabsInAppHeaderWidthThreshold && tradingTypesWithSearch.includes(tradingType);
}

/** Whoever pressed "Search" in the app's header types at once, also where the field stands in the screen that opens. */
export const useIsSearchFieldWanted = createAppStore('The field ends it', () => false as boolean);

/** @public */
export const useSearchHeaderVisibility = (): 'nav-only' | 'always' => (useIsWideSearchHeaderAvailable() ? 'nav-only' : 'always');

const SearchTabLayout = buildLayoutId('search', SearchScreenSearchTabLayoutId);

/** Lists and instruments stand beside each other, and instruments in tables. */
export function useIsWideSearchLayout(): boolean {
  const { width } = useWindowDimensions();
  const isInSearchTab = useLayoutId() === SearchTabLayout;
  const { mode } = useOptionalScreenProps<Partial<SearchScreenParams>>() ?? {};
  return width >= 700 && (isInSearchTab || mode === 'select-instrument');
}

export const useWideSearchRecentsViewMode = (): 'right-column' | 'left-column' =>
  useWindowDimensions().width >= SearchScreenThirdColumnMinWidth ? 'right-column' : 'left-column';
