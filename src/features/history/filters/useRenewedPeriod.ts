import { useEffect } from 'react';
import type { HistoryPredefinedPeriod } from '../historyRecords';

/** A filter stays for days, and "This month" means other ones by then. */
export function useRenewedPeriod(
  periods: readonly HistoryPredefinedPeriod[] | null,
  chosen: HistoryPredefinedPeriod | undefined,
  choose: (period: HistoryPredefinedPeriod) => void,
): void {
  const present = chosen && periods?.find(({ label }) => label === chosen.label);
  const isOld = present && (present.startDate !== chosen.startDate || present.endDate !== chosen.endDate);
  useEffect(() => {
    if (isOld) choose(present);
  }, [isOld, present, choose]);
}
