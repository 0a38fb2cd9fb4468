import { useIsInAdvancedHomeLayout } from '@/store/customer/homeLayouts';

/** Above the list stands a field that filters it. */
export const useShowWatchlistHeader = useIsInAdvancedHomeLayout;
