import { useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreCheckBox } from '@/core/ui/CoreCheckBox';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useDismissNonAppropriatenessTestAwareness, useGetNonAppropriatenessTestAwarenessStatus } from '../nonAppropriatenessTestEndpoints';

const CheckBoxDescription = () => (
  <CoreText.DescriptionLight flex={1} alignSelf="center">
    {useTranslate()('non-complex-awareness.dismiss')}
  </CoreText.DescriptionLight>
);

export function NonAppropriatenessTestAwarenessFlyoutContent({ close }: FlyoutContentProps<{}, boolean>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const [isDismissed, setIsDismissed] = useState(false);
  const goOn = () => {
    if (refuseUnreadPress()) return;
    if (isDismissed) {
      void useDismissNonAppropriatenessTestAwareness.execute({});
      useGetNonAppropriatenessTestAwarenessStatus.setData({}, { shouldShow: false });
    }
    close(true);
  };
  return (
    <CoreView padding={20} paddingBottom={getFooterBottomOffset(insets)} gap={20}>
      <CoreText.Heading role="heading" textAlign="center" lineHeight="compact">
        {translate('non-complex-awareness.title')}
      </CoreText.Heading>
      <CoreText.ContentLight textAlign="center">{translate('non-complex-awareness.description')}</CoreText.ContentLight>
      <CoreCheckBox
        state={isDismissed ? 'checked' : 'unchecked'}
        onPress={() => setIsDismissed(!isDismissed)}
        RightContentComponent={CheckBoxDescription}
      />
      <CoreButton.Primary text={translate('UIControls.continue')} onPress={goOn} />
    </CoreView>
  );
}
