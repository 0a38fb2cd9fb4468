import { ServerTime } from '@/core/util/serverTime';
import { Time } from '@/core/util/time';
import {
  MinimumElapsedTimeSinceFirstSeenOfRoapToShowAgain,
  MinimumElapsedTimeSinceSecondSeenOfRoapToShowAgain,
} from '@/features/notifications/rateOurAppTimes';
import type { EnjoyAppAction } from './rateAppScreens';

type Answer = { primaryAction: 'dismiss'; dismissesCount: number } | { primaryAction: 'rate'; action: EnjoyAppAction };

const waits = { feedback: 3 * Time.MONTH, review: Time.YEAR };

/** When the customer may be asked again whether they like the app. `dismissesCount`: how often they had closed the question before. */
export function getNextEnjoyAppDate(answer: Answer): number {
  if (answer.primaryAction === 'rate') return ServerTime.now() + waits[answer.action];
  const isFirst = answer.dismissesCount === 0;
  return (
    ServerTime.now() + (isFirst ? MinimumElapsedTimeSinceFirstSeenOfRoapToShowAgain : MinimumElapsedTimeSinceSecondSeenOfRoapToShowAgain)
  );
}
