import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { useWindowDimensions, useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { getMotionDuration } from '@/core/ui/animations/motion';
import { BrandLogo } from '@/core/ui/components/BrandLogo';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';

const HEIGHT = 30;
const HEIGHT_WITH_SLOGAN = 62;

export function ZelvioLogo({ slogan }: { slogan?: boolean }) {
  const translate = useTranslate();
  return (
    <CoreView height={slogan ? HEIGHT_WITH_SLOGAN : HEIGHT} alignItems="center" justifyContent="space-between">
      <BrandLogo height={HEIGHT} />
      {slogan && (
        <CoreText.DescriptionLight color="text2" lineHeight="compact" allowFontScaling={false}>
          {translate('passcode.slogan')}
        </CoreText.DescriptionLight>
      )}
    </CoreView>
  );
}

/** A blank cover with the logo in the middle, which rises to the header when there is something to ask. */
export function ZelvioLogoOverlay({ isAtTop = false }: { isAtTop?: boolean }) {
  const { height } = useWindowDimensions();
  const { top } = useWindowSafeAreaInsets();
  const middle = (height - HEIGHT_WITH_SLOGAN) / 2;
  const inHeader = top + (useScreenHeaderHeight() - top - HEIGHT) / 2;
  const transform = isAtTop ? [{ translateY: inHeader }, { scale: 0.6 }] : [{ translateY: middle }, { scale: 1 }];
  return (
    <CoreView backgroundColor="mainBackground" alignItems="center" style={StyleSheet.absoluteFill}>
      <Animated.View
        style={{
          transform,
          transitionProperty: 'transform',
          transitionDuration: getMotionDuration(200),
        }}
      >
        <ZelvioLogo slogan={!isAtTop} />
      </Animated.View>
    </CoreView>
  );
}
