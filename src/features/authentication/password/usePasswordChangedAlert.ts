import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';

export function usePasswordChangedAlert(): (options?: { onClose?: () => void }) => void {
  const translate = useTranslate();
  return ({ onClose } = {}) =>
    showAlert({
      title: translate('ChangePasswordViewController.changed'),
      buttons: [{ text: translate('UIControls.close') }],
      onWillClose: onClose,
    });
}
