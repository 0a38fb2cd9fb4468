import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreText } from '@/core/ui/CoreText';
import { CoreRow } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useColors } from '@/core/ui/theme';
import {
  getPerformanceChartResultColor,
  usePerformanceChartRateOfReturnFormatter,
  usePerformanceChartResultFormatter,
} from '@/features/charts/performanceChartFigures';

const unsigned = { signDisplay: 'never' } as const;
const signed = { signDisplay: 'exceptZero' } as const;

/** What the account has won or lost on its latest day, at weekends an earlier one. The arrow is its sign. */
export function DayResultText({ result, rate }: { result: number; rate?: number }) {
  const translate = useTranslate();
  const color = useColors()[getPerformanceChartResultColor(result)];
  const formatResult = usePerformanceChartResultFormatter(unsigned);
  const formatRate = usePerformanceChartRateOfReturnFormatter(unsigned);
  const period = translate('performance-chart.return.title.LAST_DAY');
  const formatSigned = usePerformanceChartResultFormatter(signed);
  const rest = [rate === undefined ? '' : `(${formatRate(rate)})`, period.charAt(0).toLowerCase() + period.slice(1)];
  const write = (amount: string) => [amount, ...rest].filter(Boolean).join(' ');
  return (
    <CoreRow gap={5} minHeight={20}>
      {result !== 0 && <Icon name={`diagonal-${result > 0 ? 'up' : 'down'}-width-thick-size-large`} size={10} colorStr={color} />}
      <CoreText.DescriptionStrong
        plain
        lineHeight="compact"
        monospacedDigits
        color={color}
        aria-label={write(formatSigned(result))}
        testID="day-result"
      >
        {write(formatResult(result))}
      </CoreText.DescriptionStrong>
    </CoreRow>
  );
}
