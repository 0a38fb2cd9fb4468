import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';

const LOOKS = 3;
const LOOK_DELAY = 2 * Time.SECOND;

/** For a change without an answer, which may take a moment to show: looks a few times whether it was made after all. */
export async function lookUntilDone(look: () => Promise<boolean>): Promise<boolean> {
  const session = getSessionStamp();
  for (let looks = 0; looks < LOOKS; looks += 1) {
    if (await look()) return isCurrentSession(session);
    await delay(LOOK_DELAY);
    if (!isCurrentSession(session)) return false;
  }
  return look();
}
