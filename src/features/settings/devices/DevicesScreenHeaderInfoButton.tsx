/*
 * An info button for the header that opens a flyout explaining the devices; its title doubles as
 * the button's label for screen readers.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { informationFlyout } from '@/core/ui/components/generalFlyouts';
import { CoreButton } from '@/core/ui/CoreButton';

export function DevicesScreenHeaderInfoButton() {
  const translate = useTranslate();
  const title = translate('UIControls.information');
  return (
    <CoreButton.Icon
      icon="info"
      iconSize={24}
      aria-label={title}
      onPress={() => void informationFlyout.open({ title, message: translate('devices.explanation') })}
    />
  );
}
