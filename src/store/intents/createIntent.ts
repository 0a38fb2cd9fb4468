import { randomUUID } from 'expo-crypto';
import { translate } from '@/core/l10n/translate';
import { showAlert } from '@/core/ui/components/alerts';
import { refuseUnreadPress } from '@/core/ui/components/refuseUnreadPress';
import type { Result } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, awaitBriefly, delay } from '@/core/util/time';
import { thisRun } from '@/platform/appRuns';
import { getAccountName } from '../account/leftAccount';
import { findTraces, readEvidence } from './evidence';
import { type Refusal, type SearchError, endIntent, followIntent, settleIntents } from './followIntent';
import { type IntentKind, declareKind } from './intentKinds';
import {
  type Intent,
  awaitOutcome,
  changeIntents,
  dropIntent,
  getIntent,
  getIntents,
  hasLeft,
  isOfCurrentAccount,
  isSameWrite,
  putIntent,
} from './intentRecords';
import { tellThatItIsOpen } from './tellOutcome';
import { createIntentHooks } from './useIntentForm';

/** Most answers have come by then. */
const USUAL = 3 * Time.SECOND;
/** Most leave sooner: then the device needn't write twice before. */
const NOTED_AFTER = 300;
/** What was read before the press is old by then: others may have done the same meanwhile. */
const READING_LASTS = 10 * Time.SECOND;

export type Press<Found> = {
  /** Same account, same page. Ask it before showing a question. */
  isWanted: () => boolean;
  /**
   * Nothing when there is nothing to show: the customer has left, or has heard of it. Each error explains itself by `handle()`, "nobody
   * knows" too. Once answered it may send again. `ifUnsent`: "unclear" where an earlier step may have done it.
   */
  send: <Data, Failure extends Refusal>(
    execute: () => Promise<Result<Data, Failure> | undefined>,
    ifUnsent?: 'not-done' | 'unclear',
  ) => Promise<Result<Data | Found, Failure | SearchError<Found>> | undefined>;
};

/**
 * For what must not be done twice: money that is sent, and what costs money or may spend it. Its customer hears what became of it,
 * wherever they are by then, and until that is known no second one leaves. Nothing is ever sent again by itself.
 */
export function createIntent<Sent, Found>(kind: IntentKind<Sent, Found>) {
  declareKind(kind);
  /** Its press needn't read anew what the review has just read. */
  let reviewed: Attempt<Found> | undefined;
  return {
    ...createIntentHooks(kind.name),
    /** Before a review opens: nobody shall read that in vain. False: the customer has heard of an open one. */
    isFree(sent: Sent, isHere: () => boolean): Promise<boolean> {
      reviewed = new Attempt<Found>(kind as unknown as IntentKind, sent, isHere);
      return reviewed.begin({ isKept: false });
    },
    /** What became of one that was answered, as far as the records prove it: by its reference, or of the last. */
    async findProof(reference?: string | null): Promise<Found | undefined> {
      const isMeant = (each: Intent) => each.kind === kind.name && isOfCurrentAccount(each) && hasLeft(each);
      const intent = getIntents().findLast((each) => isMeant(each) && (!reference || each.reference === reference));
      const evidence = intent && (await readEvidence(intent));
      if (evidence?.outcome !== 'done') return undefined;
      void putIntent({ ...intent!, state: 'done', traceId: evidence.trace?.id });
      return evidence.trace?.found as Found;
    },
    /**
     * From the press on. `work` asks what there is to ask, and sends; whatever ends it before that, who has left hears that nothing was
     * done. Gives nothing when an earlier one is open: the customer has heard of it. `asksFirst`: the press itself sends nothing.
     */
    async attempt<Outcome>(
      sent: Sent,
      isHere: () => boolean,
      work: (press: Press<Found>) => Promise<Outcome>,
      asksFirst = false,
    ): Promise<Outcome | undefined> {
      if (!asksFirst && refuseUnreadPress(hasJustSent(kind.name, String(kind.getSubject?.(sent) ?? '')))) return undefined;
      const attempt = new Attempt<Found>(kind as unknown as IntentKind, sent, isHere, reviewed);
      reviewed = undefined;
      if (!(await attempt.begin())) return undefined;
      try {
        return await work(attempt);
      } finally {
        attempt.finish();
      }
    },
  };
}

/** By a button that stays, or a page that was opened again. */
const hasJustSent = (kind: string, subject: string): boolean =>
  getIntents().some(
    (each) =>
      each.kind === kind && each.subject === subject && isOfCurrentAccount(each) && hasLeft(each) && ServerTime.now() - each.at < USUAL,
  );

/** What had left by now is known to the customer. What was only pressed by then, in another tab, isn't. */
const getLeftIds = (intents: readonly Intent[]) => intents.filter(hasLeft).map(({ id }) => id);

/** Of this run. Their records say so only a moment later, and by then the next press may have come. */
const endedIds = new Set<string>();

class Attempt<Found> implements Press<Found> {
  private readonly session = getSessionStamp();
  private intent: Intent;
  private seenIds?: readonly string[];
  private noting?: ReturnType<typeof setTimeout>;
  private reading: { at: number; ids: Promise<unknown>; known?: string[] };

  constructor(
    private readonly kind: IntentKind,
    sent: unknown,
    private readonly isHere: () => boolean,
    review?: Attempt<Found>,
  ) {
    this.intent = {
      ...{ id: randomUUID(), kind: kind.name, subject: String(kind.getSubject?.(sent) ?? ''), sent },
      ...this.session,
      ...{ accountName: getAccountName(), what: kind.describe(sent), run: thisRun, state: 'pressed', at: ServerTime.now() },
    };
    const isReviewed = review && isSameWrite(this.intent, review.intent);
    this.seenIds = isReviewed ? review.seenIds : undefined;
    this.reading = isReviewed ? review.reading : this.read();
  }

  readonly isWanted = (): boolean => isCurrentSession(this.session) && this.isHere();

  private read() {
    const reading: typeof this.reading = { at: performance.now(), ids: Promise.resolve() };
    reading.ids = findTraces(this.intent, this.kind).then((found) => (reading.known = found?.map(({ id }) => id)));
    return reading;
  }

  /** Nobody confirms in vain. */
  async begin({ isKept = true } = {}): Promise<boolean> {
    const others = getIntents().filter((other) => isSameWrite(this.intent, other));
    this.seenIds ??= getLeftIds(others);
    const open = others.find(({ id, state }) => state === 'sent' && !endedIds.has(id));
    if (open) await hearOf(open, this.intent);
    if (open || !this.isWanted()) return false;
    if (isKept) this.noting = setTimeout(() => void putIntent(this.intent), NOTED_AFTER);
    return true;
  }

  readonly send: Press<Found>['send'] = async (execute, ifUnsent = 'not-done') => {
    // What came while the customer was reading isn't it either, unless an earlier step may have booked it.
    if (ifUnsent === 'not-done' && performance.now() - this.reading.at > READING_LASTS) this.reading = this.read();
    // Its place is taken before that is read: else a second one could pass meanwhile.
    const other = await this.takePlace(ifUnsent === 'unclear');
    if (other && this.isWanted()) return void (await hearOf(other, this.intent));
    if (!other && !this.intent.earlierIds) {
      await awaitBriefly(this.reading.ids);
      this.intent = { ...this.intent, earlierIds: this.reading.known };
      await putIntent(this.intent);
    }
    if (!this.isWanted()) return void this.endUnsent(ifUnsent);
    const { state, result } = await followIntent<Found, NonNullable<Awaited<ReturnType<typeof execute>>>>(
      this.intent,
      execute,
      this.isWanted,
    );
    this.intent = { ...this.intent, state };
    if (state !== 'sent' && state !== 'pressed') endedIds.add(this.intent.id);
    return result;
  };

  /** Gives the one that is there already, or that has come and gone since the press: the customer may not want both. */
  private async takePlace(hasEarlierStep: boolean): Promise<Intent | undefined> {
    clearTimeout(this.noting);
    let other: Intent | undefined;
    const sent: Intent = { ...this.intent, state: 'sent', at: ServerTime.now(), earlierIds: this.reading.known, hasEarlierStep };
    await changeIntents((intents) => {
      const others = intents.filter((each) => isSameWrite(sent, each));
      other = others.find((each) => each.state === 'sent' || (hasLeft(each) && !this.seenIds?.includes(each.id)));
      this.seenIds = getLeftIds(others);
      return other ? intents : [...intents.filter(({ id }) => id !== sent.id), sent];
    });
    if (!other) this.intent = sent;
    return other;
  }

  private endUnsent(outcome: 'not-done' | 'unclear'): void {
    const isPressedAgain = outcome === 'not-done' && hasNewer(this.intent);
    endIntent(this.intent, { outcome, message: isPressedAgain ? translate('payments.sent.pressed-since') : undefined }, false);
    this.intent = { ...this.intent, state: outcome };
  }

  /** Nothing has left, and nobody has said why. */
  finish(): void {
    clearTimeout(this.noting);
    if (this.intent.state !== 'pressed') return;
    if (this.isWanted()) void dropIntent(this.intent);
    else this.endUnsent('not-done');
  }
}

/** "Try again" would be read as the end of the one that they have pressed since. */
const hasNewer = (intent: Intent): boolean => getIntents().some((other) => isSameWrite(intent, other) && other.at > intent.at);

/** Whoever presses again hears what became of it, or that nobody knows yet. */
async function hearOf(other: Intent, own: Intent): Promise<void> {
  const session = getSessionStamp();
  const tellEnd = (end: Intent | undefined) => {
    // Of what wasn't done, and is read, no record remains.
    const wasDone = end && end.state !== 'not-done';
    showAlert({ title: own.what, message: translate(wasDone ? 'payments.sent.another' : 'payments.sent.not-done') });
  };
  if (other.state !== 'sent') return tellEnd(other);
  if (other.run !== thisRun) void settleIntents();
  // Its answer, or one reading, may do.
  await Promise.race([awaitOutcome(other.id), delay(USUAL)]);
  if (!isCurrentSession(session)) return;
  const now = getIntent(other.id);
  // Its own page tells the end, or a message. If that page is another tab's, nobody here would hear that this press did nothing.
  const isTold = (end = other) => end.run === thisRun || end.unread !== undefined;
  const tellHere = () => {
    const end = getIntent(other.id);
    if (isCurrentSession(session) && !isTold(end)) tellEnd(end);
  };
  if (now?.state === 'sent') tellThatItIsOpen(now, undefined, now.run === thisRun ? undefined : tellHere);
  else if (!isTold(now)) tellEnd(now);
}
