import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreText } from '@/core/ui/CoreText';
import { PositiveImage, WarningColorBlueImage } from '@/core/ui/images/outcomeImages';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

const centred = { flexGrow: 1, justifyContent: 'center', alignItems: 'center', paddingHorizontal: DefaultScrollViewPadding } as const;

export function SetPinSuccessScreenContent({ navigation }: ScreenProps) {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={centred}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.done'), onPress: () => navigation?.close(), testID: 'pin-done' } }}
    >
      <PositiveImage />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={20}>
        {t('cards.set-pin-successfully.title')}
      </CoreText.Heading>
    </CoreScrollView>
  );
}

export function ChangePinSuccessScreenContent({ navigation }: ScreenProps) {
  const t = useTranslate();
  return (
    <CoreScrollView
      contentContainerStyle={centred}
      bottomActionsProps={{ primaryButton: { text: t('UIControls.gotIt'), onPress: () => navigation?.goBack(), testID: 'pin-done' } }}
    >
      <WarningColorBlueImage />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginVertical={10}>
        {t('cards.change-pin-success.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center">{t('cards.change-pin-success.subtitle')}</CoreText.ContentLight>
    </CoreScrollView>
  );
}
