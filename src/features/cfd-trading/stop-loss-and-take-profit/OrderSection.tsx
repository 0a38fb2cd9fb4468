/*
 * Frames one order of the ticket with separators, a shake animation and a dimmed, press-catching
 * layer while disabled. When the order is switched on, an effect scrolls the section into view, so
 * that the fields that have just appeared can be seen.
 */
import { type ReactNode, type Ref, useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { Shakeable, type ShakeableHandle } from '@/core/ui/animations/Shakeable';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import { type ScrollViewRef, scrollToElementInScrollView } from '@/core/ui/scrollToElementInScrollView';
import { HorizontalSeparator } from '@/core/ui/separators';

export type OrderSectionProps = {
  orderSectionRef?: Ref<ShakeableHandle>;
  parentScrollViewRef?: ScrollViewRef;
  /**
   * Dims the content and lays a pressable layer over it, which passes presses to onDisablePress.
   * That layer is hidden from assistive technology, so callers still have to check this flag in
   * their own handlers.
   */
  disabled?: boolean;
  /** Shows what is missing. */
  onDisablePress?: () => void;
  hasBottomSeparator?: boolean;
};

type Props = OrderSectionProps & {
  /** Its figures are there: nobody should agree to a price that they haven't seen. */
  isOn: boolean;
  children: ReactNode;
};

/** An order within the ticket, beneath a line. */
export function OrderSection({
  orderSectionRef,
  parentScrollViewRef,
  disabled,
  onDisablePress,
  hasBottomSeparator,
  isOn,
  children,
}: Props) {
  const view = useRef<ViewInstance>(null);
  // Starts as false, so a section that is already on when it mounts scrolls too. Afterwards a
  // change of parentScrollViewRef alone doesn't scroll again.
  const wasOn = useRef(false);
  useEffect(() => {
    if (isOn && !wasOn.current) void scrollToElementInScrollView(parentScrollViewRef, view);
    wasOn.current = isOn;
  }, [isOn, parentScrollViewRef]);
  return (
    <Shakeable ref={orderSectionRef} parentScrollViewRef={parentScrollViewRef}>
      <CoreView ref={view} role="group" paddingHorizontal={20}>
        <HorizontalSeparator position="absolute" top={0} left={0} right={0} />
        <CoreView opacity={disabled ? 0.5 : 1}>{children}</CoreView>
        {disabled && (
          <CoreView {...fillParent} aria-hidden tabIndex={-1} noPressFeedback onPress={onDisablePress} testID="disabled-section" />
        )}
        {hasBottomSeparator && <HorizontalSeparator position="absolute" bottom={-1} left={0} right={0} />}
      </CoreView>
    </Shakeable>
  );
}
