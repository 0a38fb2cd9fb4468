import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';

type Props = {
  PiePreviewComponent: ComponentType;
  description?: string;
  onNextPress: () => void;
  /** Who copies their own pie knows it. */
  isCopyingOwnPie?: boolean;
};

/** What somebody is about to copy, whoever made it, and what is risked with it. */
export function CopyPieFlyoutContent({ PiePreviewComponent, description, onNextPress, isCopyingOwnPie = false }: Props) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const isModal = useFlyoutPresentationStyle() === 'modal';
  return (
    <CoreView gap={20} paddingHorizontal={20} paddingTop={isModal ? 0 : 20} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreView borderWidth={1} borderColor="altBackground" borderRadius={10} padding={15}>
        <PiePreviewComponent />
      </CoreView>
      {!isCopyingOwnPie && description && <CoreText.ContentLight>{description}</CoreText.ContentLight>}
      <CoreButton.Primary text={translate('social.pie.copy.confirm')} onPress={onNextPress} testID="copy-pie-next-button" />
      {!isCopyingOwnPie && (
        <CoreText.FinePrint fontSize={12} color="text2">
          {translate('social.pie.copy.risk-warning.v2')}
        </CoreText.FinePrint>
      )}
    </CoreView>
  );
}
