import { useFonts } from 'expo-font';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { LayerHost } from '@/core/layout/LayerHost';
import { FlyoutManager } from '@/core/layout/flyouts/FlyoutManager';
import { GlobalLoader } from '@/core/ui/components/GlobalLoader';
import { SkeletonColorRoot } from '@/core/ui/Skeleton';
import { fontSources } from '@/core/ui/fonts';
import { withContext } from '@/core/ui/legacy/withContext';
import { centralStore, start } from './startUp/start';

void start();

const Layers = withContext()(LayerHost);

export function App() {
  const [areFontsLoaded] = useFonts(fontSources);
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <Provider store={centralStore}>
          <FlyoutManager />
          <GlobalLoader />
          <SkeletonColorRoot>{areFontsLoaded && <Layers />}</SkeletonColorRoot>
        </Provider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}
