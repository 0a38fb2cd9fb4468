import { useCallback, useState } from 'react';
import { hasFinePointer } from '@/platform/finePointer';

/** What swipes or scrolls around a chart rests while the customer holds one of its points. */
export function usePerformanceChartSelection(): {
  areContainerGesturesEnabled: boolean;
  onChartSelectionChanged: (selection: unknown) => void;
} {
  const [areContainerGesturesEnabled, setEnabled] = useState(true);
  // A mouse reads a chart by lying over it, and its wheel still scrolls.
  const onChartSelectionChanged = useCallback((selection: unknown) => setEnabled(selection == null || hasFinePointer()), []);
  return { areContainerGesturesEnabled, onChartSelectionChanged };
}
