import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';
import type { Community } from '@/core/schemas/socialCommunities';
import type { CommentsDomain } from '@/core/schemas/socialMessages';
import { PostScreenTitle } from './posts/PostScreenTitle';

export type PostScreenParams = {
  postDomainType: 'community' | 'profile';
  commentsDomain: Exclude<CommentsDomain, { type: 'pie' }>;
  shouldFocusInput: boolean;
  sourceUI: string;
  /** Opens the thread there. */
  targetCommentId?: string;
  targetReplyId?: string;
  /** Tells lists beside it which of their rows is open. */
  postId?: string;
  /** Names the page before the post is there. */
  community?: Community;
};

/** One post, with what is said about it. */
export const socialPostScreen = registerScreen<PostScreenParams>({
  id: 'socialPost',
  header: { getLabel: (translate) => translate('social.post'), TitleComponent: PostScreenTitle },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  content: lazy(() => import('./posts/PostScreenContent').then((module) => module.PostScreenContent)),
});
