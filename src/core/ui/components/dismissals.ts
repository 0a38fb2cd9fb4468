import { useMemo } from 'react';
import { z } from 'zod';
import {
  LocalStorageClient,
  createLocalStorageMap,
  useLocalStorageListener,
  useLocalStorageValue,
} from '@/core/storage/localStorageClient';
import { useEventCallback, useRefState } from '@/core/util/hooks';

export const DismissalsInfoSchema = z.object({
  /** A record without it is a dismissed one. */
  dismissed: z.boolean().optional(),
  totalDismissals: z.number(),
  /** In milliseconds since 1970; 0 until the first. */
  lastDismissedAt: z.number(),
});
export type DismissalsInfo = z.infer<typeof DismissalsInfoSchema>;

const storage = new LocalStorageClient({
  dismissalsInfoById: createLocalStorageMap('cache-dir', DismissalsInfoSchema.optional()),
});

const getRecord = (id: string): DismissalsInfo | undefined => storage.get('dismissalsInfoById')[id];
const isDismissed = (record: DismissalsInfo | undefined): boolean => record !== undefined && record.dismissed !== false;

export const getIsContainerDismissedInLocalStorage = (id: string): boolean => isDismissed(getRecord(id));

export const useIsContainerDismissedInLocalStorage = (id: string): boolean =>
  isDismissed(useLocalStorageValue(storage, 'dismissalsInfoById')[id]);

/** Counts only what wasn't dismissed already. */
export function dismissContainerById(id: string): DismissalsInfo | undefined {
  void storage.update('dismissalsInfoById', ({ value }) => {
    const record = (value[id] ??= { dismissed: false, lastDismissedAt: 0, totalDismissals: 0 });
    if (isDismissed(record)) return;
    record.dismissed = true;
    record.lastDismissedAt = Date.now();
    record.totalDismissals++;
  });
  return getRecord(id);
}

/** The count and the time stay. */
export function recoverContainerById(id: string): DismissalsInfo | undefined {
  void storage.update('dismissalsInfoById', ({ value }) => {
    const record = value[id];
    if (record) record.dismissed = false;
  });
  return getRecord(id);
}

export type DismissOptions = {
  id: string;
  /** Until the component goes: nothing is read or kept. */
  disableLocalStorage?: boolean;
  /** Asked of what was dismissed before; true brings it back. */
  dismissRecoveryStrategy?: (record: DismissalsInfo) => boolean;
};

/** Whether something has been dismissed, here or wherever else it is on display, and how to. */
export function useDismissState({ id, disableLocalStorage = false, dismissRecoveryStrategy: isToRecover }: DismissOptions) {
  const [dismissedId, setDismissedId] = useRefState<string | undefined>(undefined);
  const isDismissedHere = dismissedId.current === id;
  const wasDismissed = useMemo(() => {
    // What has just been dismissed isn't to be brought back at once.
    const record = disableLocalStorage || isDismissedHere ? undefined : getRecord(id);
    if (!record || !isDismissed(record)) return false;
    if (!isToRecover?.(record)) return true;
    // Followers hear of it once this has been drawn.
    queueMicrotask(() => recoverContainerById(id));
    return false;
  }, [id, disableLocalStorage, isDismissedHere, isToRecover]);

  useLocalStorageListener(storage, 'dismissalsInfoById', (records, before) => {
    if (!disableLocalStorage && records[id]?.dismissed && records[id] !== before[id] && dismissedId.current !== id) setDismissedId(id);
  });
  const dismiss = useEventCallback((): DismissalsInfo | undefined => {
    if (dismissedId.current === id) return undefined;
    setDismissedId(id);
    return disableLocalStorage ? undefined : dismissContainerById(id);
  });
  return { isDismissed: isDismissedHere || wasDismissed, dismiss };
}
