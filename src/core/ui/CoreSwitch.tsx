/*
 * Draws a switch whose thumb slides and whose colours change with `active`. It keeps no state of
 * its own: a press only calls `onPress`, and the thumb moves once the caller passes the new value.
 * All measures follow from one entry of `sizes`, and the movement is a style transition, so a
 * change of `active` is enough to start it.
 */
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { getMotionDuration } from './animations/motion';
import { CoreView, type CoreViewProps } from './CoreView';
import type { PressAction } from './pressAction';
import { useColors } from './theme';

/**
 * `inset` is the gap between thumb and track on each side.
 */
const sizes = {
  default: { width: 51, height: 31, inset: 2 },
  small: { width: 38, height: 24, inset: 2 },
};

export type CoreSwitchProps = Omit<CoreViewProps, 'children' | 'onPress' | 'width' | 'height'> & {
  active: boolean;
  size?: keyof typeof sizes;
  /** The caller flips `active`. Without it the switch only shows the state of what surrounds it. */
  onPress?: PressAction;
  /** The track when on. */
  tintColor?: string;
  /** The thumb when on. */
  thumbActiveColor?: string;
};

/**
 * Without `onPress` it is hidden from screen readers, so what surrounds it must tell the state.
 * `props` come after the role and the state and can replace them, but not the size.
 */
export function CoreSwitch({ active, size = 'default', onPress, tintColor, thumbActiveColor, style, ...props }: CoreSwitchProps) {
  const { brand, strongStroke, white } = useColors();
  const { width, height, inset } = sizes[size];
  // The default thumb is 31 - 2 * 2 = 27 wide. It travels `width - height` = 20, which leaves 51 -
  // 2 - 20 - 27 = 2 on the right, the same gap as on the left.
  const side = height - 2 * inset;
  const duration = getMotionDuration(180);
  return (
    <CoreView
      {...(onPress ? { role: 'switch', 'aria-checked': active, onPress, noPressFeedback: true } : { 'aria-hidden': true })}
      {...props}
      width={width}
      height={height}
      style={style}
    >
      <Animated.View
        style={[
          styles.track,
          { borderRadius: height / 2, padding: inset, backgroundColor: active ? (tintColor ?? brand) : strongStroke },
          { transitionProperty: 'backgroundColor', transitionDuration: duration },
        ]}
      >
        <Animated.View
          style={[
            styles.thumb,
            { width: side, height: side, borderRadius: side / 2, backgroundColor: active ? (thumbActiveColor ?? white) : white },
            { transform: [{ translateX: active ? width - height : 0 }] },
            { transitionProperty: ['transform', 'backgroundColor'], transitionDuration: duration, transitionTimingFunction: 'ease-out' },
          ]}
        />
      </Animated.View>
    </CoreView>
  );
}

const styles = StyleSheet.create({
  track: { flex: 1 },
  thumb: { boxShadow: '0px 1px 3px rgba(0, 0, 0, 0.22)' },
});
