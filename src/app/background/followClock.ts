import { refetchAll } from '@/core/api/queryCache';
import { updateBackendTimeZone } from '@/core/api/setTimeZone';
import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { setDateFormattersTimeZone } from '@/core/l10n/dateFormatters';
import { ServerTime } from '@/core/util/serverTime';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time } from '@/core/util/time';
import { followDay } from '@/core/util/timers';
import { getDidTimeZoneChange } from '@/core/util/timeZone';
import { getDeviceTimeZone } from '@/platform/timeZone';

const PAUSE = 10 * Time.SECOND;
/** So that not every page asks at midnight. */
const LONGEST_WAIT = 5 * Time.MINUTE;

/** Nobody tells when the device's clock is set, as the network does soon after its start. Called once at start-up. */
export function startFollowingClock(): void {
  setInterval(() => {
    if (ServerTime.isInDoubt()) spawnSafe('Server time', adjustServerTime);
    if (__WEB_BUNDLE__) followTimeZone();
  }, PAUSE);
  // What is kept for good is asked for anew when somebody comes back to a phone. A page just stays open, over the end of a tax year, too.
  if (__WEB_BUNDLE__) followDay(() => setTimeout(refetchAll, Math.random() * LONGEST_WAIT));
}

function followTimeZone(): void {
  const timeZone = getDeviceTimeZone();
  if (!getDidTimeZoneChange(timeZone) || !timeZone) return;
  setDateFormattersTimeZone(timeZone);
  spawnSafe('Time zone', updateBackendTimeZone);
}
