import Svg, { Circle, Path } from 'react-native-svg';
import { useColors } from '@/core/ui/theme';

/** Somebody of whom only a number is known. */
export function ContactPlaceholderIcon({ size }: { size: number }) {
  const { altIcon } = useColors();
  return (
    <Svg width={size} height={size} viewBox="0 0 200 200">
      <Circle cx={100} cy={81} r={25} fill={altIcon} />
      <Path d="M52 150C52 128 72 116 100 116S148 128 148 150Z" fill={altIcon} />
    </Svg>
  );
}
