import { notBuilt } from '@/core/util/notBuilt';

/** The last word on a payment comes as a notification: until then it stays on its way. */
export const useListenForNotificationsUpdates = (): void => notBuilt('the last word on a payment that was on its way');
