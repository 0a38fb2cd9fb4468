import { type ReactNode, createContext, useContext, useSyncExternalStore } from 'react';
import { followColorScheme, getColorScheme } from '@/platform/colorScheme';
import { type ColorName, type Palette, type Theme, type ThemeName, ThemesByName } from './palettes';

const ThemeOverrideContext = createContext<ThemeName | null>(null);

/** The customer's choice, else that of the device. For code outside components. */
export const getCurrentTheme = (): Theme => ThemesByName[getColorScheme()];

const followers = new Set<() => void>();
let isFollowing = false;

/** One listener for all components: in a browser, lists spent more time on those of their rows than on drawing them. */
function followDevice(follow: () => void): () => void {
  if (!isFollowing) followColorScheme(() => [...followers].forEach((call) => call()));
  isFollowing = true;
  followers.add(follow);
  return () => void followers.delete(follow);
}

export function useTheme(): Theme {
  const ofDevice = useSyncExternalStore(followDevice, getCurrentTheme);
  const override = useContext(ThemeOverrideContext);
  return override ? ThemesByName[override] : ofDevice;
}

export const useColors = (): Palette => useTheme().colors;
export const useThemeName = (): ThemeName => useTheme().name;
export const useThemeContentType = (): 'dark' | 'light' => useTheme().contentType;

/** Draws its children in another theme. */
export function ThemeOverride({ themeName, children }: { themeName: ThemeName; children?: ReactNode }) {
  return <ThemeOverrideContext.Provider value={themeName}>{children}</ThemeOverrideContext.Provider>;
}

/** The colour of a gain or a loss, as it reads at `precision` decimals. */
export function getThemeColorNameForNumber(value: number, precision: number | undefined, zeroColorName: ColorName): ColorName {
  const shown = precision === undefined ? value : Number(value.toFixed(precision));
  return shown > 0 ? 'positive' : shown < 0 ? 'negative' : zeroColorName;
}
