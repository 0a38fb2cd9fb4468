import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { WarningColorYellowImage } from '@/core/ui/images/outcomeImages';

export function SetCardPinNowFlyoutContent({ close, onContinueWithoutPin }: FlyoutContentProps<{ onContinueWithoutPin: () => void }>) {
  const t = useTranslate();
  return (
    <CoreView alignItems="center" paddingHorizontal={20}>
      <WarningColorYellowImage forceDimensions={{ width: 120, height: 120 }} />
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact" marginTop={10}>
        {t('cards.set-pin-now-flyout.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center" marginTop={20}>
        {t('cards.set-pin-now-flyout.description')}
      </CoreText.ContentLight>
      <FlyoutActions
        primaryButton={{ text: t('cards.details.set-pin-promo.button'), onPress: () => close(), testID: 'set-pin-now-button' }}
        secondaryButton={{
          text: t('cards.set-pin-now-flyout.continue-without-pin'),
          onPress() {
            close();
            onContinueWithoutPin();
          },
          testID: 'continue-without-pin-button',
        }}
      />
    </CoreView>
  );
}
