import { translate } from '@/core/l10n/translate';
import { getCreatePieValue } from './createPieStore';

/** A copy is called after the community's pie, until the customer names it. */
export function getSuggestedName(): string | undefined {
  const pieName = getCreatePieValue('socialPie')?.name;
  return pieName ? translate('social.pie.copy-suggested-name', { pieName }) : undefined;
}
