/*
 * Keeps the scene index and filters the scenes by country, while IntroAnimationContent draws and
 * moves them. A new index, from the timer or a gesture, reruns the effect, which stops the old
 * timer and starts the next; a drag stops it too, until it ends.
 */
import { useEffect, useMemo, useState } from 'react';
import { useReduxState } from '@/core/centralStore/centralStore';
import { FadeIn } from '@/core/ui/animations/FadeIn';
import { isMotionReduced } from '@/core/ui/animations/motion';
import { selectGeoIpCountryCode } from '@/store/customer/appSlice';
import { IntroAnimationContent, type Leaving } from './IntroAnimationContent';
import { routes } from './scenes';
import { useAnimationTimer } from './useAnimationTimer';

/** Where the country isn't known, nothing shows that some country doesn't allow. */
function useRoutes() {
  const country = useReduxState(selectGeoIpCountryCode);
  return useMemo(
    () => routes.filter(({ hiddenForCountries: hidden }) => hidden.length === 0 || (country !== undefined && !hidden.includes(country))),
    [country],
  );
}

/** Greets a newcomer: the scenes come one after the other, once round. */
export function WelcomeIntro({ isActive, leaving }: { isActive: boolean; leaving: Leaving }) {
  const shownRoutes = useRoutes();
  const [index, setIndex] = useState(0);
  const [start, stop] = useAnimationTimer({ onTick: setIndex, interval: 6000 });
  const goOn = () => {
    // With five scenes the timer takes the index from 0 to 5, which shows the first scene again,
    // and then rests. With reduced motion it doesn't start, and the scene changes by swipe or tap.
    if (isActive && index < shownRoutes.length && !isMotionReduced()) start(index + 1);
  };
  useEffect(() => {
    goOn();
    return stop;
    // oxlint-disable-next-line react/exhaustive-deps -- what it depends on
  }, [index, isActive]);
  return (
    <FadeIn flex={1} duration={400}>
      <IntroAnimationContent
        routes={shownRoutes}
        currentSceneIndex={index}
        onSceneIndexChange={setIndex}
        areTouchGesturesEnabled={isActive}
        onInteractionStart={stop}
        onInteractionEnd={goOn}
        leaving={leaving}
      />
    </FadeIn>
  );
}
