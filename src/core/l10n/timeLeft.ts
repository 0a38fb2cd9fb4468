import { useCallback } from 'react';
import type { Moment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import type { Translate } from './translate';
import { useTranslate } from './useTranslate';

/** With the values `daysCount`, `hours` and `minutes`. */
export type TimeLeftKeys = { days?: string; hours?: string; minutes?: string };

const defaultKeys = {
  days: 'TimeRemaining.daysHoursMinutes',
  hours: 'TimeRemaining.hoursMinutes',
  minutes: 'TimeRemaining.minutes',
} satisfies TimeLeftKeys;

/** In days, hours and minutes. What ends within the minute, or has ended, has a minute left, unless that may be 0. */
export function formatDateAsTimeLeft(translate: Translate, date: Moment, allowZeroMinutes = false, keys: TimeLeftKeys = {}): string {
  const left = Math.floor((Number(date) - ServerTime.now()) / Time.MINUTE);
  const total = Math.max(allowZeroMinutes ? 0 : 1, left);
  const [days, hours, minutes] = [Math.floor(total / 1440), Math.floor(total / 60) % 24, total % 60];
  const unit = days > 0 ? 'days' : hours > 0 ? 'hours' : 'minutes';
  return translate(keys[unit] ?? defaultKeys[unit], { daysCount: String(days), hours: String(hours), minutes: String(minutes) }) ?? '';
}

export function useTimeLeftDateFormatter(allowZeroMinutes?: boolean, keys?: TimeLeftKeys): (date: Moment) => string {
  const translate = useTranslate();
  return useCallback((date) => formatDateAsTimeLeft(translate, date, allowZeroMinutes, keys), [translate, allowZeroMinutes, keys]);
}
