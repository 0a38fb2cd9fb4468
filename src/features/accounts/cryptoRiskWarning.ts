import { z } from 'zod';
import { Amplitude, AmplitudeLogger } from '@/core/analytics/amplitude';
import { createUseMutationEndpoint } from '@/core/api/createUseMutationEndpoint';
import { createLoggedInOnlyInterceptor } from '@/core/api/interceptors';
import { translate } from '@/core/l10n/translate';
import { ask } from '@/core/layout/flyouts/registerFlyout';
import { LocalStorageClient, createLocalStorageMap } from '@/core/storage/localStorageClient';
import { presentationFlyout } from '@/core/ui/components/presentationFlyout';
import { getAccountId } from '@/store/customer/customer';
import { SmallDocumentImage } from './risk-warnings/SmallDocumentImage';

const storage = new LocalStorageClient({
  onboardingRiskWarningShownByAccountId: createLocalStorageMap('cache-dir', z.boolean()),
});

export const markCryptoRiskWarningAsShown = (accountId: number): void =>
  void storage.update('onboardingRiskWarningShownByAccountId', ({ value }) => void (value[accountId] = true));

export const useLogCryptoRiskWarningAccepted = createUseMutationEndpoint({
  endpoint: {
    route: { name: 'logCryptoRiskWarningAccepted', method: 'POST', path: '/rest/v1/customers/accounts/crypto-risk-warning' },
    options: { isIdempotent: true },
    interceptors: [createLoggedInOnlyInterceptor()],
  },
});

/** Nobody opens a crypto account without having accepted its risk. */
export async function requireCryptoRiskWarningConsent(sourceUI: string): Promise<{ canContinue: boolean }> {
  const accountId = getAccountId();
  if (accountId !== undefined && storage.get('onboardingRiskWarningShownByAccountId')[accountId]) return { canContinue: true };
  const answer = await ask(
    presentationFlyout,
    {
      ImageComponent: SmallDocumentImage,
      subtitle: translate('onboarding.risk-warning.description.CRYPTO'),
      primaryButton: { text: translate('UIControls.continue'), onPress: (close) => close(true) },
    },
    {
      onDidOpen() {
        AmplitudeLogger.logEvent('onboarding-crypto-risk-warning-opened', { sourceUI });
        Amplitude.setUserProperties({ userCryptoRiskWarningShown: true });
      },
    },
  );
  if (answer !== true) return { canContinue: false };
  void useLogCryptoRiskWarningAccepted.execute({});
  AmplitudeLogger.logEvent('onboarding-crypto-risk-warning-accepted', { sourceUI });
  if (accountId !== undefined) markCryptoRiskWarningAsShown(accountId);
  return { canContinue: true };
}
