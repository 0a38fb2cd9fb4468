import { dispatch } from '@/core/centralStore/centralStore';
import { disconnectWebSocket } from '@/core/socket/connection';
import { getIsOnline, listenToNetwork } from '@/platform/network';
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

/** Without a network the page couldn't be loaded. */
function startAgainOnceOnline(): void {
  if (getIsOnline()) return void AppNativeModule.reloadScriptBundle();
  const stop = listenToNetwork(() => {
    if (!getIsOnline()) return;
    stop();
    void AppNativeModule.reloadScriptBundle();
  });
}
