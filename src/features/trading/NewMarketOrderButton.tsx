import Svg, { Circle, Path } from 'react-native-svg';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import type { ColorName } from '@/core/ui/palettes';
import { useColors } from '@/core/ui/theme';

type Props = Pick<CoreViewProps, 'borderRadius' | 'onPress' | 'aria-label' | 'testID'> & {
  size: number;
  containerSize: number;
  backgroundColorName: ColorName;
  mainColor: ColorName;
  circleColor: ColorName;
  plusColor: ColorName;
};

/** Two arrows, open where the badge with the plus sits. */
export function NewMarketOrderButton({ size, containerSize, backgroundColorName, mainColor, circleColor, plusColor, ...props }: Props) {
  const colors = useColors();
  const line = { stroke: colors[mainColor], strokeWidth: 1.4, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  return (
    <CoreView
      role="button"
      {...props}
      width={containerSize}
      height={containerSize}
      backgroundColor={backgroundColorName}
      alignItems="center"
      justifyContent="center"
    >
      <Svg aria-hidden width={size} height={size} viewBox="0 0 28 28" fill="none">
        <Path d="M10 12V4M6.5 7.5 10 4l3.5 3.5M19 5v18M15.5 19.5 19 23l3.5-3.5" {...line} />
        <Circle cx={6.5} cy={21.5} r={6.5} fill={colors[circleColor]} />
        <Path d="M6.5 18v7M3 21.5h7" stroke={colors[plusColor]} strokeWidth={1} />
      </Svg>
    </CoreView>
  );
}
