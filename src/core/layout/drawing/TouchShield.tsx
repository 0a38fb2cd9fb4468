import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewInstance, type ViewStyle } from 'react-native';
import { REACH, getLastTouch, isSamePlace } from '@/core/util/hastyPresses';
import { listenToTouches } from '../touches';

/** Also where motion is reduced. */
const DURATION = 300;

/** In a browser the second click would mark the words around it. */
const unselectable = { userSelect: 'none' } as ViewStyle;

const styles = StyleSheet.create({ place: { position: 'absolute', width: 2 * REACH, height: 2 * REACH } });

type Props = { style: StyleProp<ViewStyle> };

/**
 * Keeps the second tap of a nervous finger from what has just come into its place: a field, what closes a sheet. A finger that has moved on
 * already types.
 */
export function TouchShield({ style }: Props) {
  const [isUp, setIsUp] = useState(true);
  // What brought it. By the time that it is measured, the finger may type already.
  const [touch] = useState(getLastTouch);
  const [origin, setOrigin] = useState({ x: 0, y: 0 });
  const ref = useRef<ViewInstance>(null);
  useLayoutEffect(() => ref.current?.measureInWindow((x, y) => (x || y) && setOrigin({ x, y })), []);
  useEffect(() => {
    const end = () => setIsUp(false);
    const timer = setTimeout(end, DURATION);
    const stop = listenToTouches((next) => isSamePlace(touch, next) || end());
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [touch]);
  // Android would leave out a view that draws nothing.
  return (
    isUp && (
      <View ref={ref} style={style} pointerEvents="box-none" collapsable={false} testID="touch-shield">
        {touch && (
          <View
            style={[styles.place, { left: touch.x - origin.x - REACH, top: touch.y - origin.y - REACH }, unselectable]}
            collapsable={false}
          />
        )}
      </View>
    )
  );
}
