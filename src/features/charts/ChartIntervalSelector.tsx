import type { ReactNode } from 'react';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { ChartIntervalSelectorHeight } from './chartDimensions';

type Props<Id extends string> = {
  intervals: readonly { id: Id; text: string; label?: string }[];
  selectedIntervalId: Id | undefined;
  onIntervalPress: (id: Id) => void;
  /** Stands at the end of the row. */
  children?: ReactNode;
};

/** The spans of time under a chart. */
export function ChartIntervalSelector<Id extends string>({ intervals, selectedIntervalId, onIntervalPress, children }: Props<Id>) {
  const colors = useColors();
  return (
    <CoreView role="radiogroup" flexDirection="row" alignItems="center" height={ChartIntervalSelectorHeight}>
      {intervals.map(({ id, text, label }) => {
        const isSelected = id === selectedIntervalId;
        return (
          <CoreView
            key={id}
            flex={1}
            height={ChartIntervalSelectorHeight}
            alignItems="center"
            justifyContent="center"
            borderRadius={ChartIntervalSelectorHeight / 2}
            backgroundColor={isSelected ? colors.altBackground : undefined}
            role="radio"
            aria-checked={isSelected}
            aria-label={label ?? text}
            noPressFeedback
            onPress={() => onIntervalPress(id)}
            testID={`${id}-${isSelected}`}
          >
            <CoreText.DescriptionRegular
              lineHeight="compact"
              numberOfLines={1}
              textAlign="center"
              textTransform="uppercase"
              maxFontSizeMultiplier={1.3}
              color={isSelected ? colors.text1 : colors.text2}
            >
              {text}
            </CoreText.DescriptionRegular>
          </CoreView>
        );
      })}
      {children}
    </CoreView>
  );
}
