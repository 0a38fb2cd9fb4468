import { getSessionStamp, isCurrentSession } from './session';
import { createAppStore } from './stores';
import { Time } from './time';

/** A press whose work goes on, while the customer has seen nothing of it, or looks at what it opened. */
type Press = {
  moment: number;
  getLook: () => unknown;
  look: unknown;
  runningCount: number;
  waitsSince: number;
  /** What has opened since, or shows that it loads: as long as it does. */
  answers: Set<unknown>;
  timer?: ReturnType<typeof setTimeout>;
  isCovered: boolean;
};

/** After it a press looks dead. */
const PATIENCE = 500;
/** As long as a request may take: work that never ends mustn't hold the customer for good. */
const LONGEST_COVER = 30 * Time.SECOND;

let lastMoment = 0;
/** What came later has the higher one, of screens and presses. */
export const getNextMoment = (): number => ++lastMoment;

const unanswered = new Set<Press>();
/** The one whose action is being called. */
let current: Press | undefined;

/** Whether the global loader stands in for an answer. */
export const useIsPressCovered = createAppStore('Each press ends by itself', () => false as boolean);

function setCovered(press: Press, isCovered: boolean): void {
  clearTimeout(press.timer);
  press.isCovered = isCovered;
  useIsPressCovered.setState([...unanswered].some((each) => each.isCovered));
}

function settle(press: Press): void {
  unanswered.delete(press);
  setCovered(press, false);
}

function wait(press: Press): void {
  press.look = press.getLook();
  press.waitsSince = performance.now();
  press.timer = setTimeout(() => {
    if (!Object.is(press.getLook(), press.look)) return settle(press);
    setCovered(press, true);
    press.timer = setTimeout(() => settle(press), LONGEST_COVER);
  }, PATIENCE);
}

/** Called by whatever shows customers that their press worked: a screen that is entered, a message. */
export function answerPresses(): void {
  for (const press of [...unanswered]) if (press.answers.size === 0) settle(press);
}

/** The same for what goes again, as a question or a loader: afterwards the press may have more to do. */
export function holdPresses(answer: unknown, maxAge = Infinity): void {
  for (const press of unanswered) {
    if (performance.now() - press.waitsSince > maxAge) continue;
    press.answers.add(answer);
    setCovered(press, false);
  }
}

export function releasePresses(answer: unknown): void {
  for (const press of unanswered) if (press.answers.delete(answer) && press.answers.size === 0) wait(press);
}

/** For what opens: whoever pressed waits for it also where `onPress={() => void pieScreen.open()}` returns nothing. */
export function joinPress<Result>(work: Promise<Result>): Promise<Result> {
  const press = current;
  if (press) {
    press.runningCount++;
    const end = () => void (--press.runningCount === 0 && settle(press));
    work.then(end, end);
  }
  return work;
}

const createPress = (getLook: Press['getLook']): Press => ({
  moment: getNextMoment(),
  getLook,
  look: undefined,
  runningCount: 0,
  waitsSince: 0,
  answers: new Set(),
  isCovered: false,
});

function runWithin<Result>(press: Press | undefined, work: () => Result): Result {
  const outer = current;
  current = press;
  try {
    return work();
  } finally {
    current = outer;
  }
}

/** Covers the screen once the work of a press takes long, unless something answers it. `getLook` tells how the pressed thing looks. */
export function coverUnlessAnswered(work: () => Promise<unknown>, getLook: () => unknown = () => undefined): void {
  const press = createPress(getLook);
  unanswered.add(press);
  wait(press);
  void runWithin(press, () => joinPress(work()));
}

/** Whether something is still on its way that the customer has asked for. */
export const isPressUnanswered = (): boolean => [...unanswered].some(({ answers }) => answers.size === 0);

/** For the ways back that no button stands for: a phone's own, and a swipe. */
export const asPress = <Result>(work: () => Result): Result =>
  runWithin(
    createPress(() => undefined),
    work,
  );

/** For what a press starts after a pause, as once its code is there: called at once, it gives what runs that as a part of the press. */
export function keepPress(): <Result>(work: () => Result) => Result {
  const press = current;
  return (work) => runWithin(press, work);
}

/** Called on the way back: whoever takes it by a press waits no longer for what they pressed before. */
export function leavePresses(): void {
  if (!current) return;
  for (const press of [...unanswered]) if (press !== current) settle(press);
}

/** While an answer is dealt with that was asked for where its customer no longer is. */
let isTooLate = false;
/** Then nothing opens over what they look at by now. */
export const getIsPressTooLate = (): boolean => isTooLate;

type Wait = { press: Press; giveUp: () => void };
/** For what the customer has asked to see, and doesn't yet. */
const waits = new Set<Wait>();

/**
 * Calls back once the customer has left where they pressed, by another press. For what only opens something: what was confirmed goes
 * on, and they hear of it wherever they are. Does nothing after a pause, unless `keepPress` has bridged it.
 */
export function onPressAbandoned(giveUp: () => void): () => void {
  if (!current) return () => {};
  const wait = { press: current, giveUp };
  waits.add(wait);
  return () => void waits.delete(wait);
}

/**
 * For what a press reads: what its caller does with the answer still belongs to the press, if they await it at once. Never for a write:
 * what became of that is told wherever the customer is.
 */
export function continuePress<Answer>(reading: Promise<Answer>): Promise<Answer> {
  const press = current;
  if (!press && !isTooLate) return reading;
  const session = getSessionStamp();
  let hasLeft = isTooLate;
  const stop = onPressAbandoned(() => (hasLeft = true));
  const enter = () => {
    stop();
    isTooLate = hasLeft || !isCurrentSession(session);
    current = isTooLate ? undefined : press;
  };
  const leave = () => {
    isTooLate = false;
    current = undefined;
  };
  // Whoever waits for a promise has their turn in the order in which they came: the caller between these two.
  void reading.then(enter, enter);
  queueMicrotask(() => void reading.then(leave, leave));
  return reading;
}

/**
 * Runs what a press began, and lets it ask whether the customer has left since, or changed the account. It answers nothing as soon as
 * they have left: who comes back and presses again mustn't find the first press still loading.
 */
export async function followPress<Result>(work: (isAbandoned: () => boolean) => Promise<Result>): Promise<Result | undefined> {
  if (isTooLate) return undefined;
  const session = getSessionStamp();
  let hasLeft = false;
  const isAbandoned = () => hasLeft || !isCurrentSession(session);
  let stop = () => {};
  const abandoned = new Promise<undefined>((resolve) => {
    stop = onPressAbandoned(() => {
      hasLeft = true;
      resolve(undefined);
    });
  });
  try {
    const result = await Promise.race([work(isAbandoned), abandoned]);
    return isAbandoned() ? undefined : result;
  } catch (error) {
    // A download stops with its account.
    if (!isAbandoned()) throw error;
    return undefined;
  } finally {
    stop();
  }
}

/** Called when a screen or flyout of that moment is left, or a tab: what was pressed before it came isn't concerned. */
export function abandonPresses(since = 0): void {
  if (!current) return;
  for (const press of [...unanswered]) if (press !== current && press.moment > since) settle(press);
  for (const { press, giveUp } of [...waits]) if (press !== current && press.moment > since) giveUp();
}
