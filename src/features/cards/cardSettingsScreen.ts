import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { RouteCardId } from './routeCards';

/** What a card may do, and its PIN. */
export const cardSettingsScreen = notBuiltScreen<{ cardId: RouteCardId }>('cardSettings');
