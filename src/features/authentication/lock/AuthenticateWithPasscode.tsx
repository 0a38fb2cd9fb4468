import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import { type LayerProps, useLayersStore } from '@/core/layout/layers';
import { lazy } from '@/core/layout/lazy';
import { useColors } from '@/core/ui/theme';
import { useLockStore } from './lockStore';
import { ZelvioLogoOverlay } from './ZelvioLogo';

const Question = lazy(() => import('./LockQuestion').then((module) => module.LockQuestion));

type Props = LayerProps & { onUnlocked: () => void };

/** Lies over the whole app while the lock isn't open: blank, or with the question for the passcode. */
function Cover({ layerId, maskOpacity, onUnlocked }: Props) {
  const translate = useTranslate();
  const { mainBackground } = useColors();
  const isAsking = useLockStore(({ cover }) => cover === 'question');
  const isClosing = useLayersStore(({ layersById }) => layersById[layerId]?.isClosing ?? true);
  // What lies beneath can't be left from here.
  useBackPressHandler(() => true);
  // It fades away, but is there at once: the system takes its picture of the app while it is being left.
  const fading = useAnimatedStyle(() => ({ opacity: maskOpacity.value }));
  return (
    <Animated.View
      role="dialog"
      aria-modal
      aria-label={translate('passcode.enter.title')}
      testID="passcode-lock"
      style={[StyleSheet.absoluteFill, { backgroundColor: mainBackground }, isClosing && fading]}
    >
      <ZelvioLogoOverlay isAtTop={isAsking} />
      {isAsking && <Question onUnlocked={onUnlocked} />}
    </Animated.View>
  );
}

export const AuthenticateWithPasscode = Object.assign(Cover, { preload: Question.preload });
