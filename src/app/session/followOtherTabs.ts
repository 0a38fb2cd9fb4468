import { dispatch } from '@/core/centralStore/centralStore';
import { disconnectWebSocket } from '@/core/socket/connection';
import { announceSessionRenewal, onSessionRenewed } from '@/core/util/session';
import { getIsOnline, listenToNetwork } from '@/platform/network';
import { openTabChannel } from '@/platform/otherTabs';
import { AppNativeModule } from '@/platform/shell';
import { startFollowingOtherTabs } from '@/store/customer/storedLogIn';
import { heavyLoaderSlice } from '@/store/session/heavyLoader';

/**
 * A browser's tabs share one session. When one of them goes to another account or logs out, the service answers the others for
 * that account too, and they would show its money under the old name: they start again. Called once at start-up.
 */
export const startLeavingToOtherTabs = (): void =>
  startFollowingOtherTabs(() => {
    disconnectWebSocket();
    dispatch(heavyLoaderSlice.actions.show({ config: { mode: 'connecting' }, skipFadeIn: true }));
    startAgainOnceOnline();
  });

/** What one tab renews is the session of all: what holds on to the one before, as the connection does, begins anew in each. */
export function startSharingRenewals(): void {
  let isTold = false;
  const tell = openTabChannel<null>(() => {
    isTold = true;
    announceSessionRenewal();
    isTold = false;
  }, 'session-renewals');
  onSessionRenewed(() => {
    if (!isTold) tell(null);
  });
}

/** Without a network the page couldn't be loaded. */
function startAgainOnceOnline(): void {
  if (getIsOnline()) return void AppNativeModule.reloadScriptBundle();
  const stop = listenToNetwork(() => {
    if (!getIsOnline()) return;
    stop();
    void AppNativeModule.reloadScriptBundle();
  });
}
