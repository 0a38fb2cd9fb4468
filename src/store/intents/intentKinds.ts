import type { Trace } from './evidence';
import type { Outcome } from './intentRecords';

/** A kind of write that must not be done twice. */
export type IntentKind<Sent = unknown, Found = unknown> = {
  /** Of its records on the device. */
  name: string;
  /** There is one at a time of each: a pie, an instrument. Absent: one an account. */
  getSubject?: (sent: Sent) => string | number;
  /** In the customer's words: "Withdrawal of £200.00". */
  describe: (sent: Sent) => string;
  /**
   * All of the account's records that may be it, back to `since`; nothing while that can't be read. Those of `earlierIds` were there before
   * it was sent.
   */
  findTraces: (sent: Sent, before: { since: number; earlierIds: readonly string[] }) => Promise<readonly Trace<Found>[] | undefined>;
  /** What an answer says, unless the request was refused. Absent: that it was done. */
  readAnswer?: (answer: never, isSeen: boolean) => Answered;
  /** Whether "done" means no more than that the service has taken it on: who has left isn't told that it went through. */
  isOnlyBegun?: (sent: Sent) => boolean;
  /** What became of one that was on its way, by its reference. */
  readLastWord?: (reference: string) => Promise<'done' | 'not-done' | undefined>;
  /** Its page says itself that there is no answer yet, and waits by `awaitEnd`. Absent: `send` does both. */
  hasWaitingPage?: true;
  /** Also for who has left, and after a restart. `found` is the answer, if there was one: both have one shape then. */
  onDone?: (sent: Sent, found: Found) => void;
  /** Unless it wasn't done, a form that is open below the message must not offer the same again. */
  onTold?: (sent: Sent) => void;
};

export type Answered = {
  /** "pressed": the customer has yet to agree to something, and nothing was done before that. */
  state: Outcome | 'pressed';
  /** By which the service's last word will name it. */
  reference?: string;
  /** Why it wasn't done, or what of it. */
  reason?: string;
};

const kinds = new Map<string, IntentKind>();
const loaders = new Map<string, () => Promise<unknown>>();

export const declareKind = <Sent, Found>(kind: IntentKind<Sent, Found>): void => void kinds.set(kind.name, kind as unknown as IntentKind);

export const getKind = (name: string): IntentKind | undefined => kinds.get(name);

/** In a register file: where that kind is declared, for what was sent before the app ended. */
export const registerIntent = (name: string, load: () => Promise<unknown>): void => void loaders.set(name, load);

export async function loadKind(name: string): Promise<IntentKind> {
  if (!kinds.has(name)) await loaders.get(name)?.();
  const kind = kinds.get(name);
  if (!kind) throw new Error(`Nobody has declared "${name}"`);
  return kind;
}
