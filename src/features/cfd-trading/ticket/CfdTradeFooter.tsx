import type { ReactNode } from 'react';
import { useContainerDimensions } from '@/core/layout/container';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { Portal } from '@/core/ui/Portal';
import { ScrollMask } from '@/core/ui/ScrollMask';
import { useIsKeyboardOpen } from '@/core/ui/useIsKeyboardOpen';
import { MarginWarning } from '../MarginWarning';
import { CfdIndicativeClosingCostsText, CfdOrderDetailsText } from '../order-details/CfdOrderInfoText';
import { CfdTradeFacts } from '../order-details/CfdTradeFacts';
import { useMarginLevelOfOrder } from '../quantity/useMarginLevelOfOrder';

type Props = {
  footerPortalName: string;
  /** Above the costs. */
  children?: ReactNode;
  /** Not where nothing is bought or sold. */
  showsCosts?: boolean;
  /** Why the button does nothing yet. */
  missing?: string;
  buttonText: string;
  isFaded: boolean;
  isDisabled?: boolean;
  isLoading: boolean;
  onPress: () => void;
  /** Beneath the button. */
  secondary?: ReactNode;
};

/** No receipt follows: what the order comes to stands right above its button. */
export function CfdTradeFooter({ footerPortalName, children, showsCosts = true, missing, secondary, ...button }: Props) {
  // A phone on its side has no height to spare.
  const isLow = useContainerDimensions().height < 500;
  const isTyping = useIsKeyboardOpen();
  // Small phones have room for the field or for the button, which comes back with all that the order costs.
  const leastHeight = useHeightWithText(750, 300);
  const isHidden = useWindowDimensions().height < leastHeight && !isLow && isTyping;
  const level = useMarginLevelOfOrder();
  const column = isLow ? { flexGrow: 1, flexBasis: 0 } : {};
  return (
    <Portal name={footerPortalName}>
      <ScrollMask paddingHorizontal={20}>
        <CoreView display={isHidden ? 'none' : 'flex'} {...(isLow && { flexDirection: 'row', alignItems: 'flex-end', gap: 20 })}>
          <CoreView {...column}>
            {children}
            {showsCosts && !isTyping && (
              <>
                <CfdTradeFacts />
                <CoreView flexDirection="row" flexWrap="wrap" justifyContent="space-between" columnGap={12} rowGap={4} paddingTop={10}>
                  <CfdIndicativeClosingCostsText />
                  <CfdOrderDetailsText />
                </CoreView>
              </>
            )}
          </CoreView>
          <CoreView {...column}>
            {showsCosts && <MarginWarning level={level} marginTop={10} />}
            {missing && (
              <CoreText.FinePrint textAlign="center" color="text2" lineHeight="compact" marginTop={10} aria-live="polite">
                {missing}
              </CoreText.FinePrint>
            )}
            <CoreButton.Primary
              text={button.buttonText}
              marginTop={12}
              faded={button.isFaded}
              disabled={button.isDisabled}
              loading={button.isLoading}
              onPress={button.onPress}
              testID={button.isFaded ? 'button-place-order-disabled' : 'button-place-order'}
            />
            {secondary}
          </CoreView>
        </CoreView>
      </ScrollMask>
    </Portal>
  );
}
