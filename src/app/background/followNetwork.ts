import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { refreshTexts } from '@/core/l10n/localisation';
import { spawnSafe } from '@/core/util/spawnSafe';
import { getIsOnline, listenToNetwork } from '@/platform/network';

/** Makes up for what could not be had without a network. Called once at start-up. */
export function startFollowingNetwork(): void {
  let wasOnline = getIsOnline();
  listenToNetwork(() => {
    const isOnline = getIsOnline();
    if (isOnline && !wasOnline) {
      spawnSafe('Server time', adjustServerTime);
      spawnSafe('Texts', refreshTexts);
    }
    wasOnline = isOnline;
  });
}
