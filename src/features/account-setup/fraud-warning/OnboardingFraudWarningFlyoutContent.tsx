/*
 * Asks the customer to confirm or turn back, and answers through `close`. Confirming first sends
 * the acknowledgement: success closes with `true`, the one answer that lets
 * showOnboardingFraudWarningFlyout go on. On failure the error handles itself and `close` isn't
 * called, so the customer can press again. Going back sends nothing and closes with `false`.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationFlyoutContent } from '@/core/ui/components/PresentationFlyoutContent';
import { WarningYellowImage } from '@/core/ui/images/outcomeImages';
import { useBusy } from '@/core/util/hooks';
import { useAcknowledgeFraudWarning } from '../setupEndpoints';
import type { FraudWarningProps } from './onboardingFraudWarning';

/** Fraudsters have people open accounts for them. */
export function OnboardingFraudWarningFlyoutContent({ close }: FraudWarningProps) {
  const translate = useTranslate();
  const [isBusy, acknowledge] = useBusy(async () => {
    const result = await useAcknowledgeFraudWarning.execute({});
    if (result.ok) close(true);
    else result.error.handle();
  });
  return (
    <PresentationFlyoutContent
      close={close as (answer?: unknown) => void}
      ImageComponent={WarningYellowImage}
      title={translate('account-setup.fraud-warning.title')}
      subtitle={translate('account-setup.fraud-warning.description')}
      primaryButton={{ text: translate('account-setup.fraud-warning.confirm'), loading: isBusy, onPress: () => void acknowledge() }}
      secondaryButton={{ text: translate('UIControls.goBack'), onPress: () => close(false) }}
    />
  );
}
