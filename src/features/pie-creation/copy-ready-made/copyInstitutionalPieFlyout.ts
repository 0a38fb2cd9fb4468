import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type CopyInstitutionalPieFlyoutProps = { brandName: string; groupName: string; onButtonPress: () => void };

/** Says what a copy is, and what is risked with it, before one is made. */
export const copyInstitutionalPieFlyout = registerFlyout<CopyInstitutionalPieFlyoutProps>({
  id: 'copyInstitutionalPie',
  getLabel: (translate) => translate('social.pie.copy.confirm'),
  header: {},
  content: lazy(() => import('./CopyInstitutionalPieFlyoutContent').then((module) => module.CopyInstitutionalPieFlyoutContent)),
});
