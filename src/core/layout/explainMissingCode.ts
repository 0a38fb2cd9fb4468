import { translate } from '@/core/l10n/translate';
import { showAlert, showNoConnectionAlert } from '@/core/ui/components/alerts';
import { isNewVersionOut } from '@/platform/appScripts';
import { AppNativeModule } from '@/platform/shell';

let isOffered = false;
let isDeclined = false;

/** Says why what was pressed can't open. What nobody asked for only offers a newer version, and only once. */
export async function explainMissingCode({ isAsked = true } = {}): Promise<void> {
  if (!(await isNewVersionOut())) return isAsked ? showNoConnectionAlert() : undefined;
  if (isOffered || (isDeclined && !isAsked)) return;
  isOffered = true;
  showAlert({
    title: translate('AppNotice.update.title'),
    message: translate('AppNotice.update.recommended'),
    zIndex: 'max',
    buttons: [
      { text: translate('UIControls.notNow'), style: 'cancel' },
      { text: translate('UIControls.update'), onPress: AppNativeModule.reloadScriptBundle },
    ],
    onWillClose() {
      isOffered = false;
      isDeclined = true;
    },
  });
}
