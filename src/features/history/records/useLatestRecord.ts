import { useEffect, useState } from 'react';
import { useEventCallback } from '@/core/util/hooks';

type List<Record> = { onNewEntitiesFetched: (listener: (records: Record[]) => void) => () => void };

/** As the list reads it again while its details are open: a withdrawal on its way arrives. */
export function useLatestRecord<Record extends object>(
  record: Record | undefined,
  list: List<Record>,
  isSame: (one: Record, other: Record) => boolean,
): Record | undefined {
  const [latest, setLatest] = useState(record);
  const take = useEventCallback((records: Record[]) => {
    const found = record && records.find((each) => isSame(each, record));
    if (found) setLatest(found);
  });
  useEffect(() => list.onNewEntitiesFetched(take), [list, take]);
  return latest && record && isSame(latest, record) ? latest : record;
}
