import { registerFlyout } from '@/core/layout/flyouts/registerFlyout';
import { lazy } from '@/core/layout/lazy';
import type { SavedDepositMethod } from '@/core/schemas/depositMethods';

/** That deposits can come from an account which the customer's bank has let be seen. */
export const bankAccountSavedFlyout = registerFlyout<{ bankAccount: Pick<SavedDepositMethod, 'name' | 'providerLogoUrl'> }>({
  id: 'bankAccountSaved',
  header: {},
  content: lazy(() => import('./BankAccountSavedFlyoutContent').then((module) => module.BankAccountSavedFlyoutContent)),
});
