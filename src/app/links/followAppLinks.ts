import { getAppDeepLinkScheme } from '@/core/api/apiConfiguration';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { appLinkingActions, hasAppScheme, openAppLink } from '@/core/util/appLinking';
import { buildRecord } from '@/core/util/buildRecord';
import { registerUrlHandler } from '@/core/util/openUrl';
import { getUrlObject } from '@/core/util/urls';
import { listenToAppLinks } from '@/platform/appLinks';

/** Called once at start-up. */
export function startFollowingAppLinks(): void {
  listenToAppLinks(getAppDeepLinkScheme(buildRecord.variant), openAppLink);
  // One in a text of the app needn't leave it.
  registerUrlHandler((url) => {
    const link = getUrlObject(url);
    if (!link || !hasAppScheme(link)) return false;
    openAppLink(url);
    return true;
  });
}

/** Following one may change the account. */
export const appLinkWorkflow = createWorkflow({
  on: appLinkingActions.openLink,
  policy: 'latest',
  load: async () => (await import('./handleUniversalUrl')).handleUniversalUrl,
  scope: 'app',
});
