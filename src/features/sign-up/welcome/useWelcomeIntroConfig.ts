import type { ViewStyle } from 'react-native';
import { useContainerDimensions } from '@/core/layout/container';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { PhoneLayoutWidthThreshold, type Size } from '@/core/layout/windowThresholds';
import type { ImageAssetProps } from '@/core/ui/createImageAssetComponent';
import { DeviceHeights } from '@/core/ui/DeviceHeights';

export type WelcomeIntroConfig = {
  /** Larger, the words would run into the picture. */
  mostFontScale: number;
  headerTitleFontSize: number;
  headerTitleLineHeight: number;
  headerTitleNumberOfLines: number;
  headerTitleAdjustFontSizeToFit: boolean;
  headerUseFinePrint: boolean;
  sceneImageSize: 'small' | 'large';
  sceneImageForceDimensions?: Required<NonNullable<ImageAssetProps['forceDimensions']>>;
  sceneImageContainerStyle: ViewStyle & { top?: number };
  sceneTextContainerStyle: ViewStyle;
};

/** What the text takes of a tablet's height. */
const TABLET_TEXT_HEIGHT = 250;

export function getWelcomeIntroConfig(window: Size, container: Size): WelcomeIntroConfig {
  const overText = { position: 'absolute', top: 0, left: 0, right: 0, alignItems: 'center' } as const;
  const phone = {
    mostFontScale: 1.3,
    headerTitleNumberOfLines: 2,
    headerTitleAdjustFontSizeToFit: true,
    headerUseFinePrint: true,
    sceneImageSize: 'small',
    sceneImageContainerStyle: { ...overText, height: container.height, justifyContent: 'center' },
  } as const;
  if (window.height <= DeviceHeights.iPhone8) {
    // Text and picture move apart, or the coin would lie on the risk warning.
    const shift = (DeviceHeights.iPhone8 - window.height) / 2;
    return {
      ...phone,
      sceneImageContainerStyle: { ...phone.sceneImageContainerStyle, top: shift },
      mostFontScale: 1.1,
      headerTitleFontSize: 22,
      headerTitleLineHeight: 30,
      sceneImageForceDimensions: { width: container.width, height: 600, resizeMode: 'cover' },
      sceneTextContainerStyle: { ...overText, top: Math.max(60, 100 - shift) },
    };
  }
  if (window.width < PhoneLayoutWidthThreshold) {
    return { ...phone, headerTitleFontSize: 27, headerTitleLineHeight: 40, sceneTextContainerStyle: { ...overText, top: 130 } };
  }
  const isCompact = container.height <= 600;
  return {
    mostFontScale: 1.3,
    headerTitleFontSize: isCompact ? 27 : 34,
    headerTitleLineHeight: isCompact ? 40 : 45,
    headerTitleNumberOfLines: 3,
    headerTitleAdjustFontSizeToFit: false,
    headerUseFinePrint: false,
    sceneImageSize: 'large',
    sceneImageForceDimensions: { width: container.width, height: container.height - TABLET_TEXT_HEIGHT, resizeMode: 'contain' },
    sceneImageContainerStyle: { position: 'absolute', bottom: 0, left: 0, right: 0, alignItems: 'center' },
    sceneTextContainerStyle: { paddingTop: isCompact ? 35 : 50 },
  };
}

export const useWelcomeIntroConfig = (): WelcomeIntroConfig => getWelcomeIntroConfig(useWindowDimensions(), useContainerDimensions());
