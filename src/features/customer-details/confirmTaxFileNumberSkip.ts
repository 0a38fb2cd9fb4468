import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { confirmWarning } from './financial-details/confirmWarning';

/** Whether the customer leaves out their Australian tax file number, knowing what it costs. Whoever is exempt pays nothing for it. */
export async function confirmTaxFileNumberSkip({ skipReason }: AccountSetupTaxInfo): Promise<boolean> {
  if (skipReason === 'PENSION_EXEMPTION' || skipReason === 'OTHER_BENEFIT_EXEMPTION') return true;
  AmplitudeLogger.logEvent('account-setup-warning-flyout-open', { warning: 'tfn-skip' });
  return confirmWarning(translate('account-setup.tax-id.tfn-skip-warning'));
}
