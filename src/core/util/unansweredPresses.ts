import { createAppStore } from './stores';
import { Time } from './time';

/** A press whose work goes on, while the customer has seen nothing of it, or looks at what it opened. */
type Press = {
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
  getLook,
  look: undefined,
  runningCount: 0,
  waitsSince: 0,
  answers: new Set(),
  isCovered: false,
});

/** Covers the screen once the work of a press takes long, unless something answers it. `getLook` tells how the pressed thing looks. */
export function coverUnlessAnswered(work: () => Promise<unknown>, getLook: () => unknown = () => undefined): void {
  const press = createPress(getLook);
  unanswered.add(press);
  wait(press);
  const outer = current;
  current = press;
  void joinPress(work());
  current = outer;
}

/** For the ways back that no button stands for: a phone's own, and a swipe. */
export function asPress<Result>(work: () => Result): Result {
  const outer = current;
  current = createPress(() => undefined);
  try {
    return work();
  } finally {
    current = outer;
  }
}

/** Called on the way back: whoever takes it by a press waits no longer for what they pressed before. */
export function leavePresses(): void {
  if (!current) return;
  for (const press of [...unanswered]) if (press !== current) settle(press);
}
