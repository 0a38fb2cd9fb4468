import { randomUUID } from 'expo-crypto';
import { useEffect, useState } from 'react';
import { z } from 'zod';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { getTopmostLayer } from '@/core/layout/layers';
import { LocalStorageClient } from '@/core/storage/localStorageClient';
import { catchAlert, showAlert } from '@/core/ui/components/alerts';
import { useValueDidUpdate } from '@/core/util/hooks';
import { reportError } from '@/core/util/reportError';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { createAppStore } from '@/core/util/stores';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { getIsOnline } from '@/platform/network';
import { createSharedTurns } from '@/platform/sharedTurns';
import { loadKind as loadIntent } from '../intents/intentKinds';
import { getAccountName } from './leftAccount';
import { noteMovedMoney } from './movedMoney';

/** A service that has broken does nothing more with it. */
const AFTER_FAILURE = 5 * Time.SECOND;
/** A gateway may hold a request back for so long. */
const ARRIVAL = Time.MINUTE;
/** Such as one for a code, between the press and the request. */
const LONGEST_QUESTION = 15 * Time.MINUTE;
/** From then on the customer is told that there is no answer yet. */
const PATIENCE = 10 * Time.SECOND;
/** Most answers have come by then. */
const USUAL = 3 * Time.SECOND;
const LOOK_EVERY = 1.5 * Time.SECOND;
/** The network is there, but its records can't be read: nobody is held up for longer. */
const READABLE_WITHIN = 5 * Time.MINUTE;
/** What became of it has been seen by then. */
const WORTH_TELLING = Time.DAY;

const IntentSchema = z.object({
  id: z.string(),
  key: z.string(),
  name: z.string(),
  customerId: z.number().nullable(),
  accountId: z.number().nullable(),
  accountName: z.string(),
  /** In the customer's words. */
  what: z.string(),
  sent: z.unknown().optional(),
  /** By the service's clock. */
  sentAt: z.number(),
  since: z.number(),
  /** What could have been taken for it before it was sent. Absent where nobody could tell. */
  earlierIds: z.array(z.string()).optional(),
  /** Its customer hasn't read that yet, and no record may tell. */
  endedAs: z.enum(['done', 'on-its-way', 'not-done', 'unclear']).optional(),
  /** It never left, and "try again" would be read as the end of the one that they have pressed since. */
  isPressedAgain: z.boolean().optional(),
});
type StoredIntent = z.infer<typeof IntentSchema>;

const storage = new LocalStorageClient<{ sentIntents: StoredIntent[] }>({
  sentIntents: { location: 'document-dir', schema: z.array(IntentSchema), defaultValue: [] },
});

type Trace = { id: string | number };
type End = {
  state: 'done' | 'on-its-way' | 'not-done' | 'unclear';
  trace?: Trace;
  /** Says more than what is told of that state. */
  message?: string;
};

type OpenIntent = StoredIntent & {
  /** Of this run of the app, since the device's clock may be set. */
  startedAt: number;
  /** Until then no trace of it says nothing. */
  arrivesWithin: number;
  /** Its answer would tell more than that there is no trace of it yet. */
  isAnswerAwaited: boolean;
  isLookedFor?: boolean;
  /** Of an earlier run, or of another tab, which may settle it meanwhile. */
  isResumed?: boolean;
  /** Somebody has pressed in vain because of it. */
  isInTheWay?: boolean;
  /** It may arrive later, and undo this one. */
  replaced?: OpenIntent;
  /** Whoever sent it is still on the page, and waits. */
  isAwaited: () => boolean;
  end?: End;
  /** Settles without an end where another account or customer has come: then the device still knows of it. */
  ended: Promise<End | undefined>;
  finish: (end: End | undefined) => void;
};

type Follower = Omit<Declaration<unknown, Trace>, 'name' | 'getSubject' | 'describe'>;
const followers = new Map<string, Follower>();

type State = {
  openByKey: Readonly<Partial<Record<string, OpenIntent>>>;
  busyKeys: readonly string[];
  /** The last one of which a message has told that it went through. */
  toldIdsByKey: Readonly<Partial<Record<string, string>>>;
};
const useStore = createAppStore<State>('What was sent goes on, whoever is logged in', () => ({
  openByKey: {},
  busyKeys: [],
  toldIdsByKey: {},
}));

const getOpen = (key: string): OpenIntent | undefined => useStore.getState().openByKey[key];
const setOpen = (key: string, intent?: OpenIntent) =>
  useStore.setState(({ openByKey }) => ({ openByKey: { ...openByKey, [key]: intent } }));
const setIsBusy = (key: string, isBusy: boolean) =>
  useStore.setState(({ busyKeys }) => ({ busyKeys: isBusy ? [...busyKeys, key] : busyKeys.filter((other) => other !== key) }));

/** Of two presses at once, in two tabs too, the second one finds the first. */
const takeTurn = createSharedTurns('sent changes');

/** How many were sent of each, since the start. */
const counts = new Map<string, number>();
/** The last press of each, whether or not it was sent. */
const latestPresses = new Map<string, symbol>();

const isOfCurrentCustomer = ({ customerId }: StoredIntent) => customerId === getSessionStamp().customerId;
const isOfCurrentAccount = (intent: StoredIntent) => isOfCurrentCustomer(intent) && intent.accountId === getSessionStamp().accountId;

type Declaration<Sent, Found extends Trace> = {
  /** Of its records on the device. */
  name: string;
  /** There is one at a time of each: a pie, an instrument. Absent: one an account. */
  getSubject?: (sent: Sent) => string | number;
  /** In the customer's words: "Withdrawal of £200.00". */
  describe: (sent: Sent) => string;
  /** All of the account's records that may be it, back to `since`. Nothing while it can't be told. */
  findTraces: (sent: Sent, since: number) => Promise<readonly Found[] | undefined>;
  /** Whether the new ones are it, or which of them. Only where the amount isn't known to the penny. */
  isIt?: (sent: Sent, traces: readonly Found[]) => boolean | Found;
  /** What an answer tells who has left, unless the request was refused. Absent: that it was done. Words say why it wasn't. */
  readAnswer?: (answer: never) => 'done' | 'on-its-way' | 'not-done' | { refusal: string };
  /** Also for who has left, and after a restart. `found` is the answer, if there was one: both have one shape then. */
  onDone?: (sent: Sent, found: Found) => void;
  /** Unless it wasn't done, a form that is open below the message must not offer the same again. */
  onTold?: (sent: Sent) => void;
  /** Its page says itself that there is no answer yet, and waits by `awaitEnd`. Absent: `send` does both. */
  hasWaitingPage?: true;
  /**
   * It says how something is to be, not what is to be added: a new one goes at once, in place of an earlier one. There is a trace of it
   * while that is so. Tells whether the new one has all that the earlier one had: its customer may not have seen that it had no answer.
   */
  replacesEarlier?: (sent: Sent, earlier: Sent) => boolean;
};

export type Refusal = Parameters<typeof isOutcomeUnknown>[0] & { handle: () => void };

export type Press<Found> = {
  /** Same account, same page. Ask it before showing a question. */
  isWanted: () => boolean;
  /** For what stops before `send`: tells who has left that nothing was done, since they may count on it. */
  tellIfLeft: () => void;
  /**
   * Nothing when there is nothing to show: the customer has left, or has heard of it. Each error explains itself by `handle()`, "nobody
   * knows" too. Once answered it may send again. Who leaves before it is sent is told that it wasn't done; "unclear" where an earlier step
   * may have done it.
   */
  send: <Data, Failure extends Refusal>(
    execute: () => Promise<Result<Data, Failure> | undefined>,
    unsentIs?: 'not-done' | 'unclear',
  ) => Promise<Result<Data | Found, Failure | SearchError<Found>> | undefined>;
};

/** What became of a write without an answer, as far as anybody can tell. */
export type SearchError<Found = unknown> = Refusal & {
  type: 'no-answer-yet' | 'not-done' | 'unclear';
  /** While it is open: for a page that stays and tells the end itself. Nothing once that page has gone, since a message tells it then. */
  awaitEnd?: (isThere: () => boolean) => Promise<Result<Found, SearchError<Found>> | undefined>;
};

/**
 * For what must not be done twice: money that is sent, and what costs money or may spend it. What was sent is kept on the device until its
 * customer has heard what became of it. Until then no second one leaves that account. Nothing is ever sent again by itself.
 */
export function createChange<Sent, Found extends Trace>(declaration: Declaration<Sent, Found>) {
  const { name, getSubject, describe, replacesEarlier } = declaration;
  followers.set(name, declaration as unknown as Follower);
  const getKey = (subject?: string | number) => {
    const { customerId, accountId } = getSessionStamp();
    return [customerId, accountId, name, subject ?? ''].join('/');
  };

  return {
    /** Nothing when an earlier one is open: the customer has heard of it. */
    async press(sent: Sent, isHere: () => boolean): Promise<Press<Found> | undefined> {
      const session = getSessionStamp();
      const key = getKey(getSubject?.(sent));
      const isWanted = () => isCurrentSession(session) && isHere();
      // Another tab may have sent something.
      await awaitBriefly(storage.reload('sentIntents'));
      if (!isWanted()) return undefined;
      const open = findOpen(key);
      if (open && !replacesEarlier) return void (await hearOf(open));
      let count = counts.get(key);
      const hasAnotherCome = () => !replacesEarlier && counts.get(key) !== count;
      const what = describe(sent);
      const accountName = getAccountName();

      // Clocks differ, and one in doubt may be hours wrong.
      const since = ServerTime.now() - (ServerTime.isInDoubt() ? 2 * Time.DAY : Time.HOUR);
      const lookForEarlier = async () => (replacesEarlier ? [] : find(declaration as unknown as Follower, sent, since));
      let looking = lookForEarlier();
      const pressedAt = performance.now();
      const pressId = Symbol(name);
      latestPresses.set(key, pressId);
      const createStored = (): StoredIntent => ({
        ...{ id: randomUUID(), key, name, ...session, accountName, what, sent, since },
        sentAt: ServerTime.now(),
      });
      return {
        isWanted,
        tellIfLeft: () => void (isWanted() || tellUnsent(createStored(), pressId)),
        async send<Data, Failure extends Refusal>(
          execute: () => Promise<Result<Data, Failure> | undefined>,
          unsentIs: 'not-done' | 'unclear' = 'not-done',
        ) {
          if (hasAnotherCome() && !getOpen(key) && isWanted()) {
            // The customer read a question for so long that another one has come and gone: they may not want both.
            count = counts.get(key);
            return void showAlert({ title: what, message: translate('payments.sent.another') });
          }
          // What came while the customer was reading isn't it either, unless an earlier step may have booked it.
          const isOld = unsentIs === 'not-done' && performance.now() - pressedAt > PATIENCE;
          const latest = isOld && (await awaitBriefly(lookForEarlier()));
          if (latest) looking = Promise.resolve(latest);
          const earlier = await awaitBriefly(looking);
          const stored: StoredIntent = { ...createStored(), earlierIds: earlier?.map(({ id }) => String(id)) };
          /** Gives what is open already, else the new one. */
          const enter = async (): Promise<OpenIntent | undefined> => {
            await awaitBriefly(storage.reload('sentIntents'));
            if (!isWanted()) return void tellUnsent(stored, pressId, unsentIs);
            const other = findOpen(key);
            if (other && !replacesEarlier) return other;
            // One that was pressed at the same time, and has ended already.
            if (hasAnotherCome()) return undefined;
            if (other) close(other, other.end);
            counts.set(key, (count = (count ?? 0) + 1));
            const entered = begin(stored, isWanted);
            entered.replaced = other;
            setIsBusy(key, true);
            await awaitBriefly(writeStored(stored));
            return entered;
          };
          const intent = await takeTurn(enter);
          if (!intent) return undefined;
          if (intent.id !== stored.id) return void (await hearOf(intent));
          try {
            if (!isWanted()) return void end(intent, { state: unsentIs });
            return await follow<Found, Result<Data, Failure>>(intent, execute);
          } finally {
            setIsBusy(key, false);
          }
        },
      };
    },
    /** Whether one was sent of which nobody knows yet what became of it. */
    isOpen: (subject?: string | number): boolean => !!getOpen(getKey(subject)),
    /** For the button of a page that was left and opened again. */
    useIsUnderWay(subject?: string | number): boolean {
      const key = getKey(subject);
      return useStore(({ busyKeys }) => busyKeys.includes(key));
    },
    /** For a form that may hold the same again, such as in another tab: `clear` is called where a message tells that it went through. */
    useClearing(clear: () => void, subject?: string | number): void {
      const key = getKey(subject);
      useValueDidUpdate(
        useStore(({ toldIdsByKey }) => toldIdsByKey[key]),
        clear,
      );
    },
    /** For the line above that button, once it has been busy for longer than usual. */
    useWaitingText(subject?: string | number): string | undefined {
      const key = getKey(subject);
      const intent = useStore(({ busyKeys, openByKey }) => (busyKeys.includes(key) ? openByKey[key] : undefined));
      const [lateId, setLateId] = useState<string>();
      useEffect(() => {
        if (!intent) return undefined;
        const timer = setTimeout(() => setLateId(intent.id), intent.startedAt + USUAL - performance.now());
        return () => clearTimeout(timer);
      }, [intent]);
      return intent && intent.id === lateId ? translate('payments.sent.waiting', { what: intent.what }) : undefined;
    },
  };
}

async function find({ findTraces }: Follower, sent: unknown, since: number): Promise<readonly Trace[] | undefined> {
  try {
    return await findTraces(sent, since);
  } catch (error) {
    return void reportError(error, 'What became of a write');
  }
}

function begin(stored: StoredIntent, isAwaited = () => false): OpenIntent {
  let finish: OpenIntent['finish'] = () => {};
  const ended = new Promise<End | undefined>((resolve) => (finish = resolve));
  const intent: OpenIntent = {
    ...stored,
    startedAt: performance.now(),
    arrivesWithin: 2 * ARRIVAL,
    isAnswerAwaited: true,
    isAwaited,
    ended,
    finish,
  };
  setOpen(stored.key, intent);
  return intent;
}

const forgottenIds = new Set<string>();
const isKept = ({ id }: StoredIntent) => !forgottenIds.has(id);
/** Messages on display. */
const toldIds = new Set<string>();
const findStored = (): readonly StoredIntent[] => storage.get('sentIntents').filter((stored) => isKept(stored) && !toldIds.has(stored.id));

/** The other tabs' records stay as these have left them. */
async function writeStored(...added: StoredIntent[]): Promise<void> {
  await storage.reload('sentIntents');
  await storage.update('sentIntents', (draft) => void (draft.value = [...draft.value, ...added].filter(isKept))).catch(() => {});
}

async function isOnDevice({ id }: StoredIntent): Promise<boolean> {
  await awaitBriefly(storage.reload('sentIntents'));
  return storage.get('sentIntents').some((stored) => stored.id === id);
}

function forget({ id }: StoredIntent): void {
  forgottenIds.add(id);
  void writeStored();
}

async function noteEnd({ id }: StoredIntent, endedAs: StoredIntent['endedAs']): Promise<void> {
  await storage.reload('sentIntents');
  const note = (stored: StoredIntent) => (stored.id === id ? { ...stored, endedAs } : stored);
  await storage.update('sentIntents', (draft) => void (draft.value = draft.value.map(note))).catch(() => {});
}

/** The device goes on knowing of it unless it has an end. */
function close(intent: OpenIntent, end?: End, { isForgotten = true } = {}): void {
  if (isForgotten) forget(intent);
  if (getOpen(intent.key) === intent) setOpen(intent.key);
  intent.end = end;
  intent.finish(end);
}

/** Also what was sent before the app ended, by another tab, or from an account that was left since. */
function findOpen(key: string): OpenIntent | undefined {
  const stored = findStored().find((each) => each.key === key);
  return getOpen(key) ?? (stored && resume(stored));
}

/** Whoever presses again hears what became of it, or that nobody knows yet. */
async function hearOf(intent: OpenIntent): Promise<void> {
  const session = getSessionStamp();
  intent.isInTheWay = true;
  // Its answer, or one reading, may do.
  await Promise.race([intent.ended, delay(USUAL)]);
  if (getOpen(intent.key) === intent && isCurrentSession(session)) tellThatItIsOpen(intent);
}

type Shown<Found, Answer> = Answer | Result<Found, SearchError<Found>> | undefined;

/** Gives what the page has to show, if it is still there. */
async function follow<Found, Answer extends Result<unknown, Refusal>>(
  intent: OpenIntent,
  execute: () => Promise<Answer | undefined>,
): Promise<Shown<Found, Answer>> {
  const { stopListening, silence } = tellOfSilence(intent);
  const answer = awaitAnswer<Found, Answer>(intent, execute, stopListening);
  if (!followers.get(intent.name)?.replacesEarlier) return answer;
  // Who has heard that there is no answer may set it again on the same page.
  return Promise.race([answer, silence.then(() => void (intent.isAwaited = () => false))]);
}

async function awaitAnswer<Found, Answer extends Result<unknown, Refusal>>(
  intent: OpenIntent,
  execute: () => Promise<Answer | undefined>,
  stopListening: () => void,
): Promise<Shown<Found, Answer>> {
  const isWanted = () => intent.isAwaited();
  const follower = followers.get(intent.name);
  let statusCode: number | null = null;
  try {
    const result = await execute();
    if (!result || result.ok || !isOutcomeUnknown(result.error)) {
      const isShown = isWanted();
      intent.arrivesWithin = 0;
      if (result?.ok && intent.replaced) void watch(intent, intent.replaced);
      else if (result?.ok) {
        const read = follower?.readAnswer?.(result.data as never) ?? 'done';
        end(intent, typeof read === 'string' ? { state: read, trace: result.data as Trace } : { state: 'not-done', message: read.refusal });
      } else end(intent, { state: 'not-done', message: isShown ? undefined : readReason(intent, result?.error) }, { isSilent: !result });
      return isShown ? result : undefined;
    }
    ({ statusCode } = result.error);
  } catch (error) {
    reportError(error, `Sending ${intent.name}`);
  }

  const hasFailed = statusCode !== null && statusCode !== 502 && statusCode !== 504 && statusCode < 520;
  intent.isAnswerAwaited = false;
  // A code may have been asked for before it left.
  intent.arrivesWithin = performance.now() - intent.startedAt + (hasFailed ? AFTER_FAILURE : ARRIVAL);
  void look(intent);
  if (follower?.hasWaitingPage || follower?.replacesEarlier) {
    stopListening();
    await Promise.race([intent.ended, delay(follower.replacesEarlier ? USUAL : PATIENCE)]);
  } else await intent.ended;
  if (!isWanted()) return undefined;
  if (!intent.end) intent.isAwaited = () => false;
  return readEnd(intent);
}

/** A silent service isn't waited for without a word, unless something else lies above the page: a code may be asked for. */
function tellOfSilence(intent: OpenIntent): { stopListening: () => void; silence: Promise<void> } {
  let onTold = () => {};
  const silence = new Promise<void>((resolve) => (onTold = resolve));
  const layerId = getTopmostLayer()?.id;
  let since = performance.now();
  const timer = setInterval(() => {
    if (getTopmostLayer()?.id !== layerId) since = performance.now();
    const isOpen = getOpen(intent.key) === intent;
    if (isOpen && performance.now() - since < PATIENCE) return;
    clearInterval(timer);
    if (!isOpen || !intent.isAwaited()) return;
    tellThatItIsOpen(intent);
    onTold();
  }, Time.SECOND);
  return { stopListening: () => clearInterval(timer), silence };
}

const saysThatNothingWasDone = (reason: string) =>
  [translate('BusinessException.sessionEnded'), translate('BusinessException.invalidAuthorisation')].includes(reason);

/** What the page would have said of a refusal, unless that says nothing more. */
function readReason(intent: OpenIntent, error?: Refusal): string | undefined {
  const alert = error && isOfCurrentAccount(intent) ? catchAlert(error.handle) : undefined;
  const reason = [alert?.title, alert?.message].filter(Boolean).join(' ');
  if (!reason || reason === translate('social.error.unknown')) return undefined;
  return saysThatNothingWasDone(reason) ? reason : translate('payments.sent.refused', { reason });
}

function readEnd<Found>(intent: OpenIntent): Result<Found, SearchError<Found>> {
  const { end: found } = intent;
  if (found) return found.state === 'not-done' || found.state === 'unclear' ? explain(intent, found.state) : ok(found.trace as Found);
  return explain(intent, 'no-answer-yet', async (isThere) => {
    intent.isAwaited = isThere;
    await intent.ended;
    return intent.end && isThere() ? readEnd(intent) : undefined;
  });
}

/** Goes on until it has an end, or its account isn't the open one any more. */
async function look(intent: OpenIntent): Promise<void> {
  const { name, sent, since, earlierIds, startedAt } = intent;
  if (intent.isLookedFor) return;
  intent.isLookedFor = true;
  while (getOpen(intent.key) === intent) {
    const age = performance.now() - startedAt;
    if (!followers.has(name)) await loadIntent(name).catch(() => {});
    const follower = followers.get(name);
    const isSettledElsewhere = intent.isResumed && !(await isOnDevice(intent));
    const traces = follower && isOfCurrentAccount(intent) ? await find(follower, sent, since) : undefined;
    if (!isOfCurrentAccount(intent)) {
      intent.isLookedFor = false;
      return intent.isAnswerAwaited ? undefined : close(intent, undefined, { isForgotten: false });
    }
    const fresh = traces?.filter(({ id }) => !earlierIds?.includes(String(id)));
    const isKnown = earlierIds !== undefined && fresh !== undefined && fresh.length > 0;
    const it = isKnown && (follower?.isIt?.(sent, fresh) ?? true);
    if (it) return end(intent, { state: 'done', trace: it === true ? fresh[0] : it });
    // Only the other tab knows how: its customer may be at their bank.
    if (isSettledElsewhere && !intent.isInTheWay) return close(intent);
    if (isSettledElsewhere) return end(intent, { state: 'unclear', message: translate('payments.sent.another') });
    if (!intent.isAnswerAwaited) {
      if (fresh && age >= intent.arrivesWithin) return end(intent, { state: fresh.length > 0 ? 'unclear' : 'not-done' });
      if (age >= (getIsOnline() ? intent.arrivesWithin + READABLE_WITHIN : WORTH_TELLING)) return end(intent, { state: 'unclear' });
    }
    const left = intent.arrivesWithin - age;
    await delay(Math.max(LOOK_EVERY, left > 0 ? Math.min(age / 10, left) : age / 10));
  }
}

const getLastArrival = ({ startedAt, arrivesWithin, replaced }: OpenIntent): number =>
  Math.max(startedAt + arrivesWithin, replaced ? getLastArrival(replaced) : 0);

/** It was done, and an earlier one may still come after it. */
async function watch(intent: OpenIntent, replaced: OpenIntent): Promise<void> {
  if (getOpen(intent.key) !== intent) return;
  const follower = followers.get(intent.name)!;
  const isSeen = intent.isAwaited();
  Object.assign(intent, { isAwaited: () => false, end: { state: 'done' } });
  for (let isLast = false; !isLast;) {
    await delay(USUAL);
    isLast = performance.now() >= getLastArrival(replaced);
    const traces = isOfCurrentAccount(intent) ? await find(follower, intent.sent, intent.since) : undefined;
    if (getOpen(intent.key) !== intent || !isOfCurrentAccount(intent)) return;
    if (traces?.length === 0) return end(intent, { state: 'not-done', message: translate('payments.sent.undone') });
  }
  if (!replaced.end && !follower.replacesEarlier?.(intent.sent, replaced.sent))
    showAlert({ title: replaced.what, message: translate('payments.sent.replaced'), staysOnTop: true });
  if (isSeen) close(intent);
  else end(intent, { state: 'done' });
}

/** On the page, where somebody waits there; else by a message. Who has logged out hears of it when they are back. */
function end(intent: OpenIntent, outcome: End, { isSilent = false } = {}): void {
  if (getOpen(intent.key) !== intent) return;
  if (!isOfCurrentCustomer(intent)) {
    if (outcome.state === 'not-done' || outcome.state === 'on-its-way') void noteEnd(intent, outcome.state);
    return close(intent, undefined, { isForgotten: false });
  }
  const isSeen = isSilent || intent.isAwaited();
  close(intent, outcome, { isForgotten: isSeen });
  const follower = isOfCurrentAccount(intent) ? followers.get(intent.name) : undefined;
  const { state, trace } = outcome;
  if (state === 'done' && trace) carryOut(() => follower?.onDone?.(intent.sent, trace));
  noteMovedMoney();
  if (isSeen) return;
  if (state !== 'not-done') carryOut(() => follower?.onTold?.(intent.sent));
  tellEnd(intent, outcome);
}

/** What fails there mustn't keep the end from its customer. */
function carryOut(work: () => void): void {
  try {
    work();
  } catch (error) {
    reportError(error, 'After a write');
  }
}

/** Its customer has gone on before anything left. */
function tellUnsent(intent: StoredIntent, pressId: symbol, state: 'not-done' | 'unclear' = 'not-done'): void {
  const unsent = { ...intent, endedAs: state, isPressedAgain: state === 'not-done' && latestPresses.get(intent.key) !== pressId };
  void writeStored(unsent);
  if (isOfCurrentCustomer(intent)) tellEnd(unsent, { state });
}

/** The device knows of it until that is read: the app may end before, or the customer log out. */
function tellEnd(intent: StoredIntent, outcome: End): void {
  const { id, key } = intent;
  if (outcome.state !== 'not-done') useStore.setState(({ toldIdsByKey }) => ({ toldIdsByKey: { ...toldIdsByKey, [key]: id } }));
  const session = getSessionStamp();
  toldIds.add(id);
  void noteEnd(intent, outcome.state);
  showAlert({
    title: getTitle(intent),
    message: outcome.message ?? translate(intent.isPressedAgain ? 'payments.sent.pressed-since' : `payments.sent.${outcome.state}`),
    buttons: [{ text: translate('UIControls.OK'), onPress: () => forget(intent) }],
    staysOnTop: true,
    onWillClose() {
      toldIds.delete(id);
      if (isCurrentSession(session)) forget(intent);
      // A change of account closes all that is open, read or not.
      else if (isKept(intent) && isOfCurrentCustomer(intent)) tellEnd(intent, outcome);
    },
  });
}

/** In another account the message also says which one it is about. */
const getTitle = (intent: StoredIntent): string =>
  isOfCurrentAccount(intent) ? intent.what : translate('payments.sent.of-account', { what: intent.what, account: intent.accountName });

const onDisplay = new Set<string>();

/** Gives way to what tells the end. */
function tellThatItIsOpen(intent: OpenIntent): void {
  if (onDisplay.has(intent.id)) return;
  onDisplay.add(intent.id);
  showAlert({
    title: getTitle(intent),
    message: translate(followers.get(intent.name)?.replacesEarlier ? 'payments.sent.not-there-yet' : 'payments.sent.no-answer-yet'),
    staysOnTop: true,
    about: { subscribe: useStore.subscribe, isThere: () => getOpen(intent.key) === intent },
    onWillClose: () => void onDisplay.delete(intent.id),
  });
}

function explain<Found>(
  intent: OpenIntent,
  type: SearchError['type'],
  awaitEnd?: SearchError<Found>['awaitEnd'],
): Result<never, SearchError<Found>> {
  const handle = () =>
    type === 'no-answer-yet'
      ? // It may have ended since.
        getOpen(intent.key) === intent && tellThatItIsOpen(intent)
      : showAlert({ title: intent.what, message: translate(`payments.sent.${type}`) });
  return err({ type, statusCode: type === 'not-done' ? 409 : null, info: {}, handle: () => void handle(), awaitEnd });
}

/** What was sent before the app ended, by another tab, or from an account that was left since. */
function resume(stored: StoredIntent): OpenIntent {
  const intent = begin(stored);
  Object.assign(intent, { isAnswerAwaited: false, isResumed: true });
  if (stored.endedAs) {
    end(intent, { state: stored.endedAs });
    return intent;
  }
  const age = ServerTime.isInDoubt() ? 0 : Math.max(0, ServerTime.now() - stored.sentAt);
  intent.startedAt -= age;
  // A code that was asked for may have held it back until a moment ago.
  if (age < LONGEST_QUESTION) intent.arrivesWithin = age + ARRIVAL;
  void look(intent);
  return intent;
}

/** After each log-in and change of account. */
export async function settleChanges(): Promise<void> {
  await storage.reload('sentIntents');
  const isOld = ({ sentAt }: StoredIntent) => !ServerTime.isInDoubt() && ServerTime.now() - sentAt > WORTH_TELLING;
  for (const stored of findStored().filter(isOfCurrentAccount)) {
    if (isOld(stored)) forget(stored);
    else void look(findOpen(stored.key)!);
  }
}
