/*
 * Scrolls a list to its top when an app-wide event carries its id. Other ids are ignored, so
 * several lists can listen at once.
 */
import { useScrollToTop } from '@/core/layout/useScrollToTop';
import { appArch } from '@/core/util/appArch';
import { useArchListener } from '@/core/util/arch';

type Scrollable = Parameters<typeof useScrollToTop>[0];

/** Follows the event that names this list. */
export function useHandleScrollToTop(id: string, scrollView: Scrollable): void {
  const scrollToTop = useScrollToTop(scrollView);
  useArchListener(appArch, 'scrollToTop', ({ scrollableId }) => {
    if (scrollableId === id) scrollToTop();
  });
}
