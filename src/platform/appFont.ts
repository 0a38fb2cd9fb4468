import { loadAsync, useFonts } from 'expo-font';

/** One family a weight, so that no system thickens letters on its own. */
const files = {
  ZelvioSans350: require('~/assets/fonts/ZelvioSans350.ttf'),
  ZelvioSans400: require('~/assets/fonts/ZelvioSans400.ttf'),
  ZelvioSans420: require('~/assets/fonts/ZelvioSans420.ttf'),
  ZelvioSans450: require('~/assets/fonts/ZelvioSans450.ttf'),
  ZelvioSans500: require('~/assets/fonts/ZelvioSans500.ttf'),
  ZelvioSans600: require('~/assets/fonts/ZelvioSans600.ttf'),
  'ZelvioSans350-tnum': require('~/assets/fonts/ZelvioSans350-tnum.ttf'),
  'ZelvioSans500-tnum': require('~/assets/fonts/ZelvioSans500-tnum.ttf'),
};

export const loadAppFont = (): Promise<void> => loadAsync(files);

/** Whether text can be drawn. The system's own letters are better than none. */
export function useIsAppFontReady(): boolean {
  const [isLoaded, error] = useFonts(files);
  return isLoaded || error !== null;
}
