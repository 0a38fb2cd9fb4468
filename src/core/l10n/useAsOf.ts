import { addDays, getStartOfDay, toCalendarDate } from '@/core/util/calendarDate';
import { useTimeReached } from '@/core/util/timers';
import { useDateFormatter } from './formatterHooks';
import { useTranslate } from './useTranslate';

/** "As of 14:05", for figures that may have changed unseen since. Nothing without a time. */
export function useAsOf(since: number | undefined): string | undefined {
  const translate = useTranslate();
  const isOfEarlierDay = useTimeReached(since && getStartOfDay(addDays(toCalendarDate(since), 1)));
  const format = useDateFormatter(isOfEarlierDay ? '1 Jan, 00:00' : '00:00');
  return since === undefined ? undefined : translate('UIControls.asOf', { time: format(since) });
}
