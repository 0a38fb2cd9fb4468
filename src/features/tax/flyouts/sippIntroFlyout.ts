import { registerNamedFlyout } from '@/core/layout/flyouts/registerNamedFlyout';
import { lazy } from '@/core/layout/lazy';

export type SippIntroParams = { onConfirm: () => void };

/** What the pension is, before one is opened. */
registerNamedFlyout<SippIntroParams>('sippIntro', {
  header: { getTitle: (translate) => translate('Account.SIPP') },
  content: lazy(() => import('./SippIntroFlyoutContent').then((module) => module.SippIntroFlyoutContent)),
});
