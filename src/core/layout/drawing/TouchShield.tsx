import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** Also where motion is reduced. */
const DURATION = 300;

/** In a browser the second click would mark the words around it. */
const unselectable = { userSelect: 'none' } as ViewStyle;

type Props = { style: StyleProp<ViewStyle> };

/** Keeps the second tap of a nervous finger from what has just come into its place: another "Buy", a key of a numpad. */
export function TouchShield({ style }: Props) {
  const [isUp, setIsUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsUp(false), DURATION);
    return () => clearTimeout(timer);
  }, []);
  // Android would leave out a view that draws nothing.
  return isUp && <View style={[style, unselectable]} collapsable={false} testID="touch-shield" />;
}
