import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** How much comes back, and up to where. */
export const cardsCashbackLimitFlyout = registerFlyout<{ sourceUI: string }>({
  id: 'cardsCashbackLimit',
  header: { getTitle: (translate) => translate('cards.cashback.limit.title') },
  content: lazy(() => import('./CardsCashbackLimitFlyoutContent').then((module) => module.CardsCashbackLimitFlyoutContent)),
});
