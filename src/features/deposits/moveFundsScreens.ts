import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import { ModalWidth } from '@/core/layout/windowThresholds';

/** Moves cash between the customer's own accounts. */
export const moveFundsScreen = registerScreen<{ accountIdFrom?: number; accountIdTo?: number }>({
  id: 'moveFunds',
  header: { getTitle: (translate) => translate('MoveFundsViewController.title') },
  layouts: LayoutPresets.ShortModal(['moveFundsSuccess'], { maxWidth: ModalWidth }),
  content: lazy(() => import('./move-funds/MoveFundsScreenContent').then((module) => module.MoveFundsScreenContent)),
});

export const moveFundsSuccessScreen = registerScreen<{ moved: string; hasLeftIsa?: boolean }>({
  id: 'moveFundsSuccess',
  header: { getTitle: (translate) => translate('MoveFundsViewController.title') },
  layouts: LayoutPresets.ShortModal([], { maxWidth: ModalWidth }),
  content: lazy(() => import('./move-funds/MoveFundsSuccessScreenContent').then((module) => module.MoveFundsSuccessScreenContent)),
});
