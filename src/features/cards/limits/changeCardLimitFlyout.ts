import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { OwnCardLimitType } from '../cardSchemas';

/** How much the card may spend. */
export const changeCardLimitFlyout = registerFlyout<{ type: OwnCardLimitType }>({
  id: 'changeCardLimit',
  header: { getTitle: (translate, { type }) => translate(`cards.limit.change.${type}`) },
  content: lazy(() => import('./ChangeCardLimitFlyoutContent').then((module) => module.ChangeCardLimitFlyoutContent)),
});
