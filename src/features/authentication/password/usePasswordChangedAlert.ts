/*
 * Provides the last step of a changed password: the stored leak status is invalidated first, then
 * an alert tells of the success. The caller's onClose runs as the alert closes, not before.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { showAlert } from '@/core/ui/components/alerts';
import { useCheckPasswordStatus } from '../vulnerablePasswordCheck';

export function usePasswordChangedAlert(): (options?: { onClose?: () => void }) => void {
  const translate = useTranslate();
  return ({ onClose } = {}) => {
    // Ends the warning that the old one has leaked.
    useCheckPasswordStatus.invalidate({});
    showAlert({
      title: translate('ChangePasswordViewController.changed'),
      buttons: [{ text: translate('UIControls.close') }],
      onWillClose: onClose,
    });
  };
}
