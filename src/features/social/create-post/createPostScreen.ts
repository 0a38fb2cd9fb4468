import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { PostTarget } from '../messages/messagesSlice';
import { SubmitPostButton } from './SubmitPostButton';

export type CreatePostParams = {
  /** Of the feed that gets the post. */
  groupId: string;
  domain: PostTarget;
  /** It was chosen on the screen before. */
  canChangePostTarget: boolean;
  /** The screen's own, for its header. */
  onSubmit?: () => Promise<void>;
  isSubmitDisabled?: boolean;
};

/** Where a customer writes a post. What they have begun is there again the next time, wherever that is to stand. */
export const createPostScreen = registerScreen<CreatePostParams>({
  id: 'createPost',
  header: {
    getTitle: (translate) => translate('social.posts.create'),
    buttons: [SubmitPostButton],
  },
  layouts: LayoutPresets.SingleColumn(),
  onWillOpen: async ({ domain }) => (await import('./mayWritePost')).mayWritePost(domain),
  content: lazy(() => import('./CreatePostScreenContent').then((module) => module.CreatePostScreenContentContainer)),
});
