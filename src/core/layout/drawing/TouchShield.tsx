import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** Also where motion is reduced. */
const DURATION = 300;

type Props = { style: StyleProp<ViewStyle> };

/** Takes every touch. Android would leave out a view that draws nothing. */
export const TouchBlocker = ({ style }: Props) => <View style={style} collapsable={false} testID="touch-shield" />;

/** Keeps the second tap of a nervous finger from what has just come into its place: another "Buy", a key of a numpad. */
export function TouchShield({ style }: Props) {
  const [isUp, setIsUp] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setIsUp(false), DURATION);
    return () => clearTimeout(timer);
  }, []);
  return isUp && <TouchBlocker style={style} />;
}
