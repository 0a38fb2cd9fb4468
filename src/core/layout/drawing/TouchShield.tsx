import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { REACH, getLastTouch } from '@/core/util/hastyPresses';

/** Also where motion is reduced. */
const DURATION = 300;

/** In a browser the second click would mark the words around it. */
const unselectable = { userSelect: 'none' } as ViewStyle;

type Props = { style: StyleProp<ViewStyle> };

/**
 * Keeps the second tap of a nervous finger from what has just come into its place: a field, what closes a sheet. A finger that has moved on
 * already types.
 */
export function TouchShield({ style }: Props) {
  const [isUp, setIsUp] = useState(true);
  const [place, setPlace] = useState<ViewStyle>(StyleSheet.absoluteFill);
  const ref = useRef<ViewInstance>(null);
  useEffect(() => {
    const touch = getLastTouch();
    ref.current?.measureInWindow((x, y) =>
      setPlace(
        touch ? { position: 'absolute', left: touch.x - x - REACH, top: touch.y - y - REACH, width: 2 * REACH, height: 2 * REACH } : {},
      ),
    );
    const timer = setTimeout(() => setIsUp(false), DURATION);
    return () => clearTimeout(timer);
  }, []);
  // Android would leave out a view that draws nothing.
  return (
    isUp && (
      <View ref={ref} style={style} pointerEvents="box-none" collapsable={false} testID="touch-shield">
        <View style={[place, unselectable]} collapsable={false} />
      </View>
    )
  );
}
