import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { fillParent } from '@/core/ui/CoreView';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import type { SearchScreenParams } from '../searchParams';
import { RecentlyViewedList } from './RecentlyViewedList';
import { useIsWithinReach } from './useIsWithinReach';

/** Back to what was looked at, while the field waits for a query. */
export function RecentSearchesOverlay() {
  const { query = '', isInputFocused = false } = useOptionalScreenProps<SearchScreenParams>() ?? {};
  const hasRecents = useRecentlyViewedInstruments().length > 0;
  const [isWithinReach, focusHandlers] = useIsWithinReach(isInputFocused);
  const isShown = query === '' && isWithinReach && hasRecents;
  return (
    <CoreAnimations.FadeInOut
      {...fillParent}
      {...focusHandlers}
      pointerEvents={isShown ? 'auto' : 'none'}
      condition={!isShown}
      fadeInDuration={200}
      fadeOutDuration={200}
      // Draws prices, and so is there only while it shows.
      FalseComponent={RecentlyViewedList}
    />
  );
}
