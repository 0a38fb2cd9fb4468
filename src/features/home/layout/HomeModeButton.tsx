import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';
import { setHomeMode, useCanShowAdvancedHome, useHomeAdvancedModeSelected } from '@/store/customer/homeLayouts';

/** Changes between the simple page and the workplace, where there is room for both. Home follows the choice. */
export function HomeModeButton(props: Omit<CoreButtonProps, 'onPress' | 'text'>) {
  const translate = useTranslate();
  const isAdvanced = useHomeAdvancedModeSelected();
  if (!useCanShowAdvancedHome()) return null;
  return (
    <CoreButton.OutlinedTiny
      {...props}
      text={translate(isAdvanced ? 'home.mode.simple' : 'home.mode.advanced')}
      onPress={() => setHomeMode(isAdvanced ? 'standard' : 'advanced', { logEvent: true })}
      testID="home-mode-button"
    />
  );
}
