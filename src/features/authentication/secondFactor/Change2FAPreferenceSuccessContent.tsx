import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';

export function Change2FAPreferenceSuccessContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={{ flexGrow: 1, justifyContent: 'center' }}
      bottomActionsProps={{ primaryButton: { text: translate('UIControls.done'), onPress: navigation?.close } }}
    >
      <PresentationView ImageComponent={NewPositiveImage} title={translate('TFA.preference-change.success.title')} />
    </CoreScrollView>
  );
}
