/*
 * Draws the lines of a small tree beside a list of rows. The left border is the trunk, the rounded
 * bottom border is a branch, and the separators stacked inside are further branches. Half a
 * lineHeight above the first separator, and by default below the box, brings lines to the middle
 * of rows.
 */
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { HorizontalSeparator } from '@/core/ui/separators';
import { range } from '@/core/util/collections';

type Props = Omit<CoreViewProps, 'children' | 'onPress'> & {
  linesCount: number;
  lineHeight: number;
  firstLineVerticalOffset?: number;
  /**
   * A separator is itself 1 high, so a gap of 8 is passed on as 7 to keep the rhythm of the rows.
   */
  linesGap?: number;
};

/** Branches from a row to those that it is made of, one for each. */
export function EquityInstrumentInvestmentLinesIndent({
  linesCount,
  lineHeight,
  firstLineVerticalOffset = 0,
  linesGap,
  marginBottom = lineHeight / 2,
  ...props
}: Props) {
  return (
    <CoreView
      {...props}
      marginBottom={marginBottom}
      borderLeftWidth={1}
      borderBottomWidth={1}
      borderBottomLeftRadius={4}
      borderColor="stroke"
    >
      <CoreView paddingTop={firstLineVerticalOffset} gap={linesGap === undefined ? undefined : linesGap - 1}>
        {range(0, linesCount - 1).map((index) => (
          <HorizontalSeparator key={index} height={1} marginTop={index === 0 ? lineHeight / 2 : lineHeight} />
        ))}
      </CoreView>
    </CoreView>
  );
}
