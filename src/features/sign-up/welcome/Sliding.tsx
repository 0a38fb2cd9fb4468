/*
 * Moves and fades one element of the welcome screen as slide runs from 0 to 1. The element's name
 * picks a path, whose ranges turn slide into an opacity and into a share of distance; outside a
 * range the end value holds.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { Extrapolation, type SharedValue, interpolate, useAnimatedStyle } from 'react-native-reanimated';

type Range = readonly [from: number, to: number];
type Path = { opacity: { at: Range; values: Range }; shift: { at: Range; values: Range } };

const leave = (at: Range): Path => ({ opacity: { at: [0, 0.6], values: [1, 0] }, shift: { at, values: [0, -1] } });
/**
 * The row moves from start on but stays invisible until 0.8. For the email, which starts at 0.2,
 * slide 0.5 leaves 0.625 of the way: 243.75 of 390.
 */
const enter = (start: number): Path => ({ opacity: { at: [0.8, 1], values: [0, 1] }, shift: { at: [start, 1], values: [1, 0] } });

/** From the first buttons (0) to the form (1): they leave to the left, and its rows follow one after the other. */
const paths = {
  createAccountButton: leave([0, 1]),
  logInEntry: leave([0, 0.7]),
  email: enter(0.2),
  password: enter(0.4),
  logInButton: enter(0.6),
  formFooter: enter(0.8),
};

export const SlideDuration = 850;

export type SlideProps = {
  slide: SharedValue<number>;
  /** How far things go. */
  distance: number;
};

export function Sliding({
  element,
  slide,
  distance,
  style,
  children,
}: SlideProps & { element: keyof typeof paths; style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const { opacity, shift } = paths[element];
  const sliding = useAnimatedStyle(() => ({
    opacity: interpolate(slide.value, opacity.at, opacity.values, Extrapolation.CLAMP),
    transform: [{ translateX: distance * interpolate(slide.value, shift.at, shift.values, Extrapolation.CLAMP) }],
  }));
  return <Animated.View style={[style, sliding]}>{children}</Animated.View>;
}
