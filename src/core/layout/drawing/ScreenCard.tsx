/*
 * Turns a list of routes into cards that slide over each other, and draws them. useCards compares
 * the routes with the cards it holds and animates only the last one; ScreenCard places a card,
 * shifts and shades it by the one above, hides it once covered and passes the focus on. They are
 * linked by the shared progress: the animations and the swipe write it, and both the card itself
 * and the one beneath read it. A route must keep its key for as long as its card is to be kept.
 */
import { type ReactElement, type ReactNode, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Platform, type ViewInstance } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  type SharedValue,
  makeMutable,
  useAnimatedReaction,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { useColors } from '@/core/ui/theme';
import { noteMovement } from '@/core/util/hastyPresses';
import { useEventCallback } from '@/core/util/hooks';
import { SightProvider } from '@/core/util/sight';
import { asPress } from '@/core/util/unansweredPresses';
import { getFocusedElement, giveFocusBack, takeFocusFromBeneath } from '@/platform/keyboardFocus';
import { holdInteraction, useGestureInteraction } from '../interactions';
import type { Frame } from './buildLayout';
import { TouchShield } from './TouchShield';
import { unseen } from './unseen';

const DURATION = 320;
const easing = Easing.bezier(0.25, 0.9, 0.3, 1);
/** Of a swipe that leads nowhere. */
const stay = { duration: 200, easing };

type Route = { key: string; animation: 'push' | 'none' };
/** A screen or a layout on its way in, on display, or on its way out. */
export type Card<R extends Route> = {
  route: R;
  /** From 0 (beside the container) to 1. */
  progress: SharedValue<number>;
  isLeaving: boolean;
  /** It came or left with the latest change. */
  moves: boolean;
};

/** Follows the stack, and keeps what has left it until its animation is over. */
export function useCards<R extends Route>(routes: readonly R[]): readonly Card<R>[] {
  // What is there at the first render is in place at once, without a slide or a shield.
  const [cards, setCards] = useState<readonly Card<R>[]>(() =>
    routes.map((route) => ({ route, progress: makeMutable(1), isLeaving: false, moves: false })),
  );
  const current = cards.filter((card) => !card.isLeaving);
  let shown = cards;
  // State is set during render here, so the condition has to turn false afterwards: it compares
  // route objects by identity, and the new cards hold exactly these objects. A route replaced
  // under the same key gets in too, but keeps its progress through the lookup by key.
  if (current.length !== routes.length || current.some((card, index) => card.route !== routes[index])) {
    const next = routes.map((route, index): Card<R> => {
      const known = cards.find((card) => card.route.key === route.key && !card.isLeaving);
      // Only a new route on top slides in; one that is inserted further down appears in place.
      const moves = !known && route.animation === 'push' && index === routes.length - 1;
      return { route, progress: known?.progress ?? makeMutable(moves ? 0 : 1), isLeaving: false, moves };
    });
    const top = current.at(-1);
    // From [a, b, c] to [a], c slides out and b is dropped at once. From [a, b] to [a, c] the
    // length is the same, so b goes without a slide.
    const hasTopLeft = top !== undefined && routes.length < current.length && !routes.some((route) => route.key === top.route.key);
    const leaving = hasTopLeft ? { ...top, isLeaving: true, moves: true } : cards.find((card) => card.isLeaving);
    // A card that was already leaving stays the same object, so the effect below doesn't start its
    // animation again. When the stack grows it is dropped, because the new card has to be last to
    // be animated.
    shown = leaving && routes.length <= current.length ? [...next, leaving] : next;
    setCards(shown);
  }

  const top = shown.at(-1);
  useEffect(() => {
    if (!top?.moves) return;
    const duration = getMotionDuration(DURATION);
    top.progress.value = withTiming(top.isLeaving ? 0 : 1, { duration, easing });
    holdInteraction(duration);
    noteMovement(duration);
    if (!top.isLeaving) return;
    // Filters the latest cards by identity, so that routes which have changed during the animation
    // aren't overwritten with old ones.
    const timer = setTimeout(() => setCards((latest) => latest.filter((card) => card !== top)), duration);
    return () => clearTimeout(timer);
  }, [top]);
  return shown;
}

type Props = {
  card: Card<Route>;
  frame: Pick<Frame, 'position' | 'dimensions' | 'hidden'>;
  /** How far the card above has come; this one makes way for it. */
  above?: SharedValue<number>;
  /** Says whether the way back is free. */
  onSwipedBack?: () => boolean;
  children: ReactNode;
};

export function ScreenCard({ card: { progress, isLeaving, moves }, frame, above, onSwipedBack, children }: Props) {
  const colors = useColors();
  const { width, height } = frame.dimensions;
  const isUnseen = useIsCovered(above) || frame.hidden;
  const ref = useRef<ViewInstance>(null);
  const noteFocus = useReturningFocus(above !== undefined, ref);
  useEffect(() => {
    if (moves && ref.current) takeFocusFromBeneath(ref.current);
  }, [moves]);

  // In a container 400 wide, a card at 0.25 stands 300 to the right of its place, and one that is
  // fully covered 100 to the left.
  const style = useAnimatedStyle(() => ({
    transform: [{ translateX: (1 - progress.value) * width - (above ? above.value * width * 0.25 : 0) }],
  }));
  const shadeStyle = useAnimatedStyle(() => ({ opacity: above ? above.value * 0.12 : 0 }));

  // The shield takes the same place as the card. Its key changes when the card starts to leave,
  // which mounts a new shield with a timer of its own.
  const place = { position: 'absolute', left: frame.position.x, top: frame.position.y, width, height } as const;
  return (
    <>
      <SwipeBack progress={progress} width={width} onSwipedBack={onSwipedBack}>
        <Animated.View
          ref={ref}
          onFocus={noteFocus}
          pointerEvents={isLeaving ? 'none' : 'auto'}
          aria-hidden={isUnseen || isLeaving}
          style={[place, { overflow: 'hidden' }, isUnseen && unseen, style]}
        >
          <SightProvider isInSight={!isUnseen}>{children}</SightProvider>
          <Animated.View pointerEvents="none" style={[{ position: 'absolute', inset: 0, backgroundColor: colors.black }, shadeStyle]} />
        </Animated.View>
      </SwipeBack>
      {moves && <TouchShield key={String(isLeaving)} style={place} />}
    </>
  );
}

type SwipeProps = Pick<Props, 'onSwipedBack'> & { progress: SharedValue<number>; width: number; children: ReactElement };

/** A browser goes back by its own gesture. */
const SwipeBack = Platform.OS === 'web' ? ({ children }: SwipeProps) => children : SwipeBackDetector;

function SwipeBackDetector({ progress, width, onSwipedBack, children }: SwipeProps) {
  const goBack = useEventCallback(() => {
    // When the way is free, progress stays where the finger let go, and useCards carries on from
    // there to 0 once the route has gone. Otherwise the card slides back.
    if (!onSwipedBack || !asPress(onSwipedBack)) progress.value = withTiming(1, stay);
  });
  const { begin, end } = useGestureInteraction();
  const gesture = usePanGesture({
    enabled: onSwipedBack !== undefined,
    hitSlop: { left: 0, width: 36 },
    activeOffsetX: 12,
    failOffsetY: [-20, 20],
    onActivate() {
      scheduleOnRN(begin);
    },
    onUpdate({ translationX }) {
      // A drag of 100 across a width of 400 gives 0.75; one to the left stays at 1.
      progress.value = 1 - Math.min(1, Math.max(0, translationX / width));
    },
    onDeactivate({ translationX, velocityX }) {
      // A quick flick is enough even when it is short; a slow drag has to pass the middle.
      if (translationX > width / 2 || velocityX > 600) scheduleOnRN(goBack);
      else progress.value = withTiming(1, stay);
    },
    onFinalize() {
      scheduleOnRN(end);
    },
  });
  return <GestureDetector gesture={gesture}>{children}</GestureDetector>;
}

/** The way back leads to what led away. */
function useReturningFocus(isBeneath: boolean, card: RefObject<ViewInstance | null>): () => void {
  // A loader may have it by the time that the next screen comes.
  const last = useRef<unknown>(null);
  useLayoutEffect(() => {
    const stack = card.current?.parentElement;
    // The focus returns in the cleanup. The card above counts until useCards has removed it, so
    // this comes after its slide and not at its start.
    return isBeneath ? () => giveFocusBack(last.current, stack) : undefined;
  }, [isBeneath, card]);
  return useEventCallback(() => {
    last.current = getFocusedElement();
  });
}

/** Wholly beneath another: kept, but neither painted nor reached with the keyboard. */
function useIsCovered(above: SharedValue<number> | undefined): boolean {
  // Starts as covered when there is a card above, so that a pile drawn all at once doesn't show
  // its lower cards first; the reaction corrects this if the upper one is still sliding in.
  const [isCovered, setIsCovered] = useState(above !== undefined);
  useAnimatedReaction(
    () => above?.value === 1,
    (isFull, wasFull) => {
      if (isFull !== wasFull) scheduleOnRN(setIsCovered, isFull);
    },
    [above],
  );
  // The state may still say covered when the card above has gone, so its absence counts at once.
  return above !== undefined && isCovered;
}
