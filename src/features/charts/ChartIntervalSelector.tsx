import type { ComponentProps, ReactNode } from 'react';
import type { Translate } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { type PerformanceChartInterval, PerformanceChartIntervals } from '@/core/schemas/performanceChart';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow, CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import type { ChartInterval } from '@/features/instruments/candles';
import { ChartIntervalSelectorHeight } from './chartDimensions';
import { PerformanceIntervalToChartInterval } from './performanceChartTime';

type Props<Id extends string> = {
  intervals: readonly { id: Id; text: string; label?: string }[];
  selectedIntervalId: Id | undefined;
  onIntervalPress: (id: Id) => void;
  /** Stands at the end of the row. */
  children?: ReactNode;
};

/** The spans of time under a chart. */
export function ChartIntervalSelector<Id extends string>({ intervals, selectedIntervalId, onIntervalPress, children }: Props<Id>) {
  return (
    <CoreRow role="radiogroup" height={ChartIntervalSelectorHeight}>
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
            backgroundColor={isSelected ? 'altBackground' : undefined}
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
              color={isSelected ? 'text1' : 'text2'}
            >
              {text}
            </CoreText.DescriptionRegular>
          </CoreView>
        );
      })}
      {children}
    </CoreRow>
  );
}

export const nameInterval = (translate: Translate, interval: ChartInterval): { text: string; label: string } => ({
  text: translate(`chart.interval.${interval}`),
  label: translate(`chart.interval.${interval}.label`),
});

/** Under a chart of what something has been worth. */
export function PerformanceChartIntervalSelector(props: Omit<Props<PerformanceChartInterval>, 'intervals'>) {
  const translate = useTranslate();
  const intervals = PerformanceChartIntervals.map((id) => ({ id, ...nameInterval(translate, PerformanceIntervalToChartInterval[id]) }));
  return <ChartIntervalSelector {...props} intervals={intervals} />;
}

export const ChartSettingsButton = ({ onPress }: Pick<ComponentProps<typeof Icon>, 'onPress'>) => (
  <Icon
    name="settings-size-default"
    size={20}
    containerSize={40}
    color="altIcon"
    aria-label={useTranslate()('label.chart-settings')}
    onPress={onPress}
  />
);
