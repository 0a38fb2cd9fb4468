import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** What cash machines cost. */
export const cardAtmWithdrawalFeeFlyout = registerFlyout({
  id: 'cardAtmWithdrawalFee',
  header: { getTitle: (translate) => translate('cards.transaction-details.atm-withdrawal-fee') },
  content: lazy(() => import('./CardAtmWithdrawalFeeFlyoutContent').then((module) => module.CardAtmWithdrawalFeeFlyoutContent)),
});
