import type { ReactNode, Ref } from 'react';
import { Shakeable, type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import type { ScrollViewRef } from '@/core/ui/scrollToElementInScrollView';
import { HorizontalSeparator } from '@/core/ui/separators';

export type OrderSectionProps = {
  orderSectionRef?: Ref<ShakeableHandle>;
  parentScrollViewRef?: ScrollViewRef;
  disabled?: boolean;
  /** Shows what is missing. */
  onDisablePress?: () => void;
  hasBottomSeparator?: boolean;
};

/** An order within the ticket, beneath a line. */
export const OrderSection = ({
  orderSectionRef,
  parentScrollViewRef,
  disabled,
  onDisablePress,
  hasBottomSeparator,
  children,
}: OrderSectionProps & { children: ReactNode }) => (
  <Shakeable ref={orderSectionRef} parentScrollViewRef={parentScrollViewRef}>
    <CoreView paddingHorizontal={20}>
      <HorizontalSeparator position="absolute" top={0} left={0} right={0} />
      <CoreView opacity={disabled ? 0.5 : 1}>{children}</CoreView>
      {disabled && (
        <CoreView {...fillParent} aria-hidden tabIndex={-1} noPressFeedback onPress={onDisablePress} testID="disabled-section" />
      )}
      {hasBottomSeparator && <HorizontalSeparator position="absolute" bottom={-1} left={0} right={0} />}
    </CoreView>
  </Shakeable>
);
