import { useIsInAdvancedHomeLayout } from '@/features/home/homeLayouts';

/** Above the list stands a field that filters it. */
export const useShowWatchlistHeader = useIsInAdvancedHomeLayout;
