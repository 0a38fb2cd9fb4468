/*
 * Draws a ring of five slices in a single theme colour around a plus icon.
 */
import { useMemo } from 'react';
import { PieChart } from '@/core/ui/components/PieChart';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';

/** A pie that waits to be made. Whatever surrounds it takes the press. */
export function StartWithPiesIcon() {
  const { stroke } = useColors();
  // The lengths add up to 100. Memoised on the colour, the array stays the same object between
  // renders until the theme's stroke changes.
  const slices = useMemo(() => [28, 27, 15, 15, 15].map((length) => ({ length, height: 3, color: stroke, cornerRadius: 10 })), [stroke]);
  return (
    <PieChart
      slices={slices}
      size={52}
      innerRadius={22}
      startAngle={0}
      endAngle={360}
      maxSlicePaddingAngle={5}
      gapBetweenChartAndContent={3}
    >
      <Icon name="plus-size-big-outline-no-platform-mobile" size={15} color="white" containerSize={44} backgroundColor="brand" />
    </PieChart>
  );
}
