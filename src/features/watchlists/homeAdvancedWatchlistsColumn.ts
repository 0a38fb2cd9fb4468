import { registerCellController } from '@/core/layout/cellOverrides';

/** The watchlists beside the charts of the advanced home: whoever picks a list unfolds it. */
export const homeAdvancedWatchlistsColumn = registerCellController({ id: 'homeAdvancedWatchlistsColumn' });
