import { useCallback, useSyncExternalStore } from 'react';
import { registerAppStatusChangeListener } from './appState';
import { type CalendarDate, addDays, getStartOfDay, getToday } from './calendarDate';
import { ServerTime } from './serverTime';
import { Time } from './time';

/** A longer delay overflows and ends at once. */
const LONGEST_DELAY = 2 ** 31 - 1;

/** Calls once when the service's clock reaches the time, soon when it has passed. Returns what cancels it. */
export function callAt(serverTime: Date | number, callback: () => void): () => void {
  const time = Number(serverTime);
  // An unreadable date never comes.
  if (Number.isNaN(time)) return () => {};
  let timer: ReturnType<typeof setTimeout>;
  const schedule = () => {
    clearTimeout(timer);
    timer = setTimeout(check, Math.min(Math.max(0, time - ServerTime.now()), LONGEST_DELAY));
  };
  const check = () => {
    if (ServerTime.now() < time) return schedule();
    cancel();
    callback();
  };
  // Timers stand still while the device sleeps.
  const removers = [ServerTime.onAdjusted(schedule), registerAppStatusChangeListener((status) => status === 'active' && schedule())];
  const cancel = () => {
    clearTimeout(timer);
    removers.forEach((remove) => remove());
  };
  schedule();
  return cancel;
}

/** Whether the service's clock has reached the date; draws again when it does. False without a date. */
export function useTimeReached(date: Date | number | null | undefined): boolean {
  const time = date == null ? NaN : Number(date);
  const subscribe = useCallback((onReached: () => void) => callAt(time, onReached), [time]);
  return useSyncExternalStore(subscribe, () => ServerTime.now() >= time);
}

/** Calls when the device's next day begins. Looks every hour: who travels east has it earlier. */
export function followDay(onChange: () => void): () => void {
  let [cancel, day] = [() => {}, getToday()];
  const wait = () => {
    cancel = callAt(Math.min(Number(getStartOfDay(addDays(day, 1))), ServerTime.now() + Time.HOUR), () => {
      const before = day;
      day = getToday();
      wait();
      if (day !== before) onChange();
    });
  };
  wait();
  return () => cancel();
}

/** The device's day; draws again when the next one begins. */
export const useToday = (): CalendarDate => useSyncExternalStore(followDay, getToday);
