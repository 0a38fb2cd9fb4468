import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** The pie that one was copied from, and what has changed there since. `pieId` is the copy's, as a text. */
export const pieLinkInfoFlyout = registerFlyout<{ pieId: string }>({
  id: 'pieLinkInfo',
  header: { getTitle: (translate) => translate('social.pie.link-info.title') },
  content: lazy(() => import('./PieLinkInfoFlyoutContent').then((module) => module.PieLinkInfoFlyoutContent)),
});
