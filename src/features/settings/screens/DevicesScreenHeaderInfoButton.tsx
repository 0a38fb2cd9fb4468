import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { appArch } from '@/core/util/appArch';

export function DevicesScreenHeaderInfoButton() {
  const translate = useTranslate();
  const title = translate('UIControls.information');
  return (
    <CoreButton.Icon
      icon="info"
      iconSize={24}
      aria-label={title}
      onPress={() =>
        appArch.emit('openFlyout', {
          name: 'information',
          params: { title, message: translate('devices.explanation'), shouldAvoidKeyboard: false },
        })
      }
    />
  );
}
