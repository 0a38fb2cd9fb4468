import { type Theme, ThemesByName } from './palettes';
import { withOpacity } from './withOpacity';

type Shadow = { theme: Pick<Theme, 'name'>; color?: string; opacity?: number; radius?: number; offset?: { width: number; height: number } };

/** A shadow; in a dark theme, where it can't be seen, a line around the box that takes no room. */
export function getShadowStyles({ theme, color = '#0A0C1E', opacity = 0.12, radius = 16, offset = { width: 0, height: 4 } }: Shadow) {
  return {
    boxShadow:
      theme.name === 'light'
        ? `${offset.width}px ${offset.height}px ${radius}px ${withOpacity(color, opacity)}`
        : `0 0 0 1px ${ThemesByName[theme.name].colors.shadowSubstituteStroke}`,
  };
}
