import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { ServerTime } from '@/core/util/serverTime';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';

const PAUSE = 10 * Time.SECOND;

/** Nobody tells when the device's clock is set, as the network does soon after its start. Called once at start-up. */
export function startFollowingClock(): void {
  setInterval(() => ServerTime.isInDoubt() && spawnSafe('Server time', adjustServerTime), PAUSE);
}
