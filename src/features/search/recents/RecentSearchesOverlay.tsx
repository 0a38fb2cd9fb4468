import { useState } from 'react';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { fillParent } from '@/core/ui/CoreView';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { RecentlyViewedList } from './RecentlyViewedList';
import { useIsWithinReach } from './useIsWithinReach';

/** Back to what was looked at, while the field waits for a query. */
export function RecentSearchesOverlay({ isWanted }: { isWanted: boolean }) {
  const hasRecents = useRecentlyViewedInstruments().length > 0;
  const [isWithinReach, focusHandlers] = useIsWithinReach(isWanted);
  const isShown = isWithinReach && hasRecents;
  // Draws prices, and so is there only while it can be seen.
  const [isThere, setIsThere] = useState(isShown);
  if (isShown && !isThere) setIsThere(true);
  return (
    <CoreAnimations.FadeInOut
      {...fillParent}
      {...focusHandlers}
      pointerEvents="box-none"
      condition={isShown}
      fadeInDuration={200}
      fadeOutDuration={200}
      onFadeDidComplete={setIsThere}
    >
      {isThere && <RecentlyViewedList />}
    </CoreAnimations.FadeInOut>
  );
}
