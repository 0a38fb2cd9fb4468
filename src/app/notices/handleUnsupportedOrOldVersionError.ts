import { dispatch } from '@/core/centralStore/centralStore';
import { waitForAction } from '@/core/centralStore/waitForAction';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { appSlice } from '@/store/customer/appSlice';
import { heavyLoaderSlice } from '@/store/session/heavyLoader';
import type { VersionRefusal } from '@/store/session/logIn';

const { hideUpdateAppVersion, showUpdateAppVersion } = appSlice.actions;

/** Settles once the customer has read that an update would do good. What no longer works at all never gets that far. */
export async function handleUnsupportedOrOldVersionError({ type, severity }: VersionRefusal): Promise<void> {
  const isUnsupported = severity === 'UNSUPPORTED';
  if (type === 'UnsupportedAppVersion') {
    dispatch(showUpdateAppVersion({ isAppVersionUnsupported: isUnsupported }));
    await waitForAction(hideUpdateAppVersion);
  } else if (type === 'UnsupportedOSVersion') {
    if (isUnsupported) dispatch(heavyLoaderSlice.actions.hide());
    await new Promise<void>((resolve) =>
      showAlert({
        title: translate(isUnsupported ? 'ApplicationManager.unsupportedOSVersion' : 'ApplicationManager.oldOSVersion'),
        zIndex: 'max',
        ...(isUnsupported
          ? { buttons: [], androidCloseOnBackPress: false, staysOnTop: true }
          : { buttons: [{ text: translate('UIControls.OKNoTranslation') }], onWillClose: resolve }),
      }),
    );
  }
}
