// A second tap, or a second Enter, was meant for what stood there a moment before.

type Point = { x: number; y: number };
type Place = Point | 'focus';

/** Between two taps of one finger that hasn't moved on. */
export const REACH = 44;
/** Two presses that follow sooner are one. */
const PAUSE = 400;
/** Nobody sees what has just come, and presses it, in less. */
const LEAST_TIME = 300;
/** The same for what sends money, where a finger comes from elsewhere: it may have aimed at what stood there, until the page stood still. */
const LEAST_TIME_ELSEWHERE = 450;
/** What a press costs has to be read as well, on a page that stands still. */
const LEAST_TIME_FOR_MONEY = 1000;
/** Whoever has been told that their press did nothing means the next one, as soon as they can have read that. */
const LEAST_TIME_ONCE_TOLD = 800;

let last: Place | undefined;
/** Presses in one place, the latest included. */
let row = { beganAt: -Infinity, isRepeated: false };
/** When the touches began that have stayed at one height. */
let heightSince = -Infinity;
let movesSince = -Infinity;
let standsStillAt = -Infinity;
let closesSince = -Infinity;
let takenAt = -Infinity;
let wasUnread = false;
/** Since when it stands there that such a press did nothing. */
let toldAt: number | undefined;

/** Enter and Space press what has the focus, also what a click has brought there. */
export const isSamePlace = (before: Place | undefined, now: Place | undefined): boolean =>
  before !== undefined &&
  now !== undefined &&
  (now === 'focus' || (before !== 'focus' && Math.hypot(now.x - before.x, now.y - before.y) < REACH));

/** A button that sends money is as wide as its page: the other thumb hits it, too. */
const isSameHeight = (before: Place | undefined, now: Place | undefined): boolean =>
  typeof before === 'object' && typeof now === 'object' && Math.abs(now.y - before.y) < REACH;

/** Called for each touch and each key, before anything answers it. Keys that press nothing end the row. */
export function noteInput(place?: Place): void {
  const isRepeated = isSamePlace(last, place);
  if (!isSameHeight(last, place)) heightSince = performance.now();
  row = { beganAt: isRepeated ? row.beganAt : performance.now(), isRepeated };
  // A third tap mustn't let through what the second one has begun. Enter in a field is no press, and goes by none from before.
  if (!isRepeated) wasUnread = false;
  last = place;
}

export const getLastTouch = (): Point | undefined => (last === 'focus' ? undefined : last);

/** A screen or a layer moves, from now on. */
export function noteMovement(duration: number): void {
  movesSince = performance.now();
  standsStillAt = Math.max(standsStillAt, movesSince + duration);
}

/** A layer goes, and the focus returns to what opened it. */
export function noteClosing(duration: number): void {
  noteMovement(duration);
  closesSince = movesSince;
}

/**
 * Whether the press under way may count: false if it only repeats the one before it, or was meant for what stood there. `isEachMeant`: a
 * key of a numpad may be pressed as fast as anybody can.
 */
export function takePress(appearedAt = -Infinity, isEachMeant = false): boolean {
  const now = performance.now();
  const sinceLast = row.isRepeated ? now - takenAt : Infinity;
  const cameAt = Math.max(appearedAt, movesSince);
  const isMeantForOther = row.isRepeated && row.beganAt <= cameAt;
  if (isMeantForOther && now - cameAt < LEAST_TIME) return false;
  // It would open the ticket again that the first Enter has sent.
  if (last === 'focus' && row.beganAt <= closesSince && now - closesSince < LEAST_TIME_FOR_MONEY) return false;
  if (!isEachMeant && sinceLast < PAUSE) return false;
  takenAt = now;
  const isStill = now - standsStillAt >= LEAST_TIME_FOR_MONEY;
  if (toldAt !== undefined) wasUnread = !isStill || now - toldAt < LEAST_TIME_ONCE_TOLD;
  else {
    const isAimed = last !== 'focus' && heightSince > movesSince;
    const leastTime = isMeantForOther ? LEAST_TIME_FOR_MONEY : LEAST_TIME_ELSEWHERE;
    wasUnread = last !== undefined && (!(isStill || isAimed) || now - cameAt < leastTime || sinceLast < LEAST_TIME_FOR_MONEY);
  }
  if (!wasUnread) toldAt = undefined;
  return true;
}

/** Whether what came at that time, such as a refusal, can't have been read yet. */
export const isUnread = (cameAt: number): boolean => performance.now() - cameAt < LEAST_TIME_FOR_MONEY;

/** Whether the last press came too soon for its customer to know what it sends. */
export const wasPressedUnread = (): boolean => wasUnread;

/** Such a press did nothing, and they are told so. */
export const noteRefusal = (): void => void (toldAt ??= performance.now());
