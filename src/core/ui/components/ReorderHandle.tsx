import { type ReactNode, useEffect, useRef } from 'react';
import { Platform, type ViewInstance } from 'react-native';
import { GestureDetector, GestureStateManager, useManualGesture } from 'react-native-gesture-handler';
import Animated, { type SharedValue, useSharedValue } from 'react-native-reanimated';
import Sortable, { useDragContext, useItemContext } from 'react-native-sortables';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '../CoreView';
import { Icon } from '../Icon';
import { touchAction } from '../touchAction';

// For the rows of a `Sortable.Grid` with `customHandle` and `dragActivationDelay={0}`.

type HandleProps = {
  /** What is moved, for who doesn't see it. */
  name: string;
  /** By so many places: the arrow keys and a screen reader's actions move one at a time. */
  onMove: (places: -1 | 1) => void;
  testID?: string;
};

/** The row follows the finger at once. */
export function ReorderHandle({ name, onMove, testID }: HandleProps) {
  const translate = useTranslate();
  const keyboard = Platform.OS === 'web' && {
    tabIndex: 0 as const,
    // Or a page of nothing but buttons would take them to lead from one to the next.
    'aria-keyshortcuts': 'ArrowUp ArrowDown',
    onKeyDown(event: unknown) {
      const { key, preventDefault } = event as KeyboardEvent;
      if (key !== 'ArrowUp' && key !== 'ArrowDown') return;
      preventDefault.call(event);
      onMove(key === 'ArrowUp' ? -1 : 1);
    },
  };
  return (
    <Sortable.Handle>
      <CoreView
        width={44}
        height={44}
        alignItems="center"
        justifyContent="center"
        role="button"
        aria-label={translate('UIControls.move', { name })}
        accessibilityHint={translate('UIControls.move.hint')}
        accessibilityActions={[
          { name: 'increment', label: translate('UIControls.move.down') },
          { name: 'decrement', label: translate('UIControls.move.up') },
        ]}
        onAccessibilityAction={({ nativeEvent }) => onMove(nativeEvent.actionName === 'increment' ? 1 : -1)}
        testID={testID}
        {...keyboard}
      >
        <Icon name="rearrange" size={22} color="altIcon" />
      </CoreView>
    </Sortable.Handle>
  );
}

const HOLD = 300;
/** As far as a fingertip moves by itself while it holds. */
const SLOP = 10;

/** The row follows a finger that has stayed on it for a moment; one that moves at once scrolls. */
export function DragOnHold({ children }: { children: ReactNode }) {
  const { itemKey, activationAnimationProgress } = useItemContext();
  const { handleTouchStart, handleTouchesMove, handleDragEnd } = useDragContext();
  const progress = activationAnimationProgress as SharedValue<number>;
  const start = useSharedValue({ time: 0, y: 0 });
  const isDragging = useSharedValue(false);
  const ignore = () => {
    'worklet';
  };
  const end = () => {
    'worklet';
    if (isDragging.value) handleDragEnd(itemKey, progress);
    isDragging.value = false;
  };
  const gesture = useManualGesture({
    [touchAction]: 'pan-y',
    onTouchesDown({ allTouches }) {
      start.value = { time: Date.now(), y: allTouches[0]?.absoluteY ?? 0 };
    },
    onTouchesMove(event) {
      if (isDragging.value) return handleTouchesMove(event, ignore);
      if (Date.now() - start.value.time < HOLD) {
        const distance = Math.abs((event.allTouches[0]?.absoluteY ?? start.value.y) - start.value.y);
        if (distance > SLOP) GestureStateManager.fail(event.handlerTag);
        return;
      }
      isDragging.value = true;
      GestureStateManager.activate(event.handlerTag);
      handleTouchStart(event, itemKey, progress, ignore, ignore);
    },
    onTouchesUp({ handlerTag }) {
      end();
      GestureStateManager.deactivate(handlerTag);
    },
    onTouchesCancel: end,
  });
  const row = useRef<ViewInstance>(null);
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = row.current as unknown as HTMLElement;
    // Else a browser that can scroll takes the finger away from the row.
    const hold = (event: TouchEvent) => isDragging.value && event.preventDefault();
    element.addEventListener('touchmove', hold, { passive: false });
    return () => element.removeEventListener('touchmove', hold);
  }, [isDragging]);
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View ref={row} style={{ flex: 1 }}>
        {children}
      </Animated.View>
    </GestureDetector>
  );
}
