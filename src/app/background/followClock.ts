import { refetchAll } from '@/core/api/queryCache';
import { updateBackendTimeZone } from '@/core/api/setTimeZone';
import { adjustServerTime } from '@/core/api/useGetServerTimestamp';
import { setDateFormattersTimeZone } from '@/core/l10n/dateFormatters';
import { ServerTime } from '@/core/util/serverTime';
import { spawnSafe } from '@/core/util/spawnSafe';
import { Time, delay } from '@/core/util/time';
import { followDay } from '@/core/util/timers';
import { getDidTimeZoneChange } from '@/core/util/timeZone';
import { getDeviceTimeZone } from '@/platform/timeZone';

const PAUSE = 10 * Time.SECOND;
/** While the service can't tell its time. */
const LONGEST_PAUSE = 2 * Time.MINUTE;
/** So that not every page asks at midnight. */
const LONGEST_WAIT = 5 * Time.MINUTE;

/** Nobody tells when the device's clock is set, as the network does soon after its start. Called once at start-up. */
export function startFollowingClock(): void {
  spawnSafe('Server time', followServerTime);
  if (__WEB_BUNDLE__) setInterval(followTimeZone, PAUSE);
  // What is kept for good is asked for anew when somebody comes back to a phone. A page just stays open, over the end of a tax year, too.
  if (__WEB_BUNDLE__) followDay(() => setTimeout(refetchAll, Math.random() * LONGEST_WAIT));
}

/** One request at a time: a slow answer would never come if the next one took its place. */
async function followServerTime(): Promise<never> {
  for (let pause = PAUSE; ;) {
    await delay(pause);
    const isInDoubt = ServerTime.isInDoubt();
    if (isInDoubt) await adjustServerTime();
    pause = isInDoubt && ServerTime.isInDoubt() ? Math.min(2 * pause, LONGEST_PAUSE) : PAUSE;
  }
}

function followTimeZone(): void {
  const timeZone = getDeviceTimeZone();
  if (!getDidTimeZoneChange(timeZone) || !timeZone) return;
  setDateFormattersTimeZone(timeZone);
  spawnSafe('Time zone', updateBackendTimeZone);
}
