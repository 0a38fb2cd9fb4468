import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type CopySocialPieFlyoutProps = { pieId: string; onButtonPress: () => void };

/** Says whose pie it is, and what is risked with a copy, before one is made. */
export const copySocialPieFlyout = registerFlyout<CopySocialPieFlyoutProps>({
  id: 'copySocialPie',
  getLabel: (translate) => translate('social.pie.copy.confirm'),
  header: {},
  content: lazy(() => import('./copy-social/CopySocialPieFlyoutContent').then((module) => module.CopySocialPieFlyoutContent)),
});
