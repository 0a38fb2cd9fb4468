import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { ProgressRing } from '@/core/ui/components/ProgressRing';
import { Pulsing } from '@/core/ui/components/Pulsing';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView, fillParent } from '@/core/ui/CoreView';
import type { ColorName } from '@/core/ui/palettes';

type Props = {
  size: number;
  width: number;
  overflowWidth: number;
  /** In percent. What exceeds 100 runs round once more. */
  progressValue: number;
  progressColor: ColorName;
  overflowProgressColor: ColorName;
  pulse: boolean;
  marginTop?: number;
  onPress?: () => void;
};

/** How much of the pie its slices make up. */
export function PieSliceSumIndicator({
  size,
  width,
  overflowWidth,
  progressValue,
  progressColor,
  overflowProgressColor,
  pulse,
  marginTop,
  onPress,
}: Props) {
  const formatPercent = usePercentFormatter('range-precision', 0, 2);
  return (
    <Pulsing isAnimating={pulse} style={{ marginTop }}>
      <CoreView width={size} height={size} alignItems="center" justifyContent="center" onPress={onPress}>
        <ProgressRing size={size - overflowWidth - 4} width={width} share={progressValue / 100} color={progressColor} duration={0} />
        {progressValue > 100 && (
          <CoreView {...fillParent}>
            <ProgressRing
              size={size}
              width={overflowWidth}
              share={(progressValue - 100) / 100}
              color={overflowProgressColor}
              trackColor="transparent"
              duration={0}
            />
          </CoreView>
        )}
        <CoreView {...fillParent} alignItems="center" justifyContent="center" paddingHorizontal={width + overflowWidth + 3}>
          <CoreText.Caption monospacedDigits numberOfLines={1} adjustsFontSizeToFit testID="pie-slice-sum-indicator-caption">
            {formatPercent(progressValue / 100)}
          </CoreText.Caption>
        </CoreView>
      </CoreView>
    </Pulsing>
  );
}
