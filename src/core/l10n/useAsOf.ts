import { isToday } from '@/core/util/calendarDate';
import { useDateFormatter } from './formatterHooks';
import { useTranslate } from './useTranslate';

/** "As of 14:05", for figures that may have changed unseen since. Nothing without a time. */
export function useAsOf(since: number | undefined): string | undefined {
  const translate = useTranslate();
  const format = useDateFormatter(since !== undefined && !isToday(since) ? '1 Jan, 00:00' : '00:00');
  return since === undefined ? undefined : translate('UIControls.asOf', { time: format(since) });
}
