import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { getIsAccountTradingTypeEligibleForPies } from '@/features/instruments/pieEligibility';
import { getCustomerDealer } from '@/store/customer/customer';

export function tellWhichAccountHoldsPies(): void {
  const isBritish = getCustomerDealer() === 'KORAUK';
  showAlert(translate(isBritish ? 'AutoInvest.alert.unsupportedAccountType.uk' : 'AutoInvest.alert.unsupportedAccountType'));
}

/** Before anything is put together that the service would refuse at the end. */
export function ensureAccountCanHoldPies(): boolean {
  const canHoldPies = getIsAccountTradingTypeEligibleForPies();
  if (!canHoldPies) tellWhichAccountHoldsPies();
  return canHoldPies;
}
