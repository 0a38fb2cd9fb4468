import { useCallback, useState } from 'react';

/** What swipes or scrolls around a chart rests while the customer holds one of its points. */
export function usePerformanceChartSelection(): {
  areContainerGesturesEnabled: boolean;
  onChartSelectionChanged: (selection: unknown) => void;
} {
  const [areContainerGesturesEnabled, setEnabled] = useState(true);
  const onChartSelectionChanged = useCallback((selection: unknown) => setEnabled(selection === undefined || selection === null), []);
  return { areContainerGesturesEnabled, onChartSelectionChanged };
}
