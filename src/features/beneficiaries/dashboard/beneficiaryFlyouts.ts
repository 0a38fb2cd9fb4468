import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Asks before changes are lost; `hasNewcomers`: somebody was added, and no share of theirs was saved. */
export const accountBeneficiariesUnsavedChangesFlyout = registerFlyout<{ hasNewcomers: boolean }, 'discard'>({
  id: 'accountBeneficiariesUnsavedChangesFlyout',
  layout: { type: 'modal' },
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-unsaved-changes-flyout-opened'),
  content: lazy(() =>
    import('../allocation/AccountBeneficiariesUnsavedChangesFlyoutContent').then(
      (module) => module.AccountBeneficiariesUnsavedChangesFlyoutContent,
    ),
  ),
});

/** How money comes into a pension that has none. */
export const accountBeneficiaryDepositOptionsFlyout = registerFlyout({
  id: 'accountBeneficiaryDepositOptions',
  header: {},
  getLabel: (translate) => translate('beneficiaries.dashboard.add-funds'),
  content: lazy(() =>
    import('./AccountBeneficiaryDepositOptionsFlyoutContent').then((module) => module.AccountBeneficiaryDepositOptionsFlyoutContent),
  ),
});

/** What a share of the pension means. */
export const accountBeneficiaryInfoFlyout = registerFlyout({
  id: 'accountBeneficiaryInfo',
  header: {},
  getLabel: (translate) => translate('beneficiaries.info.title'),
  onDidOpen: () => AmplitudeLogger.logEvent('account-beneficiaries-info-flyout-opened'),
  content: lazy(() => import('./AccountBeneficiaryInfoFlyoutContent').then((module) => module.AccountBeneficiaryInfoFlyoutContent)),
});
