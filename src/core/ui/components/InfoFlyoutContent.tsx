import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import type { InfoFlyoutProps } from './infoFlyout';

export function InfoFlyoutContent({
  text,
  textAlign,
  linkMatchRaw,
  linkStripSchema,
  linkShortening,
  onLinkPress,
}: Omit<InfoFlyoutProps, 'title'>) {
  const isAnchored = useFlyoutPresentationStyle() === 'anchored';
  const insets = useContainerSafeAreaInsets();
  return (
    <CoreView paddingHorizontal={20} paddingTop={isAnchored ? 20 : 0} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreText.ContentLight
        textAlign={textAlign}
        linkMatchRaw={linkMatchRaw}
        linkStripSchema={linkStripSchema}
        linkShortening={linkShortening}
        onLinkPress={onLinkPress}
        testID="info-flyout-text"
      >
        {text}
      </CoreText.ContentLight>
    </CoreView>
  );
}
