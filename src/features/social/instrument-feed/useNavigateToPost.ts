/*
 * Gives a component a callback that opens a post, with a way of navigating that depends on whether
 * the component is shown detached.
 */
import { homeAdvancedInstrumentColumn } from '@/core/layout/homeAdvancedInstrumentColumn';
import { useIsDetached } from '@/core/layout/layoutContexts';
import { homeTab } from '@/core/layout/mainTabs';
import type { FeedMessage } from '@/core/schemas/socialMessages';
import { useEventCallback } from '@/core/util/hooks';
import { navigateToPost } from '../posts/navigateToPost';

/** For posts outside the feeds. On the advanced home they open in the instrument's column. */
export function useNavigateToPost({ post, sourceUI }: { post: FeedMessage; sourceUI: string }): () => void {
  const behaviour = useIsDetached() ? 'navigate' : 'push';
  return useEventCallback(() => {
    // Expanded before navigating, as the post would otherwise open in a column that is still
    // collapsed.
    if (homeTab.getIsOpened() && homeAdvancedInstrumentColumn.getIsCollapsed()) homeAdvancedInstrumentColumn.collapse(false);
    void navigateToPost({ post, sourceUI }, { behaviour });
  });
}
