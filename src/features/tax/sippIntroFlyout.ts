import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What the pension is, before one is opened. Answers whether the customer goes on. */
export const sippIntroFlyout = registerFlyout<{}, boolean>({
  id: 'sippIntro',
  header: { getTitle: (translate) => translate('Account.SIPP') },
  content: lazy(() => import('./pension/SippIntroFlyoutContent').then((module) => module.SippIntroFlyoutContent)),
});
