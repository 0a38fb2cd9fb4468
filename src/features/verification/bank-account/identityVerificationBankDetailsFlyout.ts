import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';

/** Once more where to send the transfer that verifies an account. */
export const identityVerificationBankDetailsFlyout = registerFlyout<{ currencyCode: string; minAmount: number }>({
  id: 'identity-verification-bank-details',
  getLabel: (translate) => translate('identity-verification.pending-bank-transfer.details'),
  content: lazy(() => import('./BankDetailsFlyoutContent').then((module) => module.BankDetailsFlyoutContent)),
});
