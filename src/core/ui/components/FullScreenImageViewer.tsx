import { type ComponentType, useState } from 'react';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useBackPressHandler } from '@/core/layout/backPress';
import type { LayerProps } from '@/core/layout/layers';
import { useWindowDimensions, useWindowSafeAreaInsets } from '@/core/layout/windowMetrics';
import { useDebouncedLoader } from '@/core/util/hooks';
import { CoreButton } from '../CoreButton';
import { CoreImage } from '../CoreImage';
import { CoreView, fillParent } from '../CoreView';
import { Loader } from '../Loader';
import { Retry } from '../Retry';
import { ThemeOverride, useColors } from '../theme';
import { getScaledImageDimensions } from './getScaledImageDimensions';
import { Zoomable } from './Zoomable';

export type FullScreenImageViewerProps = {
  url: string;
  /** Of the picture itself. */
  width: number;
  height: number;
  /** Over the picture; without it there is a button that closes. */
  HeaderComponent?: ComponentType<{ imageUrl: string; close: () => void }>;
};

export function FullScreenImageViewer({ url, width, height, HeaderComponent, close }: FullScreenImageViewerProps & LayerProps) {
  const window = useWindowDimensions();
  const insets = useWindowSafeAreaInsets();
  const { white, overlay, transparent } = useColors();
  const translate = useTranslate();
  const size = getScaledImageDimensions(width, height, window.width, window.height);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [attempt, setAttempt] = useState(0);
  const isSlow = useDebouncedLoader(state === 'loading');
  useBackPressHandler(() => {
    close();
    return true;
  });
  return (
    <CoreView flex={1} role="dialog" aria-modal aria-label={translate('Accessibility.picture')} testID="image-viewer">
      <Zoomable width={window.width} height={window.height} content={size} minZoom={1} maxZoom={5} doubleTapZoom={2.5}>
        <CoreView flex={1} alignItems="center" justifyContent="center">
          <CoreImage key={attempt} source={url} {...size} onLoad={() => setState('loaded')} onError={() => setState('failed')} />
        </CoreView>
      </Zoomable>
      {isSlow && <Loader {...fillParent} pointerEvents="none" indicatorSize="large" indicatorColor={white} />}
      {state === 'failed' && (
        <ThemeOverride themeName="dark">
          <Retry
            {...fillParent}
            backgroundColor={transparent}
            onRetry={() => {
              setState('loading');
              setAttempt(attempt + 1);
            }}
          />
        </ThemeOverride>
      )}
      <CoreView position="absolute" top={insets.top} left={0} right={0} pointerEvents="box-none">
        {HeaderComponent ? (
          <HeaderComponent imageUrl={url} close={() => close()} />
        ) : (
          <CoreButton.Icon
            icon="ic_close"
            iconSize={32}
            iconColor={white}
            // Also seen on a bright picture that is as high as the screen.
            backgroundColor={overlay}
            alignSelf="flex-start"
            margin={10}
            aria-label={translate('Accessibility.close')}
            onPress={() => close()}
          />
        )}
      </CoreView>
    </CoreView>
  );
}
