import Color from 'color';
import { useMemo } from 'react';
import { useThemeName } from './theme';

/** What lies under a pointer or finger on a glass surface; nothing where the usual feedback shows well. */
export function useGlassHoverPressBaseColor(color: string | undefined, enabled: boolean | undefined): string | undefined {
  const themeName = useThemeName();
  return useMemo(() => {
    if (!enabled || !color || themeName === 'light') return undefined;
    const surface = Color(color);
    return surface.alpha() === 1 ? undefined : surface.mix(Color('white'), 0.03).string();
  }, [color, enabled, themeName]);
}
