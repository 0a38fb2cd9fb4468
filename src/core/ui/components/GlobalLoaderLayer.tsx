import { useEffect } from 'react';
import { ActivityIndicator, type ActivityIndicatorProps, StyleSheet } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import { type LayerProps, addLayer, getTopmostLayer } from '@/core/layout/layers';
import { registerAppStatusChangeListener } from '@/core/util/appState';
import { useDebouncedLoader, useDebouncedValue } from '@/core/util/hooks';
import { Time } from '@/core/util/time';
import { answerPresses, useIsPressCovered } from '@/core/util/unansweredPresses';
import { CoreText } from '../CoreText';
import { CoreView, fillParent } from '../CoreView';
import type { ColorName } from '../palettes';
import { useColors } from '../theme';
import { useAnnouncement } from '../useAnnouncement';
import { type GlobalLoaderKind, useGlobalLoaderStore } from './globalLoader';

/** The kind on display. What changes back within one moment isn't seen. */
export function useDebouncedGlobalLoader(): GlobalLoaderKind | undefined {
  const kind = useGlobalLoaderStore((store) => (store['with-mask'] ? 'with-mask' : store['without-mask'] ? 'without-mask' : undefined));
  const isPressCovered = useIsPressCovered();
  return useDebouncedValue(kind ?? (isPressCovered ? 'with-mask' : undefined), 1, { trailing: true });
}

/** Stands once under the root, and shows or hides the loader's layer. */
export function GlobalLoader(): null {
  const kind = useDebouncedGlobalLoader();
  // The system shows something over the app: a picker, a prompt, a sheet to share with.
  useEffect(() => registerAppStatusChangeListener(answerPresses), []);
  useEffect(() => {
    if (!kind) return;
    const hasMask = kind === 'with-mask';
    return addLayer({
      transparent: !hasMask,
      shouldLayerStealFocusIfTopmost: false,
      isLoader: true,
      // Over whatever was pressed, the passcode lock too.
      zIndex: useIsPressCovered.getState() ? getTopmostLayer()?.zIndex : undefined,
      component: GlobalLoaderLayerComponent,
      props: { indicatorSize: 'large', indicatorColor: hasMask ? 'white' : 'text2' },
    });
  }, [kind]);
  return null;
}

type Props = { indicatorSize: ActivityIndicatorProps['size']; indicatorColor: ColorName };

/** Most answers have come by then. */
const USUAL = 5 * Time.SECOND;

export function GlobalLoaderLayerComponent({ maskOpacity, indicatorSize, indicatorColor }: Props & LayerProps) {
  const colors = useColors();
  const translate = useTranslate();
  // What can't be pressed can't be left either.
  useBackPressHandler(() => true);
  const lateText = useDebouncedLoader(true, USUAL) ? translate('payments.waiting') : undefined;
  useAnnouncement(lateText);
  const style = useAnimatedStyle(() => ({ opacity: interpolate(maskOpacity.value, [0, 0.5, 1], [0, 0, 1]) }));
  return (
    <Animated.View aria-modal style={[StyleSheet.absoluteFill, style]}>
      <CoreView role="progressbar" aria-label={translate('Accessibility.loading')} {...fillParent}>
        <ActivityIndicator size={indicatorSize} color={colors[indicatorColor]} style={StyleSheet.absoluteFill} />
      </CoreView>
      {lateText && (
        <CoreView position="absolute" left={20} right={20} top="50%" paddingTop={40} alignItems="center">
          <CoreView role="status" paddingHorizontal={15} paddingVertical={10} borderRadius={15} backgroundColor="invertedBackground">
            <CoreText.DescriptionLight color="invertedText" textAlign="center">
              {lateText}
            </CoreText.DescriptionLight>
          </CoreView>
        </CoreView>
      )}
    </Animated.View>
  );
}
