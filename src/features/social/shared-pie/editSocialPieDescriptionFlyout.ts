import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Of the composer that keeps what is written until it is saved. */
export const getPieDescriptionDraftId = (pieId: string): string => `pie-description-${pieId}`;

/** What a customer tells the community of their pie. */
export const editSocialPieDescriptionFlyout = registerFlyout<{ pieId: string }>({
  id: 'editSocialPieDescriptionFlyout',
  header: { getTitle: (translate) => translate('social.pie.edit') },
  content: lazy(() => import('./EditSocialPieDescriptionFlyoutContent').then((module) => module.EditSocialPieDescriptionFlyoutContent)),
  shouldAvoidKeyboard: true,
});
