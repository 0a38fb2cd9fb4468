import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { getAreInstitutionalPiesEnabled } from '@/features/instruments/pieEligibility';

/** Says once, before the first pie, that nobody advises the customer here. False when it was sent away. */
export async function ensureCustomerHasAcceptedInstitutionalPiesDisclaimer(): Promise<boolean> {
  if (appLocalStorage.get('hasSeenReadyMadePiesDisclaimer_v2')) return true;
  AmplitudeLogger.logEvent('ready-made-pies-considerations-opened', {});
  const hasAccepted = await ask(presentationFlyout, {
    title: translate('ready-made-pies.disclaimer.title'),
    subtitle: translate(
      getAreInstitutionalPiesEnabled()
        ? 'ready-made-pies.disclaimer.message'
        : 'ready-made-pies.disclaimer.without-institutional-pies.message',
    ),
    primaryButton: { text: translate('ready-made-pies.disclaimer.button'), onPress: (close) => close(true) },
  });
  if (hasAccepted !== true) return false;
  void appLocalStorage.set('hasSeenReadyMadePiesDisclaimer_v2', true);
  AmplitudeLogger.logEvent('ready-made-pies-considerations-accepted', {});
  return true;
}
