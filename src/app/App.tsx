import { useFonts } from 'expo-font';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { LayerHost } from '@/core/layout/LayerHost';
import { startLayout, TabsContentOutlet } from '@/core/layout/RootLayer';
import { startListeningToBackButton } from '@/core/layout/backPress';
import { registerTabsFrame } from '@/core/layout/registry';
import { showTabs, startFollowingTabs } from '@/core/layout/tabs';
import { startFollowingWindow } from '@/core/layout/windowMetrics';
import { fontSources } from '@/core/ui/fonts';
import { ThemeNameSchema } from '@/core/ui/palettes';
import { ThemeOverride } from '@/core/ui/theme';
import { galleryTab, gallerySections } from './gallery/gallery';

const query = new URLSearchParams(globalThis.location?.search);
const theme = ThemeNameSchema.safeParse(query.get('theme')).data;

registerTabsFrame(TabsContentOutlet);
startLayout();
startFollowingTabs();
startFollowingWindow();
startListeningToBackButton();
showTabs(galleryTab.id);
void gallerySections.find(({ name }) => name === query.get('gallery'))?.screen.open({}, { behaviour: 'navigate' });

export function App() {
  const [areFontsLoaded] = useFonts(fontSources);
  if (!areFontsLoaded) return null;
  const app = (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <LayerHost />
    </GestureHandlerRootView>
  );
  return theme ? <ThemeOverride themeName={theme}>{app}</ThemeOverride> : app;
}
