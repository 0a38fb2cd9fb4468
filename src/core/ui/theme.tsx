import { type ReactNode, createContext, use, useContext, useSyncExternalStore } from 'react';
import { followColorScheme, getColorScheme } from '@/platform/colorScheme';
import { type ColorCode, type ColorName, type Palette, type Theme, type ThemeName, ThemesByName } from './palettes';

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

/** Around the whole app: what only names a colour hears of the device's other theme by it. */
export const ThemeRoot = ({ children }: { children: ReactNode }) => <ThemeOverride themeName={useThemeName()}>{children}</ThemeOverride>;

const isColorName = (value: unknown): value is ColorName => typeof value === 'string' && value in ThemesByName.light.colors;

/** What a name stands for where it is drawn, and any other value as it is. Only while drawing, but also where no hook may stand. */
export function readColor<Value>(value: Value): Exclude<Value, ColorName> | ColorCode {
  if (!isColorName(value)) return value as Exclude<Value, ColorName>;
  // oxlint-disable-next-line react-hooks/rules-of-hooks -- `use` may stand behind a condition, and whoever draws calls this.
  const themeName = use(ThemeOverrideContext);
  return (themeName ? ThemesByName[themeName] : getCurrentTheme()).colors[value];
}

/** The colour of a gain or a loss, as it reads at `precision` decimals. */
export function getThemeColorNameForNumber(value: number, precision: number | undefined, zeroColorName: ColorName): ColorName {
  const shown = precision === undefined ? value : Number(value.toFixed(precision));
  return shown > 0 ? 'positive' : shown < 0 ? 'negative' : zeroColorName;
}
