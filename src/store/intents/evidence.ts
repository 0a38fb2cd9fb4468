import { sortBy } from '@/core/util/collections';
import { reportError } from '@/core/util/reportError';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import { type IntentKind, loadKind } from './intentKinds';
import { type Intent, type Outcome, getIntents, isSameWrite } from './intentRecords';

// What became of an intent without an answer, as far as the service's records prove it.

/** Something that the service has on record, and that may be the end of an intent. */
export type Trace<Found = unknown> = {
  id: string;
  /**
   * What it says of that end. "perhaps": it proves nothing, but the customer should look, as where the amount isn't quite the same, or where
   * the app doesn't know the service's word for it. "nothing": it is of no payment that was made, or of another one.
   */
  says: 'done' | 'on-its-way' | 'perhaps' | 'nothing';
  /** In the shape of the answer that is missing. */
  found: Found;
  /** When the service made it, where it tells. */
  at?: number;
  /** What else its customer has to hear of that end. */
  reason?: string;
};

/** Clocks differ, and one in doubt may be hours wrong. */
const getSince = ({ at }: Intent) => at - (ServerTime.isInDoubt() ? 2 * Time.DAY : Time.HOUR);

/** What breaks off says nothing, and is read again. */
async function readOrReport<Found>(read: () => Promise<Found>): Promise<Found | undefined> {
  try {
    return await read();
  } catch (error) {
    return void reportError(error, 'What became of an intent');
  }
}

/** All that may be its trace, whenever it came. Nothing while that can't be read. */
export const findTraces = (intent: Intent, kind: IntentKind): Promise<readonly Trace[] | undefined> =>
  readOrReport(() => kind.findTraces(intent.sent, { since: getSince(intent), earlierIds: intent.earlierIds ?? [] }));

/** Most writes arrive at once, or never. Who has waited that long may do the same on another device: what comes later proves nothing. */
const ARRIVES_SOON = 10 * Time.SECOND;
/** And records may be dated to the second only. */
export const CLOCKS_DIFFER = 2 * Time.SECOND;

/** What another device did after that, or while this one's customer was reading the review, may look the same. */
const isOfOtherTime = (intent: Intent, { at = intent.at }: Trace): boolean =>
  intent.state === 'sent' &&
  !ServerTime.isInDoubt() &&
  (at > intent.at + ARRIVES_SOON || (at < intent.at - CLOCKS_DIFFER && !intent.hasEarlierStep));

const findNewTraces = async (intent: Intent, kind: IntentKind) =>
  (await findTraces(intent, kind))?.filter(({ id, says }) => says !== 'nothing' && !intent.earlierIds?.includes(id));

const isProof = ({ says }: Trace) => says === 'done' || says === 'on-its-way';

/** Something else that may have left a trace: one from before this intent was sent, or one of those that have come since. */
type Rival = { olderIds: readonly string[]; newerIds: readonly string[]; /** The service says that it has. */ isDone: boolean };

/**
 * A trace proves one intent only, and this one only if nobody else can have left it. "torn": somebody else may have, of whom nobody knows
 * whether they did.
 */
export function findOwnTrace(fresh: readonly Trace[], rivals: readonly Rival[]): Trace | 'torn' | undefined {
  const taken = new Set<string>();
  let isTorn = false;
  // Whoever has the fewest to choose from goes first: then all find one from before, if they can.
  const getChoice = ({ olderIds, newerIds, isDone }: Rival) => 2 * (olderIds.length + newerIds.length) + (isDone ? 0 : 1);
  for (const { olderIds, newerIds, isDone } of sortBy(rivals, getChoice)) {
    const theirs = [...olderIds, ...newerIds].find((id) => !taken.has(id));
    if (!theirs) continue;
    taken.add(theirs);
    isTorn ||= !isDone && newerIds.includes(theirs);
  }
  return fresh.find((trace) => isProof(trace) && !taken.has(trace.id)) ?? (isTorn ? 'torn' : undefined);
}

/** What has come between the two. */
const getIdsSince = (earlier: Intent, { earlierIds = [] }: Intent) =>
  earlierIds.filter((id) => earlier.earlierIds && !earlier.earlierIds.includes(id));

/** What else this device has sent of that kind may have left the same trace, unless its own is known. */
const isRivalOf = (intent: Intent) => (other: Intent) => {
  if (!isSameWrite(intent, other) || other.traceId !== undefined) return false;
  // The records may lag a little behind an answer: until something has come since.
  if (other.state === 'done') return other.at > intent.at - Time.MINUTE && getIdsSince(other, intent).length === 0;
  return other.state === 'on-its-way' || other.state === 'unclear';
};

async function readRival(other: Intent, intent: Intent, fresh: readonly Trace[], kind: IntentKind): Promise<Rival> {
  const lastWord = other.reference && (await kind.readLastWord?.(other.reference));
  const traces = lastWord === 'not-done' ? [] : await findNewTraces(other, kind);
  return {
    olderIds: getIdsSince(other, intent),
    newerIds: fresh.flatMap(({ id }) => (traces?.some((trace) => trace.id === id && isProof(trace)) ? id : [])),
    isDone: lastWord === 'done',
  };
}

/** Nothing of it is there by now: it may still come. */
const None = { outcome: 'not-done' } as const;
/** Something is there that it may be. */
const Unclear = { outcome: 'unclear' } as const;
export type Evidence = { outcome: Outcome; trace?: Trace };

/** What became of it, if that is proven by now. Nothing while the records can't be read, or the script that knows how. */
export const readEvidence = (intent: Intent): Promise<Evidence | undefined> => readOrReport(() => weigh(intent));

async function weigh(intent: Intent): Promise<Evidence | undefined> {
  const kind = await loadKind(intent.kind);
  const traces = await findNewTraces(intent, kind);
  const claimedIds = getIntents().map((other) => isSameWrite(intent, other) && other.at > intent.at && other.traceId);
  const fresh = traces
    ?.filter(({ id }) => !claimedIds.includes(id))
    .map((trace): Trace => (isProof(trace) && isOfOtherTime(intent, trace) ? { ...trace, says: 'perhaps' } : trace));
  if (!fresh?.length) return fresh && None;
  // Without a reading of before nobody knows what is new.
  if (!intent.earlierIds || !fresh.some(isProof)) return Unclear;
  const rivals = await Promise.all(
    getIntents()
      .filter(isRivalOf(intent))
      .map((other) => readRival(other, intent, fresh, kind)),
  );
  const own = findOwnTrace(fresh, rivals);
  if (own === 'torn') return Unclear;
  return own ? { outcome: own.says === 'on-its-way' ? 'on-its-way' : 'done', trace: own } : None;
}
