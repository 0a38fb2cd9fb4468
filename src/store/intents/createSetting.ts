import { randomUUID } from 'expo-crypto';
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { translate } from '@/core/l10n/translate';
import { reportError } from '@/core/util/reportError';
import { type Result, ok } from '@/core/util/result';
import { ServerTime } from '@/core/util/serverTime';
import { getSessionStamp, isCurrentSession } from '@/core/util/session';
import { Time, delay } from '@/core/util/time';
import { thisRun } from '@/platform/appRuns';
import { getAccountName } from '../account/leftAccount';
import { ARRIVAL, PATIENCE, type Refusal, endIntent, readReason } from './followIntent';
import { declareKind } from './intentKinds';
import { type Intent, changeIntents, getIntents, hasLeft, isOfCurrentAccount, isSameWrite, putIntent, useIntents } from './intentRecords';
import { tellThatItIsOpen } from './tellOutcome';

const LOOK_EVERY = 3 * Time.SECOND;

type SettingKind<Wanted> = {
  /** Of its records on the device. */
  name: string;
  /** What is set: a position, an order. */
  getSubject: (wanted: Wanted) => string;
  describe: (wanted: Wanted) => string;
  /** Whether it is so now, unless what it was for has gone since. Nothing while that can't be read. */
  isSo: (wanted: Wanted) => Promise<boolean | 'gone' | undefined>;
};

/**
 * For what says how something is to be, and must not get lost unheard, such as a stop loss. Each goes at once, in place of the one before:
 * holding it back may cost money. A form begins with what has no answer yet, and says so: what is on display is all that is sent.
 */
export function createSetting<Wanted>({ name, getSubject, describe, isSo }: SettingKind<Wanted>) {
  // What an ended run has left is settled by the same question.
  declareKind<Wanted, true>({
    ...{ name, getSubject, describe },
    async findTraces(wanted) {
      const is = await isSo(wanted);
      return is === undefined ? undefined : is ? [{ id: randomUUID(), says: is === true ? 'done' : 'perhaps', found: true }] : [];
    },
  });
  const selectUnanswered = (subject: string) => (intents: readonly Intent[]) => {
    const last = intents.findLast(
      (intent) => intent.kind === name && intent.subject === subject && intent.state === 'sent' && isOfCurrentAccount(intent),
    );
    return last?.isAnswered ? undefined : (last?.sent as Wanted | undefined);
  };

  /** Until nothing can come any more that changes it. `wasDone`: an answer said so, and an earlier one may undo it. */
  async function watch(intent: Intent, isReplaced: () => boolean, wasDone: boolean, isSeen: () => boolean): Promise<boolean> {
    const arrivesBy = performance.now() + ARRIVAL;
    // The records may lag a little behind an answer.
    for (let wait = wasDone ? LOOK_EVERY : 0; ; wait = LOOK_EVERY) {
      await delay(wait);
      const isSet = isOfCurrentAccount(intent) ? await isSo(intent.sent as Wanted) : undefined;
      const isLast = performance.now() >= arrivesBy;
      if (isReplaced()) endIntent(intent, { outcome: 'unclear' }, true);
      else if (isSet === 'gone') endIntent(intent, { outcome: wasDone ? 'done' : 'unclear' }, wasDone && isSeen());
      else if (isSet && (!wasDone || isLast)) endIntent(intent, { outcome: 'done' }, isSeen());
      else if (isSet === false && (wasDone || isLast))
        endIntent(intent, { outcome: 'not-done', message: wasDone ? translate('payments.sent.undone') : undefined }, false);
      else continue;
      return isSet === true;
    }
  }

  return {
    getUnanswered: (subject: string): Wanted | undefined => selectUnanswered(subject)(getIntents()),
    useUnanswered: (subject: string): Wanted | undefined => useIntents(selectUnanswered(subject)),
    /**
     * Gives nothing to who has left, or has heard that there is no answer yet: a message tells them the end. `complete` may still add what
     * others have changed meanwhile, and nothing of it is sent where it gives nothing.
     */
    async save<Data, Failure extends Refusal>(
      pressed: Wanted,
      isHere: () => boolean,
      execute: (wanted: Wanted) => Promise<Result<Data, Failure>>,
      complete: () => Promise<Wanted | undefined> = async () => pressed,
    ): Promise<Result<Data | true, Failure> | undefined> {
      const session = getSessionStamp();
      const press: Intent = {
        ...{ id: randomUUID(), kind: name, subject: getSubject(pressed), sent: pressed, ...session, accountName: getAccountName() },
        ...{ what: describe(pressed), run: thisRun, state: 'pressed', at: ServerTime.now() },
      };
      const before = getIntents().filter((other) => isSameWrite(press, other));
      void putIntent(press);
      const wanted = await complete();
      if (!wanted) return void endIntent(press, { outcome: 'not-done' }, isCurrentSession(session) && isHere());
      const intent: Intent = { ...press, sent: wanted, what: describe(wanted), state: 'sent', at: ServerTime.now(), earlierIds: [] };
      const isBefore = ({ id }: Intent) => before.some((other) => other.id === id);
      const hasEarlier = getIntents().some((other) => isSameWrite(intent, other) && isBefore(other) && other.state === 'sent');
      // Whoever sets it anew has this one on display.
      const isReplaced = () => getIntents().some((other) => isSameWrite(intent, other) && !isBefore(other) && hasLeft(other));
      await putIntent(intent);
      if (!isCurrentSession(session)) return void endIntent(intent, { outcome: 'not-done' }, false);
      let isHeard = false;
      const isSeen = () => !isHeard && isCurrentSession(session) && isHere();
      const answering = execute(wanted)
        .catch((error: unknown) => void reportError(error, `Setting ${name}`))
        .then(async (result) => {
          if (!result || (!result.ok && isOutcomeUnknown(result.error))) {
            const isDone = await watch(intent, isReplaced, false, isSeen);
            return isDone && isSeen() ? (ok(true) as Result<true, never>) : undefined;
          }
          const wasSeen = isSeen();
          if (result.ok && hasEarlier) {
            // In its place: a later one may have left by now.
            void changeIntents((intents) => intents.map((other) => (other.id === intent.id ? { ...other, isAnswered: true } : other)));
            void watch(intent, isReplaced, true, () => wasSeen);
          } else if (result.ok) endIntent(intent, { outcome: 'done' }, wasSeen);
          else endIntent(intent, { outcome: 'not-done', message: wasSeen ? undefined : readReason(intent, result.error) }, wasSeen);
          return wasSeen ? result : undefined;
        });
      const isSilent = await Promise.race([answering.then(() => false), delay(PATIENCE).then(() => true)]);
      if (!isSilent) return answering;
      isHeard = true;
      tellThatItIsOpen(intent, 'payments.sent.not-there-yet');
      return undefined;
    },
  };
}
