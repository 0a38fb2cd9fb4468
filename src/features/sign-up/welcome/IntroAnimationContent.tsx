/*
 * Shows the welcome scenes as an endless carousel. The shared position is a fractional scene
 * number that may run past the last scene or below zero; Passing places a scene by its distance
 * from it, and PassingCoin blends the coin's places on either side of it. The parent owns the
 * settled index: a drag writes position directly and reports the index at its end, while an index
 * that comes from the parent is animated by the effect. A second shared value, slide, moves scenes
 * and coin away for the sign-in form.
 */
import { type ReactNode, useEffect, useRef } from 'react';
import { GestureDetector, useExclusiveGestures, usePanGesture, useTapGesture } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  type EasingFunction,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useReduxState } from '@/core/centralStore/centralStore';
import { useContainerDimensions } from '@/core/layout/container';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { useEventCallback } from '@/core/util/hooks';
import { useFxFee } from '@/features/wallets/useFxFee';
import { selectGeoIpCountryCode } from '@/store/customer/appSlice';
import { Coin } from './Coin';
import { type Route, coins, drawings } from './scenes';
import { useWelcomeIntroConfig } from './useWelcomeIntroConfig';
import { WelcomeIntroScene } from './WelcomeIntroScene';

const currencies: Readonly<Record<string, string>> = { AU: 'AUD', GB: 'GBP' };

/** How far a scene is from the one on display, the shorter way round. */
export function getSceneDistance(scene: number, position: number, count: number): number {
  'worklet';
  // The second remainder turns negative differences positive: scene 0 seen from position 4.5 of 5
  // gives -4.5, then 0.5. Scene 4 from position 0 gives 4, more than half of 5, so it becomes -1
  // and stands on the left.
  const distance = (((scene - position) % count) + count) % count;
  return distance > count / 2 ? distance - count : distance;
}

type Props = {
  routes: readonly Route[];
  /** After the last scene comes the first: the index just counts on. */
  currentSceneIndex: number;
  onSceneIndexChange: (index: number) => void;
  areTouchGesturesEnabled: boolean;
  onInteractionStart: () => void;
  onInteractionEnd: () => void;
  leaving: Leaving;
};

/** As the sign-in form comes (from 0 to 1), the scenes leave to the left, and the coin goes to its place in the brand's mark. */
export type Leaving = { slide: SharedValue<number>; distance: number; coin: { x: number; y: number; radius: number } };

/** The scenes pass by, and their one coin goes from each to the next. */
export function IntroAnimationContent({
  routes,
  currentSceneIndex,
  onSceneIndexChange,
  areTouchGesturesEnabled,
  onInteractionStart,
  onInteractionEnd,
  leaving,
}: Props) {
  const { width } = useContainerDimensions();
  const geoIpCountryCode = useReduxState(selectGeoIpCountryCode);
  const fxFee = useFxFee();
  const currency = currencies[geoIpCountryCode ?? ''] ?? 'EUR';

  const position = useSharedValue(currentSceneIndex);
  // The index that position was last sent to. settle sets it before the parent learns of the
  // index, so the effect below finds them equal and doesn't start a second, slower move.
  const target = useRef(currentSceneIndex);
  const moveTo = useEventCallback((index: number, duration: number, easing: EasingFunction) => {
    target.current = index;
    position.value = withTiming(index, { duration: getMotionDuration(duration), easing });
  });
  useEffect(() => {
    if (target.current !== currentSceneIndex) moveTo(currentSceneIndex, 850, Easing.inOut(Easing.cubic));
  }, [currentSceneIndex, moveTo]);

  const settle = useEventCallback((index: number) => {
    moveTo(index, 450, Easing.out(Easing.cubic));
    if (index !== currentSceneIndex) onSceneIndexChange(index);
    // Needed above all when a swipe falls back: the index is unchanged then, and nothing else
    // would start the parent's timer again.
    onInteractionEnd();
  });
  const pan = usePanGesture({
    enabled: areTouchGesturesEnabled,
    activeOffsetX: [-10, 10],
    failOffsetY: [-20, 20],
    onActivate: () => scheduleOnRN(onInteractionStart),
    onUpdate({ translationX }) {
      // Dragging left counts up: with a width of 400, a drag of -100 from scene 2 gives 2.25.
      position.value = currentSceneIndex - translationX / width;
    },
    onDeactivate({ translationX, velocityX }) {
      // A fifth of a second at the final speed is added to the way. With a width of 390, a swipe
      // of -60 at -400 points a second counts as -140, beyond 130, so the next scene comes.
      const isFar = Math.abs(translationX + velocityX / 5) > width / 3;
      scheduleOnRN(settle, currentSceneIndex - (isFar ? Math.sign(translationX) : 0));
    },
  });
  const next = useEventCallback(() => onSceneIndexChange(currentSceneIndex + 1));
  const tap = useTapGesture({ enabled: areTouchGesturesEnabled, onActivate: () => scheduleOnRN(next) });
  return (
    <GestureDetector gesture={useExclusiveGestures(pan, tap)}>
      <Animated.View style={{ flex: 1 }}>
        {routes.map(({ key }, index) => (
          <Passing key={key} index={index} count={routes.length} {...{ position, width, leaving }}>
            <WelcomeIntroScene sceneName={key} {...{ fxFee, currency, geoIpCountryCode }} />
          </Passing>
        ))}
        <PassingCoin {...{ routes, position, leaving }} />
      </Animated.View>
    </GestureDetector>
  );
}

type PassingProps = {
  index: number;
  count: number;
  position: SharedValue<number>;
  width: number;
  leaving: Leaving;
  children: ReactNode;
};

function Passing({ index, count, position, width, leaving: { slide, distance: way }, children }: PassingProps) {
  const passing = useAnimatedStyle(() => {
    const distance = getSceneDistance(index, position.value, count);
    // A scene fades faster than it moves: half a width away its opacity is 0.4, and from 5/6 on it
    // is 0. At a whole width it leaves the layout.
    return {
      opacity: Math.max(0, 1 - 1.2 * Math.abs(distance)),
      display: Math.abs(distance) < 1 ? 'flex' : 'none',
      transform: [{ translateX: distance * width - slide.value * way }],
    };
  });
  return <Animated.View style={[{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 }, passing]}>{children}</Animated.View>;
}

/**
 * The coin is laid out at this size and then scaled: a radius of 20 gives 0.4. Half of it is taken
 * off both shifts, so that the coin's middle lands on its place.
 */
const COIN_SIZE = 100;

function PassingCoin({
  routes,
  position,
  leaving: { slide, coin },
}: Pick<Props, 'routes' | 'leaving'> & { position: SharedValue<number> }) {
  const container = useContainerDimensions();
  const { sceneImageSize, sceneImageForceDimensions: forced, sceneImageContainerStyle } = useWelcomeIntroConfig();
  const drawing = drawings[sceneImageSize];
  const picture = sceneImageSize === 'small' ? { width: 790, height: 844 } : { width: 651, height: 547 };
  // Follows the way the picture is fitted, so that the coin keeps its place in the drawing:
  // contain takes the smaller ratio, anything else the larger.
  const fit = forced?.resizeMode === 'contain' ? Math.min : Math.max;
  const scale = forced ? fit(forced.width / picture.width, forced.height / picture.height) : 1;
  const middle = {
    x: container.width / 2,
    y:
      (sceneImageSize === 'small'
        ? (sceneImageContainerStyle.top ?? 0) + container.height / 2
        : container.height - (forced?.height ?? 0) / 2) +
      drawing.offset * scale,
  };
  const unit = drawing.scale * scale;
  const places = routes.map(({ key }) => coins[key]);
  const passing = useAnimatedStyle(() => {
    const index = Math.floor(position.value);
    const progress = position.value - index;
    // Wraps both ways, as position may be negative: at -0.5 of 5 scenes the index is -1, so the
    // coin is halfway between places 4 and 0.
    const from = places[((index % places.length) + places.length) % places.length]!;
    const to = places[(((index + 1) % places.length) + places.length) % places.length]!;
    const place = (name: 'x' | 'y' | 'radius', origin: number) => {
      const here = origin + (from[name] + (to[name] - from[name]) * progress) * unit;
      // At slide 1 the scene's place cancels out, so the coin ends in the mark wherever position
      // stood.
      return here + (coin[name] - here) * slide.value;
    };
    return {
      transform: [
        { translateX: place('x', middle.x) - COIN_SIZE / 2 },
        { translateY: place('y', middle.y) - COIN_SIZE / 2 },
        { scale: (2 * place('radius', 0)) / COIN_SIZE },
      ],
    };
  });
  return (
    <Animated.View aria-hidden pointerEvents="none" style={[{ position: 'absolute', top: 0, left: 0 }, passing]}>
      <Coin size={COIN_SIZE} />
    </Animated.View>
  );
}
