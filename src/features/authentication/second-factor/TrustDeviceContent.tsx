import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { MobileVerifiedMsImage } from '@/core/ui/images/identityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { SECOND_FACTOR_SETTINGS, type TrustDeviceParams, useTrustThisDevice } from '../trustedDeviceScreens';

const Picture = () => <MobileVerifiedMsImage forceDimensions={{ width: 180, height: 180 }} />;

export function TrustDeviceContent({ deviceId, sourceAction, navigation }: ScreenProps<TrustDeviceParams>) {
  const translate = useTranslate();
  const trust = useTrustThisDevice(deviceId, { sourceAction });
  // Who wants codes isn't asked whether to do without.
  const isFirstStep = sourceAction === SECOND_FACTOR_SETTINGS;
  return (
    <PresentationPage
      ImageComponent={Picture}
      title={translate(isFirstStep ? 'TFA.trustedDevice.first.title' : 'TFA.trustedDevice.offer.title')}
      subtitle={translate(isFirstStep ? 'TFA.trustedDevice.first.description' : 'TFA.trustedDevice.offer.description')}
      primaryButton={{ text: translate('TFA.trustedDevice.offer.trust'), loading: trust.isLoading, onPress: trust.open }}
      secondaryButton={{ text: translate('TFA.trustedDevice.offer.decline'), onPress: navigation?.close }}
    />
  );
}
