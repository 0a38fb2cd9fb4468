import { type ComponentProps, type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { useEventCallback, useOnce } from '@/core/util/hooks';
import { CoreView, type CoreViewProps, fillParent } from '../CoreView';
import { DefaultFadeDuration, appear } from './FadeIn';
import { getMotionDuration } from './motion';
import { unreachable } from './unreachable';

type Handed = { [name: `f_${string}` | `t_${string}`]: unknown };

export type FadeInOutProps = Omit<CoreViewProps, 'children' | 'onPress'> &
  Handed & {
    condition: boolean;
    /** Shown while the condition holds, and mounted also while it doesn't. */
    children?: ReactNode;
    /** Browsers draw no page that can't be seen: one that has to be drawn before it is shown is merely transparent. */
    drawsAhead?: boolean;
    // oxlint-disable-next-line typescript/no-explicit-any -- takes what the properties with a prefix hold
    TrueComponent?: ComponentType<any>;
    // oxlint-disable-next-line typescript/no-explicit-any -- as above
    FalseComponent?: ComponentType<any>;
    /** How long the children take to come; what they replace goes meanwhile. */
    fadeInDuration?: number;
    fadeOutDuration?: number;
    onFadeDidComplete?: (condition: boolean) => void;
    trueComponentContainerStyle?: StyleProp<ViewStyle>;
    trueComponentAlignItems?: ViewStyle['alignItems'];
    trueComponentJustifyContent?: ViewStyle['justifyContent'];
    falseComponentContainerStyle?: StyleProp<ViewStyle>;
    falseComponentAlignItems?: ViewStyle['alignItems'];
    falseComponentJustifyContent?: ViewStyle['justifyContent'];
  };

/** Sorts out the properties for the two components: "f_" and "t_" before the name say whose it is. */
function splitHandedProperties(props: object) {
  const handed = { f: {} as Record<string, unknown>, t: {} as Record<string, unknown> };
  const rest: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    if (name.startsWith('f_')) handed.f[name.slice(2)] = value;
    else if (name.startsWith('t_')) handed.t[name.slice(2)] = value;
    else rest[name] = value;
  }
  return { forTrue: handed.t, forFalse: handed.f, rest };
}

export function FadeInOut({
  condition,
  children,
  drawsAhead = false,
  TrueComponent,
  FalseComponent,
  fadeInDuration = DefaultFadeDuration,
  fadeOutDuration = DefaultFadeDuration,
  onFadeDidComplete,
  trueComponentContainerStyle,
  trueComponentAlignItems,
  trueComponentJustifyContent,
  falseComponentContainerStyle,
  falseComponentAlignItems,
  falseComponentJustifyContent,
  ...props
}: FadeInOutProps) {
  const duration = getMotionDuration(condition ? fadeInDuration : fadeOutDuration);
  const [settled, setSettled] = useState(condition);
  const isFading = settled !== condition;

  const settle = useEventCallback(() => {
    setSettled(condition);
    onFadeDidComplete?.(condition);
  });
  useEffect(() => {
    if (!isFading) return;
    const timer = setTimeout(settle, duration);
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- a new duration counts from the next change
  }, [isFading, settle]);

  const { forTrue, forFalse, rest } = splitHandedProperties(props);
  const transition = { transitionProperty: 'opacity', transitionDuration: duration } as const;
  return (
    <CoreView {...rest}>
      <Animated.View
        aria-hidden={!condition}
        // With "auto" a browser lets presses through that the page around it takes no more.
        pointerEvents={condition ? undefined : 'none'}
        style={[
          { alignItems: trueComponentAlignItems, justifyContent: trueComponentJustifyContent },
          trueComponentContainerStyle,
          condition ? styles.shown : styles.over,
          !condition && !isFading && !drawsAhead && unreachable,
          { opacity: condition ? 1 : 0 },
          transition,
        ]}
      >
        {TrueComponent ? <TrueComponent {...forTrue} /> : children}
      </Animated.View>
      {FalseComponent && (!condition || isFading) && (
        <Replacement
          appears={isFading}
          duration={getMotionDuration(fadeOutDuration)}
          aria-hidden={condition}
          pointerEvents={condition ? 'none' : undefined}
          style={[
            { alignItems: falseComponentAlignItems, justifyContent: falseComponentJustifyContent },
            falseComponentContainerStyle,
            condition ? styles.over : styles.shown,
            { opacity: condition ? 0 : 1 },
            transition,
          ]}
        >
          <FalseComponent {...forFalse} />
        </Replacement>
      )}
    </CoreView>
  );
}

/** Fades in only when it takes the place of something. */
function Replacement({
  appears,
  duration,
  style,
  ...props
}: ComponentProps<typeof Animated.View> & { appears: boolean; duration: number }) {
  const entering = useOnce(appears && { animationName: appear, animationDuration: duration });
  return <Animated.View {...props} style={[style, entering]} />;
}

const styles = StyleSheet.create({
  shown: { flexGrow: 1, flexShrink: 1 },
  over: fillParent,
});
