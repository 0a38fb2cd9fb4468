import { z } from 'zod';
import { LocalStorageClient, createLocalStorageEntry, useLocalStorageValue } from '@/core/storage/localStorageClient';
import { setColorScheme } from '@/platform/colorScheme';

export const ThemePreferenceSchema = z.enum(['device', 'light', 'dark']);
export type ThemePreference = z.infer<typeof ThemePreferenceSchema>;

const storage = new LocalStorageClient({
  themePreference: createLocalStorageEntry({ location: 'document-dir', schema: ThemePreferenceSchema, defaultValue: 'device' }),
});

export const useThemePreference = (): ThemePreference => useLocalStorageValue(storage, 'themePreference');

/** Changes all that is on display, at once. */
export const setThemePreference = (preference: ThemePreference): void => void storage.set('themePreference', preference);

/** Called once at start-up. */
export function startFollowingThemePreference(): void {
  const apply = () => {
    const preference = storage.get('themePreference');
    setColorScheme(preference === 'device' ? undefined : preference);
  };
  apply();
  storage.subscribe('themePreference', apply);
}
