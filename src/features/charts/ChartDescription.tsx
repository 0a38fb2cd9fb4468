import type { ReactNode } from 'react';
import { usePercentFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { Dash } from '@/core/util/symbols';

export type ChartFigures = { first: number; last: number; highest: number; lowest: number };

/** `reference` is what the change is counted from. */
export function getChartFigures(values: readonly number[], reference = values[0]): ChartFigures | undefined {
  if (reference === undefined || values.length === 0) return undefined;
  let [highest, lowest] = [-Infinity, Infinity];
  for (const value of values) {
    highest = Math.max(highest, value);
    lowest = Math.min(lowest, value);
  }
  return { first: reference, last: values.at(-1)!, highest, lowest };
}

type Props = {
  figures: ChartFigures | undefined;
  formatValue: (value: number) => string;
  title: string;
  /** Where money was paid in or out, the change of the value is no result. */
  hasMoneyMoved?: boolean;
  children?: ReactNode;
};

/** What a screen reader says in place of the picture. */
export function ChartDescription({ figures, formatValue, title, hasMoneyMoved, children }: Props) {
  const translate = useTranslate();
  const formatChange = usePercentFormatter('const-precision', 2, 'exceptZero');
  const { first, last, highest, lowest } = figures ?? { first: 0, last: 0, highest: 0, lowest: 0 };
  const texts = { title, first: formatValue(first), last: formatValue(last), highest: formatValue(highest), lowest: formatValue(lowest) };
  const change = first === 0 || hasMoneyMoved ? Dash : formatChange((last - first) / Math.abs(first));
  return (
    <CoreView flex={1} accessible role="img" aria-label={figures ? translate('chart.description', { ...texts, change }) : title}>
      {children}
    </CoreView>
  );
}
