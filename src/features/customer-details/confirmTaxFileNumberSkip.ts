import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { confirmWarning } from './confirmWarning';

/** Whether the customer leaves out their Australian tax file number, knowing what it costs. */
export function confirmTaxFileNumberSkip(): Promise<boolean> {
  AmplitudeLogger.logEvent('account-setup-warning-flyout-open', { warning: 'tfn-skip' });
  return confirmWarning(translate('account-setup.tax-id.tfn-skip-warning'));
}
