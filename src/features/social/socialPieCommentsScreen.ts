/*
 * Registers the screen with the comments on a shared pie. Title and content are loaded only when
 * needed, and the params say which pie it is, whether to start in the input and which comment to
 * go to.
 */
import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';

export type PieCommentsParams = {
  commentsDomain: { type: 'pie'; pieId: string };
  shouldFocusInput: boolean;
  /** Opens the thread there. */
  targetCommentId?: string;
  /**
   * Optional by itself: the type also allows a reply without targetCommentId, so the content can't
   * take both for granted.
   */
  targetReplyId?: string;
};

/** What others say of a shared pie. */
export const socialPieCommentsScreen = registerScreen<PieCommentsParams>({
  id: 'socialPieComments',
  header: {
    getLabel: (translate) => translate('social.label.comments'),
    TitleComponent: lazy(() => import('./shared-pie/PieCommentsTitle').then((module) => module.PieCommentsTitle)),
  },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  content: lazy(() => import('./shared-pie/PieCommentsScreenContent').then((module) => module.PieCommentsScreenContent)),
});
