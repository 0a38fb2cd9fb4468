import { getToday, readDayOrMoment } from '@/core/util/calendarDate';
import { ServerTime } from '@/core/util/serverTime';
import type { CampaignDetails } from '../cardSchemas';

/** Nobody can join any more, or it has ended for who had. */
export function isCampaignOver({ tncDeadline, campaignEnd }: CampaignDetails): boolean {
  const end = readDayOrMoment(campaignEnd ?? tncDeadline);
  return typeof end === 'string' ? end < getToday() : Number(end) <= ServerTime.now();
}
