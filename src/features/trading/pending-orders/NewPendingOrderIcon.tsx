import Svg, { Circle, Path } from 'react-native-svg';
import type { ColorName } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';

type Props = { size?: number; mainColorName: ColorName; circleColorName: ColorName; plusColorName: ColorName };

/** A clock, open where the badge with the plus sits. */
export function NewPendingOrderIcon({ size = 28, mainColorName, circleColorName, plusColorName }: Props) {
  const colors = useColors();
  const main = colors[mainColorName];
  return (
    <Svg width={size} height={size} viewBox="0 0 28 28" fill="none">
      <Path d="M2.6 15.2A11.45 11.45 0 1 1 12.8 25.4" stroke={main} strokeWidth={1.1} />
      <Path d="M14 7v7h6" stroke={main} strokeWidth={1} />
      <Circle cx={6.5} cy={21.5} r={6.5} fill={colors[circleColorName]} />
      <Path d="M6.5 18v7M3 21.5h7" stroke={colors[plusColorName]} strokeWidth={1} />
    </Svg>
  );
}
