import { notBuiltScreen } from '@/core/layout/notBuiltScreen';
import type { CommentsDomain } from '@/core/schemas/socialMessages';

type Params = {
  postDomainType: 'community' | 'profile';
  commentsDomain: Exclude<CommentsDomain, { type: 'pie' }>;
  shouldFocusInput: boolean;
  sourceUI: string;
  /** Opens the thread there. */
  targetCommentId?: string;
  targetReplyId?: string;
};

/** One post, with what is said about it. */
export const socialPostScreen = notBuiltScreen<Params>('socialPost');
