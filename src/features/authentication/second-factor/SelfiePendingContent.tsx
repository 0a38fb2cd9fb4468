import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { LoadingImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';

export function SelfiePendingContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={LoadingImage}
      title={translate('identity-verification.pending.title')}
      subtitle={translate('identity-verification.pending.description')}
      primaryButton={{ text: translate('UIControls.OK'), onPress: navigation?.close }}
    />
  );
}
