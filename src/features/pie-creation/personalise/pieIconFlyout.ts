import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

export type PieIconFlyoutParams = {
  currentIcon?: string;
  canHaveNone: boolean;
  onSelected: (icon: string | undefined) => void;
};

export const pieIconFlyout = registerFlyout<PieIconFlyoutParams>({
  id: 'pieIcon',
  getLabel: (translate) => translate('create-pie.icon'),
  header: { headerVisibility: 'never' },
  content: lazy(() => import('./PieIconsFlyoutContent').then((module) => module.PieIconsFlyoutContent)),
});
