import { createAppStore } from './stores';
import { Time } from './time';

/** A press whose work goes on, and of which the customer has seen nothing yet. */
type Press = { timer: ReturnType<typeof setTimeout>; isCovered: boolean; runningCount: number };

/** After it a press looks dead. */
const PATIENCE = 500;
/** As long as a request may take: work that never ends mustn't hold the customer for good. */
const LONGEST_COVER = 30 * Time.SECOND;

const unanswered = new Set<Press>();
/** The one whose action is being called. */
let current: Press | undefined;

/** Whether the global loader stands in for an answer. */
export const useIsPressCovered = createAppStore('Each press ends by itself', () => false as boolean);

const update = () => useIsPressCovered.setState([...unanswered].some(({ isCovered }) => isCovered));

function settle(press: Press): void {
  clearTimeout(press.timer);
  if (unanswered.delete(press) && press.isCovered) update();
}

/**
 * Called by whatever shows customers that their press worked: what opens, and what shows that it loads. What closes doesn't call it: more
 * may follow.
 */
export const answerPresses = (): void => unanswered.forEach(settle);

/** For work that a press waits for though its action may not return it: `onPress={() => void pieScreen.open()}`. */
export function joinPress<Result>(work: Promise<Result>): Promise<Result> {
  const press = current;
  if (press) {
    press.runningCount++;
    const end = () => void (--press.runningCount === 0 && settle(press));
    work.then(end, end);
  }
  return work;
}

/** Covers the screen once the work of a press takes long, unless something answers it. `getLook` tells how the pressed thing looks. */
export function coverUnlessAnswered(work: () => Promise<unknown>, getLook: () => unknown = () => undefined): void {
  const look = getLook();
  const cover = () => {
    if (!Object.is(getLook(), look)) return settle(press);
    press.isCovered = true;
    press.timer = setTimeout(() => settle(press), LONGEST_COVER);
    update();
  };
  const press: Press = { timer: setTimeout(cover, PATIENCE), isCovered: false, runningCount: 0 };
  unanswered.add(press);
  const outer = current;
  current = press;
  void joinPress(work());
  current = outer;
}
