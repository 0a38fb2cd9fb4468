import Svg, { Circle, G, Path } from 'react-native-svg';
import { CoreView, type CoreViewProps } from '../CoreView';
import { useColors } from '../theme';

const natural = { width: 237, height: 30 };
const STROKE_WIDTH = 6.28;
const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/** The wordmark, drawn here and not loaded as a picture: it stands there with the first frame. */
export function BrandLogo({ height = natural.height, ...props }: { height?: number } & Pick<CoreViewProps, 'style' | 'testID'>) {
  const { brand, text1 } = useColors();
  return (
    <CoreView {...props} role="img" aria-label="Zelvio">
      <Svg aria-hidden width={(height * natural.width) / natural.height} height={height} viewBox={`0 0 ${natural.width} ${natural.height}`}>
        <G transform="scale(0.1744) translate(-44 -42)">
          <Path {...line} d="M116 60H194C194 132 62 124 62 196H194" stroke={brand} strokeWidth={36} />
          <Circle cx={64} cy={62} r={20} fill="#FFA93D" />
        </G>
        <Path
          {...line}
          d="M70 3.14H54V26.86H70M54 15H68M97 3.14V26.86H113M132 3.14L144 26.86L156 3.14M181 3.14V26.86"
          stroke={text1}
          strokeWidth={STROKE_WIDTH}
        />
        <Circle {...line} cx={222} cy={15} r={15 - STROKE_WIDTH / 2} stroke={text1} strokeWidth={STROKE_WIDTH} />
      </Svg>
    </CoreView>
  );
}
