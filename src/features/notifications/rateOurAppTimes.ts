import { Time } from '@/core/util/time';

export const MinimumElapsedTimeSinceRegistrationForRoap = 2 * Time.DAY;
/** After each of the first two times that the customer was asked. */
export const MinimumElapsedTimeSinceFirstSeenOfRoapToShowAgain = 3 * Time.DAY;
export const MinimumElapsedTimeSinceSecondSeenOfRoapToShowAgain = 30 * Time.DAY;
/** The message that tells of a free share for a friend: a good moment to ask. @public */
export const RoapFreeSharesNotificationKey = 'ref2-free-share-value-order-notice-oneday';
