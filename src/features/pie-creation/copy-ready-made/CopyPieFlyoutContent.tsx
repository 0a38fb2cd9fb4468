/*
 * Lays out the flyout shared by the copying of ready-made and community pies: a framed preview, an
 * explanation, the risk warning and the button. For a customer's own pie both the explanation and
 * the warning are left out.
 */
import type { ComponentType } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

type Props = {
  /**
   * A component and not an element, so callers have to keep its identity stable between renders.
   */
  PiePreviewComponent: ComponentType;
  description?: string;
  /**
   * The flyout isn't closed here; the callback has to do that.
   */
  onNextPress: () => void;
  /** Who copies their own pie knows it. */
  isCopyingOwnPie?: boolean;
};

/** What somebody is about to copy, whoever made it, and what is risked with it. */
export function CopyPieFlyoutContent({ PiePreviewComponent, description, onNextPress, isCopyingOwnPie = false }: Props) {
  const translate = useTranslate();
  const isModal = useFlyoutPresentationStyle() === 'modal';
  return (
    <CoreView gap={20} paddingHorizontal={20} paddingTop={isModal ? 0 : 20}>
      <CoreView borderWidth={1} borderColor="altBackground" borderRadius={10} padding={15}>
        <PiePreviewComponent />
      </CoreView>
      {!isCopyingOwnPie && description && <CoreText.ContentLight>{description}</CoreText.ContentLight>}
      <FlyoutActions
        primaryButton={{ text: translate('social.pie.copy.confirm'), onPress: onNextPress, testID: 'copy-pie-next-button' }}
        finePrint={isCopyingOwnPie ? undefined : translate('social.pie.copy.risk-warning.v2')}
      />
    </CoreView>
  );
}
