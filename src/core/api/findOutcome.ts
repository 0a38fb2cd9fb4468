import { getSessionStamp, isCurrentCustomer, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';

/** A request may take this long to the service: before that, no trace of it says nothing. */
const ARRIVAL = 5 * Time.SECOND;
/** Who has lost the network often has it back by then. */
const PATIENCE = 30 * Time.SECOND;
const READ_EVERY = 1.5 * Time.SECOND;

/**
 * What became of a write without an answer, by what it changes: "unknown" is what nobody could read until then. `hasArrived` gives
 * nothing while it can't tell. `isInAnyAccount`: it can, whichever of the customer's accounts is open.
 */
export async function findOutcome(
  hasArrived: () => Promise<boolean | undefined>,
  { session = getSessionStamp(), isInAnyAccount = false } = {},
): Promise<'done' | 'not-done' | 'unknown'> {
  const canTell = () => (isInAnyAccount ? isCurrentCustomer : isCurrentSession)(session);
  const since = performance.now();
  while (canTell()) {
    // An answer that was long on its way tells of when it was asked for.
    const age = performance.now() - since;
    const found = await hasArrived();
    if (!canTell()) break;
    if (found) return 'done';
    if (found === false && age >= ARRIVAL) return 'not-done';
    if (age >= PATIENCE) break;
    await delay(READ_EVERY);
  }
  return 'unknown';
}
