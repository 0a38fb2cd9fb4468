import { useState } from 'react';
import { useValueDidUpdate } from '@/core/util/hooks';

/** Whether a first load has ended, and whether the one that runs was asked for by pulling the list. */
export function useHasSettled(isLoading: boolean) {
  const [hasSettled, setHasSettled] = useState(false);
  const [isRefreshing, setIsRefreshing] = useState(false);
  useValueDidUpdate(isLoading, (isStillLoading) => {
    if (isStillLoading) return;
    setHasSettled(true);
    setIsRefreshing(false);
  });
  return { hasSettled, isRefreshing, noteRefresh: () => setIsRefreshing(true) };
}
