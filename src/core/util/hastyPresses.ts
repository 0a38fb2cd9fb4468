// A second tap, or a second Enter, was meant for what stood there a moment before.

type Point = { x: number; y: number };

/** Between two taps of one finger that hasn't moved on. */
const REACH = 44;
/** Two presses that follow sooner are one. */
const PAUSE = 400;
/** Nobody sees what has just come, and decides on it, in less. */
const LEAST_TIME = 300;
/** What a press costs has to be read as well. */
const LEAST_TIME_FOR_MONEY = 900;

let before: Point | 'focus' | undefined;
let last: Point | 'focus' | undefined;
let standsStillAt = -Infinity;
let takenAt = -Infinity;
let seenFor = Infinity;

/** Called for each touch and each key, before anything answers it. Enter and Space press what has the focus; any other key ends the row. */
export function noteInput(place?: Point | 'focus'): void {
  before = place && last;
  last = place;
  // A third tap mustn't let through what the second one has begun.
  if (!isSamePlace()) seenFor = Infinity;
}

/** A screen or a layer moves, from now on. */
export function noteMovement(duration: number): void {
  standsStillAt = Math.max(standsStillAt, performance.now() + duration);
}

function isSamePlace(): boolean {
  if (!before || !last) return false;
  if (last === 'focus') return true;
  return before !== 'focus' && Math.hypot(last.x - before.x, last.y - before.y) < REACH;
}

/** Whether the press under way may count: false if it only repeats the one before it, and hits what has come since. */
export function takePress(appearedAt = -Infinity): boolean {
  const now = performance.now();
  const sinceLast = now - takenAt;
  const sinceItCame = now - Math.max(appearedAt, standsStillAt);
  const isRepeated = isSamePlace();
  if (isRepeated && (sinceItCame < LEAST_TIME || sinceLast < PAUSE)) return false;
  takenAt = now;
  seenFor = isRepeated ? Math.min(sinceItCame, sinceLast) : Infinity;
  return true;
}

/** Whether the last press came too soon for its customer to know what it sends. */
export const wasPressedUnread = (): boolean => seenFor < LEAST_TIME_FOR_MONEY;
