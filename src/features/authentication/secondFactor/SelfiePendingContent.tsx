import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { LoadingImage } from '@/core/ui/images/outcomeImages';

export function SelfiePendingContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.OK'), onPress: navigation?.close } }}
    >
      <PresentationView
        ImageComponent={LoadingImage}
        title={translate('identity-verification.pending.title')}
        subtitle={translate('identity-verification.pending.description')}
      />
    </CoreScrollView>
  );
}
