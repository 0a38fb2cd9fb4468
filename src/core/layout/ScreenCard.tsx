/*
 * Animates the screens of a stack as cards that slide in from the right and out again. `useCards`
 * compares the routes with the cards it holds, gives each card a shared `progress` from 0 (off to
 * the right) to 1 (in place), and keeps a closed top card until its time is up. `ScreenCard` turns
 * its own progress and that of the card above into position and shade, and lets a swipe from the
 * left edge drive the same value.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { Easing, type SharedValue, makeMutable, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { isRunningInPlaywrightEnvironment } from '@/core/util/automation';
import { useColors } from '@/core/ui/theme';
import type { Frame } from './buildLayout';
import type { ScreenRoute } from './places';

const DURATION = 320;
/**
 * Zero under Playwright, so nothing has to be waited for. The slide, the removal of a closed card
 * and the hiding of a covered one all use it and so stay in step.
 */
const getDuration = () => (isRunningInPlaywrightEnvironment() ? 0 : DURATION);
const easing = Easing.bezier(0.25, 0.9, 0.3, 1);

/** A screen on its way in, on display, or on its way out. */
export type Card = { route: ScreenRoute; progress: SharedValue<number>; isLeaving: boolean };

/** Follows the stack, and keeps what has left it until its animation is over. */
export function useCards(routes: readonly ScreenRoute[]): readonly Card[] {
  // Screens that are there from the start begin at 1, in place, with no slide.
  const [cards, setCards] = useState<readonly Card[]>(() => routes.map((route) => ({ route, progress: makeMutable(1), isLeaving: false })));
  const current = cards.filter((card) => !card.isLeaving);
  let shown = cards;
  // Routes are compared by identity, so a new route object under an old key also gets in, and
  // keeps its card's progress. State is set while rendering; the next pass finds the routes equal
  // and stops there.
  if (current.length !== routes.length || current.some((card, index) => card.route !== routes[index])) {
    const next = routes.map(
      (route): Card =>
        cards.find((card) => card.route.key === route.key) ?? {
          route,
          progress: makeMutable(route.animation === 'none' ? 1 : 0),
          isLeaving: false,
        },
    );
    const top = current.at(-1);
    // Only a shrinking stack animates its old top out. From [A, B] to [A], B stays as a leaving
    // card; from [A, B] to [A, C] the length is equal, so B goes at once while C slides in.
    const isTopLeaving = top !== undefined && !routes.some((route) => route.key === top.route.key) && routes.length < current.length;
    shown = [
      ...next.map((card, index) => ({ ...card, isLeaving: false, route: routes[index] as ScreenRoute })),
      ...(isTopLeaving ? [{ ...top, isLeaving: true }] : []),
    ];
    setCards(shown);
  }

  const top = shown.at(-1);
  useEffect(() => {
    if (!top) return;
    const target = top.isLeaving ? 0 : 1;
    if (top.progress.value !== target) top.progress.value = withTiming(target, { duration: getDuration(), easing });
    if (!top.isLeaving) return;
    // Removes this very card object. If the last card changes first, the cleanup cancels the
    // timer.
    const timer = setTimeout(() => setCards((latest) => latest.filter((card) => card !== top)), getDuration());
    return () => clearTimeout(timer);
  }, [top]);
  return shown;
}

type Props = {
  card: Card;
  frame: Frame;
  /** How far the card above has come; this one makes way for it. */
  above?: SharedValue<number>;
  onSwipedBack?: () => void;
  children: ReactNode;
};

export function ScreenCard({ card: { progress, isLeaving }, frame, above, onSwipedBack, children }: Props) {
  const colors = useColors();
  const { width, height } = frame.dimensions;
  const isCovered = useIsCovered(above);

  // With a width of 400, progress 0.5 puts the card 200 to the right, and a card above at 0.5
  // pushes it 50 to the left.
  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: (1 - progress.value) * width - (above ? above.value * width * 0.25 : 0) }],
  }));
  const shadeStyle = useAnimatedStyle(() => ({ opacity: above ? above.value * 0.12 : 0 }));

  // Starts only in a strip 36 wide at the left edge, after 12 to the right, and gives up after 20
  // up or down so that scrolling still works. `runOnJS` lets the callbacks call plain functions
  // such as `onSwipedBack`.
  const swipe = Gesture.Pan()
    .enabled(Platform.OS !== 'web' && onSwipedBack !== undefined)
    .hitSlop({ left: 0, width: 36 })
    .activeOffsetX(12)
    .failOffsetY([-20, 20])
    .onUpdate(({ translationX }) => {
      // Held between 0 and 1: a drag of 100 over a width of 400 gives 0.75, and a drag to the left
      // stays at 1.
      progress.value = 1 - Math.min(1, Math.max(0, translationX / width));
    })
    .onEnd(({ translationX, velocityX }) => {
      // Past half the width, or with a fast flick, the route is closed, and `useCards` carries on
      // from the progress reached. Otherwise the card slides back.
      if (onSwipedBack && (translationX > width / 2 || velocityX > 600)) onSwipedBack();
      else progress.value = withTiming(1, { duration: 200, easing });
    })
    .runOnJS(true);

  return (
    <GestureDetector gesture={swipe}>
      <Animated.View
        pointerEvents={isLeaving ? 'none' : 'auto'}
        aria-hidden={isCovered || isLeaving}
        style={[
          {
            position: 'absolute',
            left: frame.position.x,
            top: frame.position.y,
            width,
            height,
            overflow: 'hidden',
            display: isCovered ? 'none' : 'flex',
          },
          style,
        ]}
      >
        {children}
        <Animated.View pointerEvents="none" style={[{ position: 'absolute', inset: 0, backgroundColor: colors.black }, shadeStyle]} />
      </Animated.View>
    </GestureDetector>
  );
}

/** Wholly beneath another: kept, but neither painted nor reached with the keyboard. */
function useIsCovered(above: SharedValue<number> | undefined): boolean {
  const [isCovered, setIsCovered] = useState(above !== undefined);
  const isBeneath = above !== undefined;
  // Waits until the card above has had time to slide in, since hiding at once would leave a gap
  // beside it. A card that is already beneath another when it mounts starts hidden.
  useEffect(() => {
    if (!isBeneath) return setIsCovered(false);
    const timer = setTimeout(() => setIsCovered(true), getDuration());
    return () => clearTimeout(timer);
  }, [isBeneath]);
  // Tests `isBeneath` too, so the card shows in the very render in which nothing lies above it,
  // before the effect has reset the state.
  return isBeneath && isCovered;
}
