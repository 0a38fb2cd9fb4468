import { updateBackendTimeZone } from '@/core/api/setTimeZone';
import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { refreshTexts } from '@/core/l10n/localisation';
import { suspendWebSocket } from '@/core/socket/connection';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getConnectionType, getIsOnline, listenToNetwork } from '@/platform/network';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';

/** Makes up for what could not be had without a network. Called once at start-up. */
export function startFollowingNetwork(): void {
  let [wasOnline, lastType] = [getIsOnline(), getConnectionType()];
  listenToNetwork(() => {
    const [isOnline, type] = [getIsOnline(), getConnectionType()];
    if (isOnline !== wasOnline || type !== lastType) {
      // The old connection is dead and would be missed only after most of a minute, with its last prices on display.
      suspendWebSocket('network-change')();
      if (isOnline && getCustomerIsLoggedIn())
        spawnSafe('Account', async () => (await import('@/store/account/accountTradingData')).fetchAccountTradingData());
    }
    if (isOnline && !wasOnline) {
      spawnSafe('Server time', adjustServerTime);
      spawnSafe('Texts', refreshTexts);
      // Who has landed opens the app before there is a network.
      spawnSafe('Time zone', updateBackendTimeZone);
    }
    [wasOnline, lastType] = [isOnline, type];
  });
}
