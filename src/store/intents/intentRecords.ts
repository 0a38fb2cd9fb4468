import { useSyncExternalStore } from 'react';
import { z } from 'zod';
import { LocalStorageClient } from '@/core/storage/localStorageClient';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentCustomer } from '@/core/util/session';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { getLivingRuns, thisRun } from '@/platform/appRuns';
import { hasOtherTabs, openTabChannel } from '@/platform/otherTabs';
import { createSharedTurns } from '@/platform/sharedTurns';

// What must not be done twice, from its press until its customer has heard what became of it. All of the app's tabs share one list.

/** The way of an intent. "sent": it may have arrived, and nobody knows yet what became of it; only then does it hold others back. */
const StateSchema = z.enum(['pressed', 'sent', 'done', 'on-its-way', 'not-done', 'unclear']);
export type IntentState = z.infer<typeof StateSchema>;
export type Outcome = Exclude<IntentState, 'pressed' | 'sent'>;

const IntentSchema = z.object({
  id: z.string(),
  kind: z.string(),
  /** There is one at a time of each: a pie, an instrument. */
  subject: z.string(),
  customerId: z.number().nullable(),
  accountId: z.number().nullable(),
  accountName: z.string(),
  /** In the customer's words. */
  what: z.string(),
  sent: z.unknown().optional(),
  /** Of the app. Nobody else touches it while that goes on. */
  run: z.string(),
  state: StateSchema,
  /** Since when it has that state, by the service's clock. */
  at: z.number(),
  /** What was there before it left, and so isn't its trace. Absent where that couldn't be read. */
  earlierIds: z.array(z.string()).optional(),
  /** One that may have booked it before this one left. */
  hasEarlierStep: z.boolean().optional(),
  /** Its own trace, and no other's. */
  traceId: z.string().optional(),
  /** Of a setting: the service says that it was done, and an earlier one that may still come would undo it. */
  isAnswered: z.boolean().optional(),
  /** By which the service's last word names it. */
  reference: z.string().optional(),
  /** What its customer has yet to read. */
  unread: z.string().optional(),
});
export type Intent = z.infer<typeof IntentSchema>;

const storage = new LocalStorageClient<{ intents: readonly Intent[] }>({
  intents: { location: 'secure', schema: z.array(IntentSchema), defaultValue: [] },
});

export const getIntents = (): readonly Intent[] => storage.get('intents');
export const getIntent = (id: string): Intent | undefined => getIntents().find((intent) => intent.id === id);

export const subscribeToIntents = (listener: () => void): (() => void) => storage.subscribe('intents', listener);
/** `select` gives a text, a number or the like. */
export const useIntents = <Value>(select: (intents: readonly Intent[]) => Value): Value =>
  useSyncExternalStore(subscribeToIntents, () => select(getIntents()));

export const isOfCurrentCustomer = (intent: Intent): boolean => isCurrentCustomer(intent);
export const isOfCurrentAccount = (intent: Intent): boolean =>
  isCurrentCustomer(intent) && intent.accountId === getSessionStamp().accountId;

/** Of which there is one at a time. */
export const isSameWrite = (one: Intent, other: Intent): boolean =>
  one.id !== other.id &&
  one.kind === other.kind &&
  one.subject === other.subject &&
  one.customerId === other.customerId &&
  one.accountId === other.accountId;

/** It may have done what it says. */
export const hasLeft = ({ state }: Intent): boolean => state !== 'pressed' && state !== 'not-done';

const getAge = ({ at }: Intent) => (ServerTime.isInDoubt() ? 0 : ServerTime.now() - at);
const mayStillBeDone = ({ state }: Intent) => state === 'on-its-way' || state === 'unclear';

/** Once read, it only says whose a trace is: for a moment, or as long as an earlier one may still look for its own. */
function isNeeded(intent: Intent, _index: number, intents: readonly Intent[]): boolean {
  const { state, unread } = intent;
  if (state === 'pressed' || state === 'sent' || unread) return true;
  if (state === 'not-done' || getAge(intent) > Time.DAY) return false;
  return (
    getAge(intent) < Time.MINUTE || mayStillBeDone(intent) || intents.some((other) => mayStillBeDone(other) && isSameWrite(intent, other))
  );
}

const takeTurn = createSharedTurns('intents');
const LONGEST_WRITE = 3 * Time.SECOND;
let isDeviceSilent = false;
let tellOtherTabs: ((message: null) => void) | undefined;

/** The one way to change the list, in one tab after the other: each finds what the others have left. Gives what is there afterwards. */
export const changeIntents = (
  change: (intents: readonly Intent[]) => readonly Intent[] | Promise<readonly Intent[]>,
): Promise<readonly Intent[]> =>
  takeTurn(async () => {
    tellOtherTabs ??= openTabChannel<null>(() => void storage.reload('intents'), 'intents');
    if (hasOtherTabs && !isDeviceSilent) await awaitBriefly(storage.reload('intents'));
    const intents = getIntents();
    const next = (await change(intents)).filter(isNeeded);
    if (next.length === intents.length && next.every((intent, index) => intent === intents[index])) return intents;
    const writing = storage.set('intents', next).then(
      () => (isDeviceSilent = false),
      () => {},
    );
    // A device that never answers holds nobody up for long: then only this run knows.
    if (!isDeviceSilent) isDeviceSilent = await Promise.race([writing.then(() => false), delay(LONGEST_WRITE).then(() => true)]);
    tellOtherTabs(null);
    return next;
  });

export const putIntent = (intent: Intent): Promise<unknown> =>
  changeIntents((intents) => [...intents.filter(({ id }) => id !== intent.id), intent]);

export const dropIntent = ({ id }: Intent): Promise<unknown> => changeIntents((intents) => intents.filter((intent) => intent.id !== id));

/** Settles once it isn't open any more, whichever tab follows it. */
export const awaitOutcome = (id: string): Promise<Intent | undefined> =>
  new Promise((resolve) => {
    const look = () => {
      const intent = getIntent(id);
      if (intent?.state === 'sent') return;
      stop();
      resolve(intent);
    };
    const stop = subscribeToIntents(look);
    look();
  });

/**
 * This customer's whose tab has ended, or whose app was started anew: from now on they are this one's. What had been sent, and was waiting
 * for its customer to agree, may have gone through without this app.
 */
export async function takeOverIntents(): Promise<readonly Intent[]> {
  let taken: readonly Intent[] = [];
  await changeIntents(async (intents) => {
    // Asked before, it wouldn't know of a tab that has begun since.
    const runs = await getLivingRuns();
    taken = intents
      .filter((intent) => isOfCurrentCustomer(intent) && !runs.includes(intent.run))
      .map((intent) => ({ ...intent, run: thisRun, state: intent.state === 'pressed' && intent.earlierIds ? 'sent' : intent.state }));
    return intents.map((intent) => taken.find(({ id }) => id === intent.id) ?? intent);
  });
  return taken;
}
