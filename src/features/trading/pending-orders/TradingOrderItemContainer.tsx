import type { ReactNode } from 'react';
import { Platform } from 'react-native';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { PressableCard } from '@/core/ui/PressableCard';
import { HorizontalSeparator } from '@/core/ui/separators';

/** What a row of an order or position takes from its list. */
export type TradingOrderItemProps = Pick<CoreViewProps, 'marginHorizontal' | 'marginBottom' | 'testID'> & {
  /** A frame around all rows of an instrument. */
  hasBorder: boolean;
  isFirstItem?: boolean;
  isLastItem?: boolean;
  hasBottomSeparator?: boolean;
  sourceUI: string;
};

type Props = Omit<TradingOrderItemProps, 'sourceUI'> & {
  /** Shown before anything is ended. */
  confirmButtonText?: string;
  asksToConfirm?: boolean;
  terminateOrder?: () => void;
  isTerminating?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
  bottomSeparatorMarginLeft?: number;
  children: ReactNode;
};

const RADIUS = 20;
/** A browser would move the focus to the row's title, which ends the hold of a mouse before it is a long one. */
const keepsFocus = Platform.OS === 'web' ? { onMouseDown: (event: Event) => event.preventDefault() } : undefined;

/** The frame of every order and position in a list. A `PressableCardTitle` among its children names the press. */
export function TradingOrderItemContainer({
  hasBorder,
  isFirstItem,
  isLastItem,
  hasBottomSeparator = hasBorder && !isLastItem,
  confirmButtonText,
  asksToConfirm = false,
  terminateOrder,
  isTerminating,
  onPress,
  onLongPress,
  bottomSeparatorMarginLeft = 15,
  children,
  ...props
}: Props) {
  const top = hasBorder && isFirstItem ? RADIUS : 0;
  const bottom = hasBorder && isLastItem ? RADIUS : 0;
  return (
    <CoreView
      {...props}
      {...(onLongPress && keepsFocus)}
      backgroundColor="mainBackground"
      borderColor="stroke"
      borderLeftWidth={hasBorder ? 1 : 0}
      borderRightWidth={hasBorder ? 1 : 0}
      borderTopWidth={top ? 1 : 0}
      borderBottomWidth={bottom ? 1 : 0}
      borderTopLeftRadius={top}
      borderTopRightRadius={top}
      borderBottomLeftRadius={bottom}
      borderBottomRightRadius={bottom}
      overflow="hidden"
    >
      <PressableCard
        minHeight={68}
        paddingVertical={10}
        flexDirection="row"
        alignItems="center"
        hoverPressBaseColor="hover"
        onPress={onPress}
        onLongPress={onLongPress}
      >
        {children}
      </PressableCard>
      {terminateOrder && (
        <CoreAnimations.Collapsible collapsed={!asksToConfirm && !isTerminating} comesIntoSight={asksToConfirm}>
          <CoreButton.SecondarySmall
            // It has just come, and no second tap on the row may end the order.
            key={String(asksToConfirm)}
            marginHorizontal={15}
            marginBottom={12}
            text={confirmButtonText}
            loading={isTerminating}
            onPress={terminateOrder}
            testID="confirm-order-button"
          />
        </CoreAnimations.Collapsible>
      )}
      {hasBottomSeparator && <HorizontalSeparator position="absolute" bottom={0} left={bottomSeparatorMarginLeft} right={0} />}
    </CoreView>
  );
}
