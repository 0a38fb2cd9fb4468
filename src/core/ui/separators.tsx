/*
 * Draws hairlines that let touches through and take the colour "stroke" unless given another. Both
 * directions share one component and one thickness; what a caller passes replaces their defaults.
 */
import { StyleSheet } from 'react-native';
import { CoreView, type CoreViewProps } from './CoreView';
import type { Paint } from './palettes';

export const DefaultHorizontalSeparatorHeight = StyleSheet.hairlineWidth;

type SeparatorProps = Omit<CoreViewProps, 'children' | 'backgroundColor' | 'onPress'> & {
  color?: Paint;
  /** Keeps its place, so that nothing moves when it appears. */
  hidden?: boolean;
};

/**
 * `opacity` is set after the other props, so `hidden` wins over a caller's own opacity while the
 * line still takes up its room.
 */
function Separator({ color, hidden, opacity, ...props }: SeparatorProps) {
  return <CoreView pointerEvents="none" {...props} backgroundColor={color ?? 'stroke'} opacity={hidden ? 0 : opacity} />;
}

/** A hairline across its container. */
export const HorizontalSeparator = ({ height = DefaultHorizontalSeparatorHeight, ...props }: SeparatorProps) => (
  <Separator height={height} {...props} />
);

export const VerticalSeparator = (props: SeparatorProps) => (
  <Separator width={DefaultHorizontalSeparatorHeight} alignSelf="stretch" {...props} />
);
