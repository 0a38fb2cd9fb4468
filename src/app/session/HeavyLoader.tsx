import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useIsOnline } from '@/core/api/useIsOnline';
import { dispatch, getReduxState, useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import type { LayerProps } from '@/core/layout/layers';
import { useLayerWhile } from '@/core/layout/useLayerWhile';
import { useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { HeavyLoaderProgress } from '@/core/ui/components/HeavyLoaderProgress';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { useAnnouncement } from '@/core/ui/useAnnouncement';
import { useOnce } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { type HeavyLoaderState, heavyLoaderSlice, selectHeavyLoader } from '@/store/session/heavyLoader';

const { hidden, hide, retryPressed } = heavyLoaderSlice.actions;
const selectIsVisible = (state: { heavyLoader: HeavyLoaderState }) => selectHeavyLoader(state).visible ?? false;

/** Stands once under the root, and shows or hides the loader's layer. The passcode lock lies above it, so neither waits for the other. */
export function HeavyLoader(): null {
  const isVisible = useReduxState(selectIsVisible);
  useLayerWhile(isVisible, layer, () => {
    // Shown again while it faded out.
    if (!getReduxState(selectIsVisible)) dispatch(hidden());
  });
  return null;
}

/** What is over sooner isn't seen, though nothing can be pressed meanwhile. */
const BRIEF_WAIT = 250;
/** How long it may take before more is said than that it is under way. */
const PATIENCE = 6 * Time.SECOND;

function HeavyLoaderLayer({ maskOpacity, open }: LayerProps) {
  const { config, retry, skipFadeIn } = useReduxState(selectHeavyLoader);
  const colors = useColors();
  const translate = useTranslate();
  const isOnline = useIsOnline();
  const insets = useWindowSafeAreaInsets();
  const onRetry = useReduxAction(retryPressed);
  const onLeave = useReduxAction(hide);
  // What can't be pressed can't be left either.
  useBackPressHandler(() => true);

  const isShownAtOnce = useOnce(Boolean(skipFadeIn || retry?.isShown));
  useEffect(() => {
    if (isShownAtOnce) maskOpacity.value = 1;
    const timer = setTimeout(open, isShownAtOnce ? 0 : BRIEF_WAIT);
    return () => clearTimeout(timer);
  }, [isShownAtOnce, maskOpacity, open]);
  const style = useAnimatedStyle(() => ({ opacity: maskOpacity.value }));

  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsSlow(true), PATIENCE);
    return () => clearTimeout(timer);
  }, []);

  const title = config?.mode === 'account' ? translate(`HeavyLoader.account.${config.tradingType}`) : translate('HeavyLoader.connecting');
  const hint = isOnline ? isSlow && translate('HeavyLoader.slow') : translate('HeavyLoader.offline');
  const failure = retry?.isShown && (retry.errorText ?? translate('UIControls.unableToConnect'));
  useAnnouncement(failure || title);
  return (
    <Animated.View
      aria-modal
      testID="heavy-loader"
      style={[StyleSheet.absoluteFill, { backgroundColor: colors.mainBackground, paddingBottom: insets.bottom }, style]}
    >
      {failure ? (
        <CoreView flex={1} alignItems="center" justifyContent="center" padding={20} gap={30}>
          <CoreText.Heading textAlign="center" lineHeight="compact" role="alert">
            {failure}
          </CoreText.Heading>
          <CoreView width="100%" maxWidth={360} gap={10}>
            <CoreButton.Primary text={retry.retryText ?? translate('UIControls.tryAgain')} onPress={() => onRetry()} />
            <CoreButton.Secondary text={translate('HeavyLoader.otherAccount')} onPress={() => onLeave()} />
          </CoreView>
        </CoreView>
      ) : (
        <CoreView flex={1} alignItems="center" justifyContent="center" padding={20} gap={24}>
          <CoreText.ContentTitle textAlign="center" role="alert">
            {title}
          </CoreText.ContentTitle>
          <HeavyLoaderProgress loaderColor={colors.brand} loaderBackgroundColor={colors.text1} loaderBackgroundOpacity={0.08} />
          <CoreText.DescriptionLight textAlign="center" color="text2" role="status" minHeight={48}>
            {hint || ''}
          </CoreText.DescriptionLight>
        </CoreView>
      )}
    </Animated.View>
  );
}

const layer = {
  component: HeavyLoaderLayer,
  transparent: true,
  animationConfig: { autoOpen: false },
  shouldLayerStealFocusIfTopmost: true,
  priority: { schedule: false, importance: 'high' },
} as const;
