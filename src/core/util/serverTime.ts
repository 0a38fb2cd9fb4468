import { createArch } from './arch';
import { Time } from './time';

const arch = createArch<{ adjusted: void }>();
/** From the device's clock to the service's; 0 until the service has been asked. */
let offset = 0;
/** Since the device's start, by its clock: another one once somebody has set that, or the device has slept. */
const getClockStart = () => Date.now() - performance.now();
let clockStart = NaN;
/** After a longer one the answer may be old: the device can have slept before it read it. */
const LONGEST_ROUND_TRIP = 10 * Time.SECOND;

/** The service's clock, in milliseconds since 1970. */
export const ServerTime = {
  now: (): number => Date.now() + offset,
  nowInSeconds: (): number => Math.floor(ServerTime.now() / Time.SECOND),
  date: (): Date => new Date(ServerTime.now()),
  /** Takes the service's answer; half of the round trip has passed since it was written. */
  adjust(answer: number, roundTripMs = 0): void {
    // What took more than a second was spent on earlier attempts.
    offset = Math.round(answer + Math.min(roundTripMs, Time.SECOND) / 2 - Date.now());
    clockStart = roundTripMs < LONGEST_ROUND_TRIP ? getClockStart() : NaN;
    arch.emit('adjusted');
  },
  /** False as long as the service has told its time, and the device's clock has gone on evenly since. */
  isInDoubt: (): boolean => !(Math.abs(getClockStart() - clockStart) < Time.SECOND / 2),
  onAdjusted: (listener: () => void): (() => void) => arch.on('adjusted', listener),
};
