import Svg, { Circle, Path } from 'react-native-svg';
import { useColors } from '../theme';

const WarningIcon = ({ size = 24, color, markColor }: { size?: number; color: string; markColor: string }) => (
  // In browsers a long text beside it would squeeze it.
  <Svg width={size} height={size} viewBox="0 0 24 24" style={{ flexShrink: 0 }}>
    <Circle cx={12} cy={12} r={12} fill={color} />
    <Path d="M10.25 7.7a1.75 1.75 0 0 1 3.5 0l-.62 5.25a1.13 1.13 0 0 1-2.26 0Z" fill={markColor} />
    <Circle cx={12} cy={17} r={1.25} fill={markColor} />
  </Svg>
);

export function CircularYellowWarningIcon({ size }: { size?: number }) {
  const { warning, mainBackground } = useColors();
  return <WarningIcon size={size} color={warning} markColor={mainBackground} />;
}

export function CircularRedWarningIcon({ size }: { size?: number }) {
  const { negative, white } = useColors();
  return <WarningIcon size={size} color={negative} markColor={white} />;
}
