import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { sippAcknowledgementConsentScreen } from './sippAcknowledgementFlyout';

/** Whether the customer has acknowledged what a pension account is. */
export async function collectSippAcknowledgementConsent(): Promise<{ didAccept: boolean }> {
  AmplitudeLogger.logEvent('account-setup-sipp-acknowledgement-flyout-open');
  return { didAccept: (await ask(sippAcknowledgementConsentScreen)) === true };
}
