import { renderHook } from '@testing-library/react';
import type { ThemeName } from './palettes';
import { ThemeOverride } from './theme';
import { useGlassHoverPressBaseColor } from './useGlassHoverPressBaseColor';

test.each<[ThemeName, string, boolean, string | undefined]>([
  ['dark', 'rgba(0, 0, 0, 0.5)', true, 'rgba(22, 22, 22, 0.515)'],
  ['dark', 'rgba(0, 0, 0, 0.5)', false, undefined],
  ['navy', '#000000', true, undefined],
  ['light', 'rgba(0, 0, 0, 0.5)', true, undefined],
])('in the %s theme, %s (glass: %s) gets %s', (themeName, color, enabled, expected) => {
  const { result } = renderHook(() => useGlassHoverPressBaseColor(color, enabled), {
    wrapper: ({ children }) => <ThemeOverride themeName={themeName}>{children}</ThemeOverride>,
  });
  expect(result.current).toBe(expected);
});
