import { type ReactNode, createContext, useContext } from 'react';
import { Appearance, useColorScheme } from 'react-native';
import { type ColorName, type Palette, type Theme, type ThemeName, ThemesByName } from './palettes';

const ThemeOverrideContext = createContext<ThemeName | null>(null);

const getThemeOfDevice = (scheme: ReturnType<typeof Appearance.getColorScheme>): Theme =>
  ThemesByName[scheme === 'dark' ? 'dark' : 'light'];

/** The theme of the device, for code outside components. */
export const getCurrentTheme = (): Theme => getThemeOfDevice(Appearance.getColorScheme());

export function useTheme(): Theme {
  const ofDevice = getThemeOfDevice(useColorScheme());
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
