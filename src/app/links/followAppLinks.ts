import { getAppDeepLinkScheme } from '@/core/api/apiConfiguration';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import { appLinkingActions, claimAppLink, hasAppScheme, openAppLink } from '@/core/util/appLinking';
import { buildRecord } from '@/core/util/buildRecord';
import { keepTrying } from '@/core/util/keepTrying';
import { registerUrlHandler } from '@/core/util/openUrl';
import { getUrlObject } from '@/core/util/urls';
import { listenToAppLinks } from '@/platform/appLinks';
import { closeThisTab, hasOtherTabs, openTabChannel } from '@/platform/otherTabs';
import { loadFeatures } from '../startUp/loadFeatures';

type TabMessage = { link: string } | { claimed: string };
const HAND_OVER_WITHIN_MS = 500;

/** A bank opens in a tab of its own, and leads back there while another tab waits: says whether that one took the link. */
function createHandOver(): (link: string) => Promise<boolean> {
  let onClaimed = (_link: string) => {};
  const tell = openTabChannel<TabMessage>((message) => {
    if ('claimed' in message) onClaimed(message.claimed);
    else if (claimAppLink(message.link)) tell({ claimed: message.link });
  }, 'app links');
  return (link) =>
    new Promise((resolve) => {
      onClaimed = (claimed) => claimed === link && resolve(true);
      setTimeout(resolve, HAND_OVER_WITHIN_MS, false);
      tell({ link });
    });
}

/** Called once at start-up. */
export function startFollowingAppLinks(): void {
  const handOver = hasOtherTabs ? createHandOver() : undefined;
  listenToAppLinks(getAppDeepLinkScheme(buildRecord.variant), async (link) => {
    // Where the browser doesn't let it be closed, this tab is one more of the app.
    if (await handOver?.(link)) closeThisTab();
    else openAppLink(link);
  });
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
  // It may have opened the app, and is told only once.
  load: () =>
    keepTrying('Link', async () => {
      await loadFeatures();
      return (await import('./handleUniversalUrl')).handleUniversalUrl;
    }),
  scope: 'app',
});
