import Svg, { Circle, Path } from 'react-native-svg';
import { useColors } from '../theme';

export function CircularYellowWarningIcon({ size = 24 }: { size?: number }) {
  const { warning, black } = useColors();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Circle cx={12} cy={12} r={12} fill={warning} />
      <Path d="M10.25 7.7a1.75 1.75 0 0 1 3.5 0l-.62 5.25a1.13 1.13 0 0 1-2.26 0Z" fill={black} />
      <Circle cx={12} cy={17} r={1.25} fill={black} />
    </Svg>
  );
}
