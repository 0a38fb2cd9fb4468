/*
 * Lists the theme preferences that the schema allows, marks the one that holds and stores a new
 * one on a press. Rows, titles and test ids all come from the schema's options, which is also why
 * onSelect may cast the id back.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { SelectableList } from '@/core/ui/components/SelectableList';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { type ThemePreference, ThemePreferenceSchema, setThemePreference, useThemePreference } from '@/core/ui/themePreference';

export function SettingsThemeScreenContent() {
  const translate = useTranslate();
  return (
    <CoreScrollView>
      <SelectableList
        noScroll
        items={ThemePreferenceSchema.options.map((id) => ({ id, title: translate(`settings.theme.${id}`), testID: `theme-${id}` }))}
        selectedItemId={useThemePreference()}
        onSelect={(id) => setThemePreference(id as ThemePreference)}
        topmostSeparator="hidden"
        bottommostSeparator="hidden"
      />
    </CoreScrollView>
  );
}
