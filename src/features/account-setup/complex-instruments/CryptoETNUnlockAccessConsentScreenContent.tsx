import { Amplitude } from '@/core/analytics/amplitude';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useAcceptCryptoETNConsent, useGetCryptoETNConsentStatus } from '../cryptoEtnEndpoints';
import type { ComplexInstrumentsTestMetadata } from './complexInstrumentsTestMetadata';
import { closeRun, leaveRun } from './testRun';

/** The last word after the time to think it over. */
export function CryptoETNUnlockAccessConsentScreenContent({ testMetadata }: ScreenProps<{ testMetadata: ComplexInstrumentsTestMetadata }>) {
  const translate = useTranslate();
  const { execute, isLoading } = useAcceptCryptoETNConsent();
  const confirm = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({});
    if (!result.ok) {
      result.error.handle();
      if (isOutcomeUnknown(result.error)) useGetCryptoETNConsentStatus.invalidate({});
      return;
    }
    Amplitude.setUserProperties({ cryptoETNFinalConsentAccepted: true });
    closeRun('passed');
  };
  const decline = () => leaveRun('crypto-etn-unlock-access-consent', testMetadata);
  return (
    <PresentationPage
      ImageComponent={NewPositiveImage}
      title={translate('crypto-etn.end-of-reflection-period.success.title')}
      subtitle={translate('crypto-etn.end-of-reflection-period.success.description')}
      primaryButton={{ text: translate('UIControls.confirm'), loading: isLoading, onPress: () => void confirm() }}
      secondaryButton={{ text: translate('UIControls.decline'), disabled: isLoading, onPress: decline }}
    />
  );
}
