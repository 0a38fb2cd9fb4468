import type { ReactNode } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import type { PressAction } from '@/core/ui/pressAction';

type LayoutProps = { children: ReactNode; footerFinePrint?: string; onClosePress: () => void };

/** Figures of the open ticket, and what there is to say about them. */
export function CfdOrderInfoFlyoutContentLayout({ children, footerFinePrint, onClosePress }: LayoutProps) {
  const translate = useTranslate();
  return (
    <CoreView paddingHorizontal={20} paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      {children}
      {footerFinePrint && (
        <CoreText.FinePrint textAlign="center" color="text2" marginTop={16}>
          {footerFinePrint}
        </CoreText.FinePrint>
      )}
      <CoreButton.Primary
        text={translate('UIControls.close')}
        marginTop={20}
        onPress={onClosePress}
        testID="cfd-order-info-flyout-close-button"
      />
    </CoreView>
  );
}

type ItemProps = { keyText: string; valueText: string | undefined; onKeyAreaPress?: PressAction; testID?: string };

export const CfdOrderInfoFlyoutItem = ({ valueText = '–', ...props }: ItemProps) => (
  <KeyValueItem.HorizontalV2
    {...props}
    variant="compact"
    widthPriority="value"
    keyUnderline={!!props.onKeyAreaPress}
    valueText={valueText}
  />
);
