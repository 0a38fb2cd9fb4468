import { useEffect, useRef, useState } from 'react';
import { type ProtectiveEntry, getEntryDistance } from './protectiveEntry';
import { type ProtectedTrade, type ProtectiveKind, getSuggestedDistance } from './protectiveOrders';

/**
 * One protective order of the ticket: where it was until the customer changes it, and that may move meanwhile. Whoever draws it hears
 * of its distance when that changes, and not before.
 */
export function useProtectiveEntry(
  kind: ProtectiveKind,
  trade: ProtectedTrade | undefined,
  initialDistance: number | undefined,
  onDistanceChanged: (distance: number | undefined) => void,
) {
  const [changed, setChanged] = useState<{ entry?: ProtectiveEntry }>();
  const entry = changed ? changed.entry : initialDistance === undefined ? undefined : { distance: initialDistance };
  const distance = entry && (trade ? getEntryDistance(kind, trade, entry) : entry.distance);
  const reported = useRef(distance);
  useEffect(() => {
    if (distance === reported.current) return;
    reported.current = distance;
    onDistanceChanged(distance);
  }, [distance, onDistanceChanged]);

  /** As it was before it was switched off, or as we suggest. */
  const last = useRef<ProtectiveEntry>(undefined);
  return {
    distance,
    set: (next: ProtectiveEntry) => setChanged({ entry: next }),
    remove: () => {
      if (entry) last.current = entry;
      setChanged({});
    },
    /** False without a price to suggest one for. */
    add(): boolean {
      const suggested = trade && getSuggestedDistance(kind, trade);
      const next = last.current ?? (suggested === undefined ? undefined : { distance: suggested });
      if (next) setChanged({ entry: next });
      return next !== undefined;
    },
  };
}
