import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { semver } from '@/core/util/semver';
import { Versioning } from '@/core/util/versioning';
import { getUpdateService } from '@/platform/appUpdates';

/** Fetches a newer script, which runs from the next start. Never fails. */
export async function checkForAndDownloadOTAUpdate(): Promise<void> {
  const service = getUpdateService();
  if (!service) return;
  try {
    console.debug('[OTA] Checking for update...');
    if (!(await service.isUpdateAvailable())) return console.debug('[OTA] Update not found');
    console.debug('[OTA] Update found. Downloading.');
    await service.downloadUpdate();
    console.debug('[OTA] Update downloaded');
    // Builds of the store have a version of three numbers; the others are told, since they are there to try what is new.
    if (Versioning.appVersion && !semver.is(Versioning.appVersion)) {
      showAlert({ title: translate('AppNotice.update.restart'), buttons: [{ text: 'Ok', style: 'cancel' }] });
    }
  } catch (error) {
    console.error('OTA error', error);
  }
}
