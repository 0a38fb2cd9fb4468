import { type ComponentType, useId, useState } from 'react';
import Svg, { Defs, Ellipse, RadialGradient, Rect, Stop } from 'react-native-svg';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';

type Props = Pick<
  CoreViewProps,
  'marginTop' | 'marginHorizontal' | 'paddingTop' | 'paddingHorizontal' | 'paddingBottom' | 'borderRadius'
> & { TextComponent?: ComponentType; ContentComponent: ComponentType };

/** The card that a generated text lies on, with its own light. */
export function AiSummaryContainerBackground({ TextComponent, ContentComponent, ...box }: Props) {
  const { highlightOvernight } = useColors();
  const id = useId();
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  return (
    <CoreView
      {...box}
      overflow="hidden"
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
    >
      {height > 0 && (
        <CoreView position="absolute" top={0} left={0} pointerEvents="none">
          <Svg aria-hidden width={width} height={height}>
            <Defs>
              <RadialGradient id={`white${id}`}>
                <Stop offset={0} stopColor="#fff" stopOpacity={1} />
                <Stop offset={1} stopColor="#fff" stopOpacity={0} />
              </RadialGradient>
              <RadialGradient id={`blue${id}`}>
                <Stop offset={0} stopColor="#16BDFA" stopOpacity={1} />
                <Stop offset={1} stopColor="#16BDFA" stopOpacity={0} />
              </RadialGradient>
            </Defs>
            <Rect width={width} height={height} fill={highlightOvernight} />
            <Ellipse cx={0.869 * width} cy={-0.15 * height} rx={0.596 * width} ry={0.9 * height} fill={`url(#white${id})`} opacity={0.2} />
            <Ellipse cx={0.868 * width} cy={1.35 * height} rx={0.769 * width} ry={1.1285 * height} fill={`url(#blue${id})`} opacity={0.3} />
          </Svg>
        </CoreView>
      )}
      {TextComponent && <TextComponent />}
      <ContentComponent />
    </CoreView>
  );
}
