/*
 * Draws one choice of a radio group: the picture, title and description of a chart type. The tile
 * holds no selection of its own: the caller passes isSelected and learns of a press through
 * onPress, which gets the tile's type.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { ChartTypeCandlesImage, ChartTypeLineImage } from '@/core/ui/images/investingImages';
import type { PeriodChartType } from '../lightweightChartPreferences';

type Props = { type: PeriodChartType; isSelected: boolean; onPress?: (type: PeriodChartType) => void };

/**
 * Border and padding together: 2 + 13 when selected, 1 + 14 when not.
 */
const PADDING = 15;

export function ChartTypeTile({ type, isSelected, onPress }: Props) {
  const translate = useTranslate();
  // Any type but 'AreaChart' gets the candles picture.
  const Picture = type === 'AreaChart' ? ChartTypeLineImage : ChartTypeCandlesImage;
  const borderWidth = isSelected ? 2 : 1;
  return (
    <CoreView
      flex={1}
      minHeight={120}
      justifyContent="space-between"
      gap={20}
      borderRadius={15}
      borderWidth={borderWidth}
      borderColor={isSelected ? 'brand' : 'stroke'}
      // The content stays where it is when the border widens.
      padding={PADDING - borderWidth}
      role="radio"
      aria-checked={isSelected}
      onPress={() => onPress?.(type)}
      testID={`${type}-type`}
    >
      <Picture />
      <CoreView>
        <CoreText.DescriptionLight lineHeight="compact">{translate(`chart.${type}.title`)}</CoreText.DescriptionLight>
        <CoreText.FinePrint lineHeight="compact">{translate(`chart.${type}.description`)}</CoreText.FinePrint>
      </CoreView>
    </CoreView>
  );
}
