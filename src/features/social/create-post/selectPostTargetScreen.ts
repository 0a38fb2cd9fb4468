import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { createPostScreen } from './createPostScreen';

/** Where a post shall stand; it is written on the next screen. Open it as a modal. */
export const selectPostTargetScreen = registerScreen({
  id: 'selectPostTarget',
  header: { getTitle: (translate) => translate('social.posts.choose-target') },
  layouts: LayoutPresets.SingleColumn([createPostScreen.id]),
  onWillOpen: async () => (await import('./mayWritePost')).mayWritePost(),
  content: lazy(() => import('./SelectPostTargetScreenContent').then((module) => module.SelectPostTargetScreenContent)),
});
