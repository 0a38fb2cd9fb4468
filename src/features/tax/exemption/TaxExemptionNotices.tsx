/*
 * The pages and the flyout around the exemption form that hold text and a button but no input. The
 * intro leads on to the details screen, the success page ends the whole flow, and the other two
 * just close themselves. None of them reads or changes the order.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreText } from '@/core/ui/CoreText';
import { DocumentImage } from '@/core/ui/images/identityImages';
import { PositiveImage } from '@/core/ui/images/outcomeImages';
import { PresentationPage } from '@/core/ui/pages/PresentationPage';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { taxExemptionDetailsScreen } from '../taxExemptionScreens';

/**
 * The source passed along tells the details screen that it was opened from here.
 */
export function TaxExemptionIntroScreenContent() {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={DocumentImage}
      title={translate('tax-exemption.intro.title')}
      subtitle={translate('tax-exemption.intro.description')}
      primaryButton={{
        text: translate('UIControls.next'),
        onPress: taxExemptionDetailsScreen.useOpen({ sourceUI: 'tax-exemption-intro' }),
        testID: 'next-button',
      }}
    />
  );
}

/**
 * Shown once an order has been sent, so closing it shouldn't lead back to the form.
 */
export function TaxExemptionSuccessScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  const close = () => {
    // The modals are closed through the details screen first, then this page through its own
    // navigation, if it was given one.
    taxExemptionDetailsScreen.closeAllModals();
    navigation?.close();
  };
  return (
    <PresentationPage
      ImageComponent={PositiveImage}
      title={translate('tax-exemption.success.title')}
      primaryButton={{ text: translate('UIControls.close'), onPress: close, testID: 'close-button' }}
    />
  );
}

/**
 * Uses the same description as the intro, so a change to that text shows in both. Here the button
 * closes the page instead of going on to the form.
 */
export function TaxExemptionInfoScreenContent({ navigation }: ScreenProps) {
  const translate = useTranslate();
  return (
    <PresentationPage
      ImageComponent={DocumentImage}
      title={translate('tax-exemption.label')}
      subtitle={translate('tax-exemption.intro.description')}
      primaryButton={{ text: translate('UIControls.close'), onPress: () => navigation?.close(), testID: 'close-button' }}
    />
  );
}

/**
 * The button calls close without arguments, so the press event isn't handed to it as a result.
 */
export function TaxExemptionAutoRenewalFlyout({ close }: FlyoutContentProps) {
  const translate = useTranslate();
  return (
    <>
      <CoreText.ContentLight textAlign="center" marginHorizontal={DefaultScrollViewPadding} marginVertical={10}>
        {translate('tax-exemption.auto-renewal.description')}
      </CoreText.ContentLight>
      <FlyoutActions primaryButton={{ text: translate('UIControls.close'), onPress: () => close() }} />
    </>
  );
}
