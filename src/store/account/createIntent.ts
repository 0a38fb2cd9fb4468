import { Attempt, type Press as NewPress } from '../intents/createIntent';
import type { Trace } from '../intents/evidence';
import { type Answered, type IntentKind, declareKind } from '../intents/intentKinds';
import { createIntentHooks } from '../intents/useIntentForm';

// Lets the writes that haven't moved yet run on `store/intents`. It goes with the last of them.

export type { Refusal, SearchError } from '../intents/followIntent';

type OldTrace = { id: string | number };
type OldAnswer = 'done' | 'on-its-way' | 'not-done' | { refusal: string };
type Declaration<Sent, Found extends OldTrace> = Pick<
  IntentKind<Sent, Found>,
  'name' | 'getSubject' | 'describe' | 'onDone' | 'onTold' | 'hasWaitingPage'
> & {
  findTraces: (sent: Sent, since: number) => Promise<readonly Found[] | undefined>;
  isIt?: (sent: Sent, traces: readonly Found[]) => boolean | Found;
  readAnswer?: (answer: never) => OldAnswer;
};

const readOldAnswer = (answer: OldAnswer): Answered =>
  typeof answer === 'string' ? { state: answer } : { state: 'not-done', reason: answer.refusal };

const convert = <Sent, Found extends OldTrace>({
  isIt = () => true,
  readAnswer,
  ...old
}: Declaration<Sent, Found>): IntentKind<Sent, Found> => ({
  ...old,
  readAnswer: readAnswer && ((answer) => readOldAnswer(readAnswer(answer))),
  async findTraces(sent, { since, earlierIds }) {
    const all = await old.findTraces(sent, since);
    const fresh = all?.filter(({ id }) => !earlierIds.includes(String(id))) ?? [];
    const find = (traces: readonly Found[]) => {
      const it = traces.length > 0 && isIt(sent, traces);
      return it === true ? traces[0] : it || undefined;
    };
    const together = find(fresh);
    return all?.map((each): Trace<Found> => {
      const it = find([each]) ?? (together?.id === each.id ? together : undefined);
      return { id: String(each.id), says: it ? 'done' : 'perhaps', found: it ?? each };
    });
  },
});

export type Press<Found> = NewPress<Found> & { tellIfLeft: () => void };

export function createIntent<Sent, Found extends OldTrace>(declaration: Declaration<Sent, Found>) {
  const kind = convert(declaration);
  declareKind(kind);
  return {
    async press(sent: Sent, isHere: () => boolean): Promise<Press<Found> | undefined> {
      const attempt = new Attempt<Found>(kind as unknown as IntentKind, sent, isHere);
      if (!(await attempt.begin({ isKept: false }))) return undefined;
      return { isWanted: attempt.isWanted, send: attempt.send, tellIfLeft: () => attempt.finish() };
    },
    ...createIntentHooks(kind.name),
  };
}
