import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { RouteCardId } from './routeCards';

/** One card, with its secrets behind an authorisation. */
export const cardDetailsScreen = notBuiltScreen<{ cardId: RouteCardId; sourceUI: string }>('cardDetails');
