import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { DocumentImage } from '@/core/ui/images/identityImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { useAcceptIsaCashbackConsent } from '../consentScreens';

export function ExpressConsentScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const { execute, isLoading } = useAcceptIsaCashbackConsent();
  const accept = async () => {
    if (refuseUnreadPress()) return;
    const result = await execute({});
    if (result.ok) navigation?.close();
    else result.error.handle();
  };
  return (
    <PresentationPage
      ImageComponent={DocumentImage}
      title={translate('consents.isa-cashback.title')}
      subtitle={translate('consents.isa-cashback.description')}
      primaryButton={{ text: translate('UIControls.iAgree'), loading: isLoading, onPress: accept }}
      secondaryButton={{ text: translate('UIControls.notNow'), onPress: () => navigation?.close() }}
    />
  );
}
