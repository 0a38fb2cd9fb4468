import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { readMoment } from '@/core/util/calendarDate';
import type { Instrument } from './instrument';

/** When a future ends, for display; nothing for what has no end. */
export function useContractEnd(instrument: Instrument | undefined): string | undefined {
  const format = useDateFormatter('1 Jan 1970, 00:00');
  const end = readMoment(instrument?.expiryDate);
  return end ? format(end) : undefined;
}
