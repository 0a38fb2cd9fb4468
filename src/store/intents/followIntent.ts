import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { getTopmostContent } from '@/core/layout/layers';
import { TwoFactorAuthErrorSchema } from '@/core/schemas/twoFactorAuth';
import { catchAlert, showAlert } from '@/core/ui/components/alerts';
import { reportError } from '@/core/util/reportError';
import { type Result, err, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { awaitEndOfRun, thisRun } from '@/platform/appRuns';
import { getIsOnline } from '@/platform/network';
import { noteMovedMoney } from '../account/movedMoney';
import { type Evidence, type Trace, readEvidence } from './evidence';
import { type Answered, getKind } from './intentKinds';
import {
  type Intent,
  type Outcome,
  getIntent,
  getIntents,
  isOfCurrentAccount,
  isOfCurrentCustomer,
  putIntent,
  subscribeToIntents,
  takeOverIntents,
} from './intentRecords';
import { takeOldRecords } from './oldRecords';
import { tellThatItIsOpen, tellUnread } from './tellOutcome';

/** A service that has broken does nothing more with it. */
const AFTER_FAILURE = 5 * Time.SECOND;
/** A gateway may hold a request back for so long. */
export const ARRIVAL: number = Time.MINUTE;
/** Such as one for a code, between the press and the request. */
const LONGEST_QUESTION = 15 * Time.MINUTE;
/** From then on the customer is told that there is no answer yet. */
export const PATIENCE: number = 10 * Time.SECOND;
const LOOK_EVERY = 1.5 * Time.SECOND;
/** The network is there, but its records can't be read: nobody is held up for longer. */
const READABLE_WITHIN = 5 * Time.MINUTE;

export type Refusal = Parameters<typeof isOutcomeUnknown>[0] & { handle: () => void };

/** What became of a write without an answer, as far as anybody can tell. */
export type SearchError<Found = unknown> = Refusal & {
  type: 'no-answer-yet' | 'not-done' | 'unclear';
  /** While it is open: for a page that stays and tells the end itself. Nothing once that page has gone, since a message tells it then. */
  awaitEnd?: (isThere: () => boolean) => Promise<Result<Found, SearchError<Found>> | undefined>;
};

type End = Pick<Answered, 'reference'> & {
  outcome: Outcome;
  traceId?: string;
  /** The answer, or what was found in its place. */ found?: unknown;
  message?: string;
};

/** Whoever isn't there to see it reads of it. */
export function endIntent(intent: Intent, { outcome, traceId, found, reference, message }: End, isSeen: boolean): void {
  const isOnlyBegun = outcome === 'done' && getKind(intent.kind)?.isOnlyBegun?.(intent.sent);
  const unread = isSeen ? undefined : (message ?? translate(`payments.sent.${isOnlyBegun ? 'begun' : outcome}`));
  void putIntent({ ...intent, state: outcome, at: ServerTime.now(), traceId, reference, unread }).then(tellUnread);
  if (!isOfCurrentCustomer(intent)) return;
  noteMovedMoney();
  const kind = isOfCurrentAccount(intent) ? getKind(intent.kind) : undefined;
  if (outcome === 'done' && found) carryOut(() => kind?.onDone?.(intent.sent, found));
  if (unread && outcome !== 'not-done') carryOut(() => kind?.onTold?.(intent.sent));
}

/** What fails there mustn't keep the end from its customer. */
function carryOut(work: () => void): void {
  try {
    work();
  } catch (error) {
    reportError(error, 'After an intent');
  }
}

/** Reads the records until they prove an end, or it can't arrive any more. Sleeps while another account is open. */
async function findEnd(intent: Intent, arrivesWithin: number): Promise<Evidence> {
  const startedAt = performance.now();
  /** Since then they could be read. Who comes back to the account, or online, waits for nothing more. */
  let isThereSince = startedAt;
  for (;;) {
    // What is read slowly says nothing of what has come since.
    const now = performance.now();
    const age = now - startedAt;
    const evidence = isOfCurrentAccount(intent) ? await readEvidence(intent) : undefined;
    const isThere = isOfCurrentAccount(intent);
    if (isThere && (evidence?.trace || (evidence && age >= arrivesWithin))) return evidence;
    if (!isThere || !getIsOnline()) isThereSince = now;
    const tried = now - isThereSince;
    if (tried >= arrivesWithin + READABLE_WITHIN) return { outcome: 'unclear' };
    const left = arrivesWithin - age;
    await delay(Math.max(LOOK_EVERY, left > 0 ? Math.min(tried / 10, left) : tried / 10));
  }
}

async function findAndEnd(intent: Intent, arrivesWithin: number, isAwaited = () => false): Promise<Evidence> {
  const evidence = await findEnd(intent, arrivesWithin);
  const { outcome, trace } = evidence;
  endIntent(intent, { outcome, traceId: trace?.id, found: trace?.found, message: trace?.reason }, isAwaited());
  return evidence;
}

/** What the app's last run, or a tab that has ended, left open. After each log-in and change of account. */
export async function settleIntents(): Promise<void> {
  stopFollowingTabs ??= subscribeToIntents(() => {
    followTabs();
    tellUnread();
  });
  await takeOldRecords();
  for (const intent of await takeOverIntents()) {
    const isLong = !ServerTime.isInDoubt() && ServerTime.now() - intent.at > LONGEST_QUESTION;
    if (intent.state === 'pressed') endIntent(intent, { outcome: 'not-done' }, false);
    if (intent.state === 'sent') void findAndEnd(intent, isLong ? 0 : ARRIVAL);
  }
  tellUnread();
}

let stopFollowingTabs: (() => void) | undefined;
const followedRuns = new Set([thisRun]);

/** Another tab may close before it has heard: this one goes on in its place. */
function followTabs(): void {
  for (const { run } of getIntents()) {
    if (followedRuns.has(run)) continue;
    followedRuns.add(run);
    void awaitEndOfRun(run).then(settleIntents);
  }
}

/** A silent service isn't waited for without a word, unless something else lies above the page: a code may be asked for. */
function tellOfSilence(intent: Intent, isAwaited: () => boolean): () => void {
  const layerId = getTopmostContent()?.id;
  let since = performance.now();
  const timer = setInterval(() => {
    if (getTopmostContent()?.id !== layerId) since = performance.now();
    if (performance.now() - since < PATIENCE) return;
    clearInterval(timer);
    if (isAwaited()) tellThatItIsOpen(intent);
  }, Time.SECOND);
  return () => clearInterval(timer);
}

const saysThatNothingWasDone = (reason: string) =>
  [translate('BusinessException.sessionEnded'), translate('BusinessException.invalidAuthorisation')].includes(reason);

/** What the page would have said of a refusal, unless that says nothing more. */
export function readReason(intent: Intent, error: Refusal): string | undefined {
  const alert = isOfCurrentAccount(intent) ? catchAlert(error.handle) : undefined;
  const reason = [alert?.title, alert?.message].filter(Boolean).join(' ');
  if (!reason || reason === translate('social.error.unknown')) return undefined;
  return saysThatNothingWasDone(reason) ? reason : translate('payments.sent.refused', { reason });
}

/** Ends it as it was answered. Gives what state that is. */
async function endAsAnswered(intent: Intent, result: Result<unknown, Refusal> | undefined, isSeen: boolean): Promise<Intent['state']> {
  if (result && !result.ok && TwoFactorAuthErrorSchema.safeParse(result.error.info).success) {
    // Only this app sends it again, once it has the code: until then there is nothing to look for.
    void putIntent({ ...intent, state: 'pressed', earlierIds: undefined });
    return 'pressed';
  }
  if (!result?.ok) {
    // Without a result the customer has closed a question: they know.
    endIntent(
      intent,
      { outcome: 'not-done', message: result && !isSeen ? readReason(intent, result.error) : undefined },
      isSeen || !result,
    );
    return 'not-done';
  }
  const { state, reason, reference }: Answered = getKind(intent.kind)?.readAnswer?.(result.data as never, isSeen) ?? { state: 'done' };
  if (state === 'pressed' && isSeen) {
    void putIntent({ ...intent, state });
    return state;
  }
  // An answer says what was accepted. What became of it, its record says: who is there sees that on its page.
  const isRecordAwaited = state === 'done' && !isSeen && !reason && isOfCurrentAccount(intent);
  const record = isRecordAwaited ? await awaitBriefly(readEvidence(intent)) : undefined;
  const message = reason ?? record?.trace?.reason;
  endIntent(intent, { outcome: state === 'pressed' ? 'not-done' : state, found: result.data, reference, message }, isSeen);
  return state;
}

type Shown<Found, Answer> = { state: Intent['state']; result?: Answer | Result<Found, SearchError<Found>> };

/** Sends it. Gives what the page has to show, if somebody is still there. */
export async function followIntent<Found, Answer extends Result<unknown, Refusal>>(
  intent: Intent,
  execute: () => Promise<Answer | undefined>,
  isWanted: () => boolean,
): Promise<Shown<Found, Answer>> {
  let isAwaited = isWanted;
  const stopListening = tellOfSilence(intent, () => isAwaited());
  let statusCode: number | null = null;
  try {
    const result = await execute();
    if (!result || result.ok || !isOutcomeUnknown(result.error)) {
      stopListening();
      const isSeen = isWanted();
      return { state: await endAsAnswered(intent, result, isSeen), result: isSeen ? result : undefined };
    }
    ({ statusCode } = result.error);
  } catch (error) {
    reportError(error, `Sending ${intent.kind}`);
  }

  const hasFailed = statusCode !== null && statusCode !== 502 && statusCode !== 504 && statusCode < 520;
  const ending = findAndEnd(intent, hasFailed ? AFTER_FAILURE : ARRIVAL, () => isAwaited());
  const hasWaitingPage = getKind(intent.kind)?.hasWaitingPage;
  if (hasWaitingPage) stopListening();
  const end = await Promise.race([ending, ...(hasWaitingPage ? [delay(PATIENCE)] : [])]);
  stopListening();
  if (!isWanted()) return { state: end?.outcome ?? 'sent' };
  if (end) return { state: end.outcome, result: explain<Found>(intent, end) };
  isAwaited = () => false;
  const awaitEnd: SearchError<Found>['awaitEnd'] = async (isThere) => {
    isAwaited = isThere;
    const late = await ending;
    return isThere() ? explain<Found>(intent, late) : undefined;
  };
  return { state: 'sent', result: createError(intent, 'no-answer-yet', awaitEnd) };
}

const explain = <Found>(intent: Intent, { outcome, trace }: Evidence): Result<Found, SearchError<Found>> =>
  outcome === 'not-done' || outcome === 'unclear' ? createError(intent, outcome) : ok((trace as Trace<Found>).found);

function createError<Found>(
  intent: Intent,
  type: SearchError['type'],
  awaitEnd?: SearchError<Found>['awaitEnd'],
): Result<never, SearchError<Found>> {
  const handle = () =>
    type === 'no-answer-yet'
      ? // It may have ended since.
        getIntent(intent.id)?.state === 'sent' && tellThatItIsOpen(intent)
      : showAlert({ title: intent.what, message: translate(`payments.sent.${type}`) });
  return err({ type, statusCode: type === 'not-done' ? 409 : null, info: {}, handle: () => void handle(), awaitEnd });
}
