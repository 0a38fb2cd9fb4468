import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { RouteCardId } from '../details/routeCards';

/** What a card may do, and its PIN. */
export const cardSettingsScreen = registerScreen<{ cardId: RouteCardId }>({
  id: 'cardSettings',
  header: { getTitle: (translate) => translate('cards.settings.title') },
  layouts: LayoutPresets.SingleColumn(['cardViewPin', 'cardChangePin', 'cardChangePinSuccess']),
  content: lazy(() => import('./CardSettingsScreenContent').then((module) => module.CardSettingsScreenContent)),
});
