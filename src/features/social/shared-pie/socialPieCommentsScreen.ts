import { LayoutPresets, ReadingWidth } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { SocialScreenIds } from '@/core/layout/socialScreenIds';

export type PieCommentsParams = { commentsDomain: { type: 'pie'; pieId: string }; shouldFocusInput: boolean };

/** What others say of a shared pie. */
export const socialPieCommentsScreen = registerScreen<PieCommentsParams>({
  id: 'socialPieComments',
  header: {
    getLabel: (translate) => translate('social.label.comments'),
    TitleComponent: lazy(() => import('./PieCommentsTitle').then((module) => module.PieCommentsTitle)),
  },
  layouts: LayoutPresets.SingleColumn(SocialScreenIds),
  maxWidth: ReadingWidth,
  content: lazy(() => import('./PieCommentsScreen').then((module) => module.PieCommentsScreen)),
});
