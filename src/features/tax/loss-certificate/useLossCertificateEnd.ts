/*
 * Derives the end of the request period from the tax overview, as text to show and as a flag for
 * whether that moment has been reached.
 */
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { readMoment } from '@/core/util/calendarDate';
import { useTimeReached } from '@/core/util/timers';
import { useGetTaxOverview } from '../taxOverviewEndpoints';

/** "15 December, 23:59": until then a certificate can be requested, and requested again. */
export function useLossCertificateEnd(isShort = false): { date: string | undefined; isOver: boolean } {
  const { format } = useDateFormatter('custom', { day: 'numeric', month: isShort ? 'short' : 'long', hour: '2-digit', minute: '2-digit' });
  // Without an overview or a certificate there is no end, and so no date.
  const end = readMoment(useGetTaxOverview({}).data?.lossCertificate?.endTimestamp);
  return { date: end && format(end), isOver: useTimeReached(end) };
}
