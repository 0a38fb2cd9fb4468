import { useMemo, useState } from 'react';
import { last } from '@/core/util/collections';

type Interval = { id: string; periods?: readonly string[] };

/** Which interval is on display, and which period of each: the latest, until the customer picks another one. */
export function useSummarySelection(summary: readonly Interval[] | null, firstPeriod?: string) {
  const [pickedIndex, setPickedIndex] = useState<number>();
  const [pickedPeriods, setPickedPeriods] = useState<Readonly<Record<string, string>>>({});
  const intervals = summary ?? [];
  const firstIndex = intervals.findIndex(({ periods }) => firstPeriod && periods?.includes(firstPeriod));
  const index = Math.max(0, Math.min(pickedIndex ?? firstIndex, intervals.length - 1));
  const interval = intervals[index];
  const selectedPeriods = useMemo(
    () =>
      (summary ?? []).map(
        ({ id, periods = [] }) =>
          [pickedPeriods[id], firstPeriod].find((period) => period !== undefined && periods.includes(period)) ?? last(periods),
      ),
    [summary, pickedPeriods, firstPeriod],
  );
  return {
    interval,
    period: selectedPeriods[index],
    props: {
      summarySelectedIndex: index,
      onSummarySelectedIndexChange: setPickedIndex,
      selectedPeriods,
      onPeriodSelect: (period: string) => interval && setPickedPeriods((periods) => ({ ...periods, [interval.id]: period })),
    },
  };
}
