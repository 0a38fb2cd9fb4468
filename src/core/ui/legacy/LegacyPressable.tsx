/*
 * Wraps React Native's Pressable with a choice of visual feedback and with the app's press
 * actions. The action goes through usePressAction, whose loading state disables the pressable, so
 * a second press can't start meanwhile. The style is computed for each interaction state: the
 * caller's style first, then the feedback from getFeedback on top of it.
 */
import type { ReactNode } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import { runAfterInteractions } from '@/core/layout/interactions';
import { type PressAction, usePressAction } from '../pressAction';
import { useColors } from '../theme';
import { shiftBrightness } from './shiftBrightness';

export type LegacyPressableProps = Pick<PressableProps, 'disabled' | 'hitSlop' | 'pointerEvents' | 'testID' | 'role' | 'aria-label'> & {
  behavior?: 'none' | 'opacity' | 'androidRipple' | 'changeBackground' | 'highlightBackground';
  /**
   * Replaces the ripple that "androidRipple" would set, and works with the other behaviours too.
   */
  androidBackground?: PressableProps['android_ripple'];
  onPress?: PressAction;
  onPressIn?: (event: GestureResponderEvent) => void;
  onPressOut?: (event: GestureResponderEvent) => void;
  /** Else the release is told once no transition is under way. */
  shouldIgnoreWaitingForInteractionsFinishOnPressOut?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function LegacyPressable({
  behavior = 'none',
  androidBackground,
  onPress,
  onPressOut,
  shouldIgnoreWaitingForInteractionsFinishOnPressOut,
  disabled,
  style,
  ...props
}: LegacyPressableProps) {
  const { hover } = useColors();
  const { isLoading, press } = usePressAction(onPress);
  // Flattened because the style may be a nested list; "highlightBackground" needs the one colour
  // that finally applies.
  const { backgroundColor } = StyleSheet.flatten(style) ?? {};

  // Asked only while pressed or hovered, so a false isPressed means hovered.
  const getFeedback = (isPressed: boolean): ViewStyle | undefined => {
    if (behavior === 'opacity') return { opacity: isPressed ? 0.5 : 0.7, backgroundColor: 'transparent' };
    // Without a background given as a string there is nothing to shift, and no feedback is shown.
    if (behavior === 'highlightBackground' && typeof backgroundColor === 'string') {
      return { backgroundColor: shiftBrightness(backgroundColor, 'low') };
    }
    // On Android the ripple itself is the feedback; elsewhere the hover colour as background
    // stands in for it.
    const hasRipple = behavior === 'androidRipple' && Platform.OS === 'android';
    return behavior === 'changeBackground' || (behavior === 'androidRipple' && !hasRipple) ? { backgroundColor: hover } : undefined;
  };
  return (
    <Pressable
      role={onPress && 'button'}
      {...props}
      disabled={disabled || isLoading}
      onPress={onPress && press}
      onPressOut={(event) => {
        if (!onPressOut) return;
        if (shouldIgnoreWaitingForInteractionsFinishOnPressOut) onPressOut(event);
        else runAfterInteractions(() => onPressOut(event));
      }}
      android_ripple={androidBackground ?? (behavior === 'androidRipple' ? { color: hover } : undefined)}
      style={({ pressed, ...state }) => [
        style,
        !disabled && (pressed || ('hovered' in state && state.hovered === true)) && getFeedback(pressed),
      ]}
    />
  );
}
