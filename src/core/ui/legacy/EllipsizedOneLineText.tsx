import { type StyleProp, View, type ViewStyle } from 'react-native';
import { LegacyText, type LegacyTextProps } from './LegacyText';

/** Gives way to what stands beside it. */
export const EllipsizedOneLineText = ({ containerStyle, style, ...props }: LegacyTextProps & { containerStyle?: StyleProp<ViewStyle> }) => (
  <View style={[containerStyle, { flexDirection: 'row', overflow: 'hidden', alignItems: 'stretch', flexShrink: 1 }]}>
    <LegacyText {...props} numberOfLines={1} style={[style, { flexShrink: 1 }]} />
  </View>
);
