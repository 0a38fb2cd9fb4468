import { coverWhileSlow } from '@/core/ui/components/globalLoader';
import { limitedTradingFunctionalityFlyout } from '@/features/account-setup/limitedTradingFunctionalityFlyout';
import { CloseOnlyReasonNone, useGetCustomerCloseOnlyReason } from '@/features/customer-details/closeOnlyReason';
import { getAccountTradingType, getAccountType, getCustomerIsReadyToTradeWithActivationStatusCheck } from '@/store/customer/customer';

/** Whether the account may take on something new. Tells the customer when it may only close what it has. */
export async function ensureAccountHasUnrestrictedTrading(): Promise<boolean> {
  if (getAccountType() === 'DEMO' || !getCustomerIsReadyToTradeWithActivationStatusCheck()) return true;
  if (useGetCustomerCloseOnlyReason.getData({}) === CloseOnlyReasonNone) return true;
  const reason = await coverWhileSlow(useGetCustomerCloseOnlyReason.execute({}, { staleAfterMs: 0 }));
  // The service itself refuses what isn't allowed.
  if (!reason.ok || reason.data === CloseOnlyReasonNone) return true;
  void limitedTradingFunctionalityFlyout.open({ allowReducing: getAccountTradingType() !== 'CFD', forceRefetchReason: false });
  return false;
}
