import type { Translate } from '@/core/l10n/translate';

/** `outcome` takes the question's place once the order was sent. */
export type ReviewParams = { outcome?: string };

export const getReviewLabel = (translate: Translate, { outcome }: ReviewParams): string => outcome ?? translate('pie.review-action.title');
