import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type SippIntroParams = { onConfirm: () => void };

/** What the pension is, before one is opened. */
export const sippIntroFlyout = registerFlyout<SippIntroParams>({
  id: 'sippIntro',
  header: { getTitle: (translate) => translate('Account.SIPP') },
  content: lazy(() => import('./flyouts/SippIntroFlyoutContent').then((module) => module.SippIntroFlyoutContent)),
});
