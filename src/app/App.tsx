/*
 * Draws the root of the app: providers outermost, then the error boundary, then the app-wide
 * notices and loaders beside the layers. Importing it already holds the splash screen, and the
 * first render of App calls start(). The layers wait until the font is ready and a translation
 * language is set, while the notices and loaders are drawn without waiting. SplashScreenEnd then
 * reads the central store to decide when the splash screen may go.
 */
import { Fragment, useEffect, useState } from 'react';
import { SafeAreaProvider, initialWindowMetrics } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { useReduxState } from '@/core/centralStore/centralStore';
import { localisationStore } from '@/core/l10n/localisationStore';
import { FlyoutManager } from '@/core/layout/flyouts/FlyoutManager';
import { LayerHost } from '@/core/layout/LayerHost';
import { GlobalLoader } from '@/core/ui/components/GlobalLoaderLayer';
import { withContext } from '@/core/ui/legacy/withContext';
import { SkeletonColorRoot } from '@/core/ui/Skeleton';
import { ThemeRoot } from '@/core/ui/theme';
import { KeyboardListener } from '@/core/util/keyboard';
import { NotificationBannersManager } from '@/features/notifications/NotificationBannersManager';
import { useIsAppFontReady } from '@/platform/appFont';
import { GestureRoot } from '@/platform/GestureRoot';
import { AppNativeModule } from '@/platform/shell';
import { selectApp } from '@/store/customer/appSlice';
import { selectHeavyLoader } from '@/store/session/heavyLoader';
import { ErrorBoundary } from './ErrorBoundary';
import { AppNotices } from './notices/AppNotices';
import { ConnectionStatusBar } from './notices/ConnectionStatusBar';
import { HeavyLoader } from './session/HeavyLoader';
import type { ShellConfig } from './startUp/nativeConfig';
import { centralStore, start } from './startUp/start';
import { WithAssets } from './web/WithAssets';

// Runs on import, before anything is rendered.
AppNativeModule.keepSplashScreen();

/** Lets the first screen draw beneath it. */
const SPLASH_DELAY = 300;

/**
 * Made once out here: a component type created during render would be new each time, and React
 * would remount all the layers.
 */
const Layers = withContext()(LayerHost);
const AssetGate = __WEB_BUNDLE__ ? WithAssets : Fragment;

/** Stays until there is something to see: the first screen, or why that takes long. */
function SplashScreenEnd(): null {
  const { isInitialized } = useReduxState(selectApp);
  const { visible: isLoaderShown } = useReduxState(selectHeavyLoader);
  const isOver = isInitialized || isLoaderShown;
  // If the loader gives way to an initialised app without a gap, isOver stays true and no second
  // timer is set.
  useEffect(() => {
    if (isOver) setTimeout(AppNativeModule.hideSplashScreen, SPLASH_DELAY);
  }, [isOver]);
  return null;
}

/**
 * Kept outside the component, as React state would be lost with the unmount.
 */
let isStarted = false;
/** Android ends the app's window at another text size, for example, and draws the app anew while its code goes on. */
function startOnce(nativeConfig: ShellConfig | undefined): void {
  if (!isStarted) void start(nativeConfig);
  isStarted = true;
}

export function App({ nativeConfig }: { nativeConfig?: ShellConfig }) {
  // As a state initialiser it runs during the first render of each mount, before the children
  // render; an effect would come after them.
  useState(() => startOnce(nativeConfig));
  const isFontReady = useIsAppFontReady();
  const areTextsLoaded = localisationStore((store) => store.currentTranslationLanguageCode !== '');
  const isReady = isFontReady && areTextsLoaded;
  // ErrorBoundary catches only what is drawn beneath it, not errors of the providers around it.
  return (
    <GestureRoot>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <Provider store={centralStore}>
          <ThemeRoot>
            <ErrorBoundary>
              <KeyboardListener />
              <FlyoutManager />
              <GlobalLoader />
              <HeavyLoader />
              <AppNotices />
              <NotificationBannersManager />
              <AssetGate>
                {isReady && <SplashScreenEnd />}
                <SkeletonColorRoot>{isReady && <Layers />}</SkeletonColorRoot>
                {isReady && <ConnectionStatusBar />}
              </AssetGate>
            </ErrorBoundary>
          </ThemeRoot>
        </Provider>
      </SafeAreaProvider>
    </GestureRoot>
  );
}
