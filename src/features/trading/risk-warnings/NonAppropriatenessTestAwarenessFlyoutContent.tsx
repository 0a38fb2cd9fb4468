/*
 * Tells the customer about the missing appropriateness test and answers true when they continue,
 * whether or not they tick the box. The tick lives in local state and takes effect in `goOn`:
 * ticking and then closing in another way dismisses nothing.
 */
import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutFooterPortal, FlyoutFooterView } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { useDismissNonAppropriatenessTestAwareness, useGetNonAppropriatenessTestAwarenessStatus } from '../nonAppropriatenessTestEndpoints';

/**
 * A component of its own, because the checkbox takes a component for its right side and the text
 * needs the translation hook.
 */
const CheckBoxDescription = () => (
  <CoreText.DescriptionLight flex={1} alignSelf="center">
    {useTranslate()('non-complex-awareness.dismiss')}
  </CoreText.DescriptionLight>
);

export function NonAppropriatenessTestAwarenessFlyoutContent({ close }: FlyoutContentProps<{}, boolean>) {
  const translate = useTranslate();
  const [isDismissed, setIsDismissed] = useState(false);
  // A refused press ends here, before anything is sent or closed.
  const goOn = () => {
    if (refuseUnreadPress()) return;
    if (isDismissed) {
      // The request isn't awaited, so a slow or failed one doesn't hold the customer up. The
      // stored status is set to `shouldShow: false` by hand at once, without waiting for the
      // service to confirm it.
      void useDismissNonAppropriatenessTestAwareness.execute({});
      useGetNonAppropriatenessTestAwarenessStatus.setData({}, { shouldShow: false });
    }
    close(true);
  };
  return (
    <CoreView padding={20} gap={20}>
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {translate('non-complex-awareness.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center">{translate('non-complex-awareness.description')}</CoreText.ContentLight>
      <FlyoutFooterPortal>
        <HorizontalSeparator />
        <FlyoutFooterView paddingHorizontal={20} paddingTop={20} gap={20}>
          <CoreCheckBox
            state={isDismissed ? 'checked' : 'unchecked'}
            onPress={() => setIsDismissed(!isDismissed)}
            RightContentComponent={CheckBoxDescription}
          />
          <CoreButton.Primary text={translate('UIControls.continue')} onPress={goOn} />
        </FlyoutFooterView>
      </FlyoutFooterPortal>
    </CoreView>
  );
}
