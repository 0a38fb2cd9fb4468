/*
 * Draws the start screen of a logged-out visitor and moves it between the entry buttons and the
 * log-in form. The shared value slide runs from 0 (buttons) to 1 (form), and the styles of the
 * entries, form, brand line, coin and scenes follow it, while isFormOpen flips at once for what
 * can't wait for the animation. After mounting, slideTo is the one place that changes both, which
 * keeps them in step. The keyboard acts separately: it shrinks the brand line and in the end hides
 * the header.
 */
import { useEffect, useState } from 'react';
import Animated, { Easing, useAnimatedStyle, useDerivedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { useBackPressHandler } from '@/core/layout/backPress';
import { ContainerProvider, useContainerDimensions, useContainerSafeAreaInsets } from '@/core/layout/container';
import { CoreKeyboardAvoidingView } from '@/core/layout/keyboardAvoidance';
import { lazy } from '@/core/layout/lazy';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { Clipped } from '@/core/ui/clipped';
import { BrandLogo } from '@/core/ui/components/BrandLogo';
import { CoreView } from '@/core/ui/CoreView';
import { useHeightWithText } from '@/core/ui/fontScale';
import { getAppVariant } from '@/core/util/appVariant';
import { isRunningInPlaywrightEnvironment } from '@/core/util/automation';
import { spawnSafe } from '@/core/util/spawnSafe';
import { dismissKeyboard, isKeyboardVisible } from '@/platform/keyboard';
import { keyboardHeight } from '@/platform/keyboardHeight';
import { BackButton } from './welcome/BackButton';
import { BrandLine } from './welcome/BrandLine';
import { Coin } from './welcome/Coin';
import { SlideDuration } from './welcome/Sliding';
import { WelcomeEntries } from './welcome/WelcomeEntries';
import { CoinRadius, LoginFormConstants, MarkSize, getWelcomeLayout } from './welcome/welcomeLayout';
import { WelcomeSignInFormContent } from './welcome/WelcomeSignInFormContent';

const FeatureAppDevOptions = lazy(() => import('./welcome/FeatureAppDevOptions').then((module) => module.FeatureAppDevOptions));
const WelcomeIntro = lazy(() => import('./welcome/WelcomeIntro').then((module) => module.WelcomeIntro));

/** What stands there while nobody is logged in: the first buttons, or the form at once where somebody has logged in before. */
export function WelcomeScreenContent() {
  const size = useContainerDimensions();
  const insets = useContainerSafeAreaInsets();
  // The same height goes into the layout and into the form's minHeight below, so the space
  // reserved and the space taken agree when the font scale changes.
  const formHeight = useHeightWithText(LoginFormConstants.FormHeight, LoginFormConstants.FormLineHeight);
  const { isWide, logo, line, intro, form } = getWelcomeLayout(size, insets, formHeight);

  useEffect(
    () => spawnSafe('Country', async () => (await import('./create-account/geoIpCountry')).fetchAndSaveGeoIpCountryCodeInState()),
    [],
  );

  // A test comes to log in.
  const [isFormFirst] = useState(() => appLocalStorage.get('lastLogInSubSystem') !== undefined || isRunningInPlaywrightEnvironment());
  // Starts at the end that matches isFormFirst, so nothing slides on the first display.
  const slide = useSharedValue(isFormFirst ? 1 : 0);
  const [isFormOpen, setIsFormOpen] = useState(isFormFirst);
  // False only while the form came first and nobody has gone back from it yet. The first slideTo
  // sets it for good.
  const [isGreeted, setIsGreeted] = useState(!isFormFirst);
  // The scenes need a height of at least 500, and aren't mounted for somebody who starts at the
  // form until they go back.
  const hasScenes = isGreeted && size.height >= 500;
  // State changes at once and the animation follows. A new target during a slide starts from the
  // value reached so far, so going back halfway simply reverses.
  const slideTo = (target: 0 | 1) => {
    setIsFormOpen(target === 1);
    setIsGreeted(true);
    slide.value = withTiming(target, { duration: getMotionDuration(SlideDuration), easing: Easing.inOut(Easing.cubic) });
  };
  // With the keyboard up, the first press only closes it and the form stays; the next one slides
  // back to the buttons. The event is logged for both presses.
  const goBack = (sourceUI: string) => {
    if (isKeyboardVisible()) dismissKeyboard();
    else slideTo(0);
    AmplitudeLogger.logEvent('log-in-back-to-welcome', { sourceUI });
  };
  // Returning true marks the press as handled. The handler is off at the buttons, and also when
  // the form came first, so there the Android back button keeps its usual effect.
  useBackPressHandler(() => {
    goBack('android-back-button');
    return true;
  }, isFormOpen && isGreeted);

  // Each side is taken out of the layout only at the far end of the slide. In between, both are
  // displayed, and both stay mounted throughout.
  const entriesStyle = useAnimatedStyle(() => ({ display: slide.value === 1 ? 'none' : 'flex' }));
  const formStyle = useAnimatedStyle(() => ({ display: slide.value === 0 ? 'none' : 'flex' }));
  // Where they stand one above the other, the keyboard takes the line's room, and in the end the logo's.
  const room = useDerivedValue(() => line.room - (isWide ? 0 : Math.max(0, keyboardHeight.value - insets.bottom)));
  const lineStyle = useAnimatedStyle(() => {
    // The mark shrinks once the room is less than its full height: with 60 of room for a mark of
    // 120, scale is 0.5. The clamp keeps a negative room from flipping it.
    const scale = Math.max(0, Math.min(1, room.value / (MarkSize.height * line.scale)));
    return {
      opacity: Math.max(0, Math.min(1, 6 * scale - 1)),
      transform: [
        { translateX: hasScenes ? (size.width + 80) * (1 - slide.value) : 0 },
        { translateY: (room.value - line.room) / 2 },
        { scale },
      ],
    };
  });
  // Room turns negative once the keyboard has taken more than the line had, which is when it
  // reaches the logo.
  const headerStyle = useAnimatedStyle(() => ({ opacity: room.value < 0 ? 0 : 1 }));
  const introStyle = useAnimatedStyle(() => ({ display: slide.value === 1 ? 'none' : 'flex' }));
  // Until it is there, the coin is still with the scenes.
  const coinStyle = useAnimatedStyle(() => ({ opacity: slide.value === 1 || !hasScenes ? 1 : 0 }));
  // Sizes the coin here and also gives its centre to the scenes, in coordinates of their own box:
  // line.left 20, radius 30 and intro.left 0 make x 50. Both must use the same radius to meet.
  const coinRadius = CoinRadius * line.scale;
  const slideProps = { slide, distance: form.width };
  return (
    <CoreView flex={1} backgroundColor="mainBackground" overflow={Clipped}>
      <Animated.View
        aria-hidden
        pointerEvents="none"
        style={[{ position: 'absolute', left: line.left, top: line.top, transformOrigin: 'left center' }, lineStyle]}
      >
        <BrandLine width={size.width - line.left} scale={line.scale} />
        <Animated.View style={[{ position: 'absolute', top: 0, left: 0 }, coinStyle]}>
          <Coin size={2 * coinRadius} />
        </Animated.View>
      </Animated.View>
      {hasScenes && (
        <Animated.View style={[{ position: 'absolute', ...intro }, introStyle]}>
          <ContainerProvider value={{ ...intro, insets }}>
            <WelcomeIntro
              isActive={!isFormOpen}
              leaving={{
                slide,
                distance: size.width,
                coin: { x: line.left + coinRadius - intro.left, y: line.top + coinRadius - intro.top, radius: coinRadius },
              }}
            />
          </ContainerProvider>
        </Animated.View>
      )}
      <CoreKeyboardAvoidingView
        position="absolute"
        top={0}
        bottom={form.bottom}
        left={form.left}
        width={form.width}
        justifyContent="flex-end"
        pointerEvents="box-none"
      >
        <CoreView minHeight={formHeight} justifyContent="flex-end" paddingHorizontal={20} pointerEvents="box-none">
          <Animated.View style={formStyle}>
            <WelcomeSignInFormContent {...slideProps} isOpen={isFormOpen} />
          </Animated.View>
          <Animated.View pointerEvents="box-none" style={[{ position: 'absolute', left: 20, right: 20, bottom: 0 }, entriesStyle]}>
            <WelcomeEntries
              {...slideProps}
              onLogInPress={() => {
                AmplitudeLogger.logEvent('welcome-log-in-tap');
                slideTo(1);
              }}
            />
          </Animated.View>
        </CoreView>
      </CoreKeyboardAvoidingView>
      <Animated.View pointerEvents="box-none" style={[{ position: 'absolute', left: 0, right: 0, top: logo.top }, headerStyle]}>
        <BrandLogo height={logo.height} style={{ position: 'absolute', left: logo.left }} />
        {isFormOpen && (
          <BackButton
            onPress={() => goBack('ui-back-button')}
            style={{ position: 'absolute', left: isWide ? Math.max(0, logo.left - 52) : 12, top: logo.height / 2 - 17 }}
          />
        )}
        {getAppVariant() === 'internal' && <FeatureAppDevOptions style={{ position: 'absolute', right: 12, top: logo.height + 12 }} />}
      </Animated.View>
    </CoreView>
  );
}
