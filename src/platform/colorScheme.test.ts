test('a change of the device’s colours is heard of, though somebody has asked for them just before', async () => {
  const media = { isDark: false, told: false, listeners: new Set<(event: { matches: boolean }) => void>() };
  // As Chromium: whoever reads the new value has been told.
  window.matchMedia = () =>
    ({
      get matches() {
        return (media.told = media.isDark);
      },
      addListener: (listener: () => void) => media.listeners.add(listener),
    }) as unknown as MediaQueryList;
  // The module keeps the device's scheme once asked, so it is loaded afresh, after matchMedia has
  // been replaced.
  jest.resetModules();
  const { followColorScheme, getColorScheme } = await import('./colorScheme');
  const hear = jest.fn();
  followColorScheme(hear);
  media.isDark = true;
  getColorScheme();
  if (media.told !== media.isDark) for (const tell of media.listeners) tell({ matches: media.isDark });
  expect(hear).toHaveBeenCalledTimes(1);
  expect(getColorScheme()).toBe('dark');
});
