/*
 * Confirms that the two-factor preference has changed, with a picture, a title and a single button
 * that closes the screen; without a navigation object the button has no handler.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { NewPositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';

export function Change2FAPreferenceSuccessContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={NewPositiveImage}
      title={translate('TFA.preference-change.success.title')}
      primaryButton={{ text: translate('UIControls.done'), onPress: navigation?.close }}
    />
  );
}
