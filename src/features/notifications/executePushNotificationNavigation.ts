import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { PushNotification } from '@/core/schemas/notifications';
import { showToast } from '@/core/ui/components/showToast';
import { waitUntilAppIsInitialized } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { getSwitchAccountConfigFromPushNotification, maybeSwitchAccountIfComingFromPushNotification } from '@/store/session/switchAccount';
import { executeNotificationNavigation } from './executeNotificationNavigation';
import { notificationsScreen } from './notificationsScreen';
import { notificationsSlice } from './notificationsSlice';

const { actions, selectors } = notificationsSlice;
type State = Parameters<typeof selectors.selectNotifications>[0];

/** Leads to what the push is about, in the account that it belongs to; if that can't be, to the messages, among which it stands. */
export async function executePushNotificationNavigation(push: PushNotification, skipAccountSwitch = false): Promise<void> {
  if (!skipAccountSwitch) await maybeSwitchAccountIfComingFromPushNotification(push);
  await waitUntilAppIsInitialized();
  if (!getCustomerIsLoggedIn()) return;
  const isElsewhere = !skipAccountSwitch && getSwitchAccountConfigFromPushNotification(push) !== undefined;
  if (isElsewhere) showToast(translate('notifications.navigation.other-account'));
  else if (push.navigation && (await executeNotificationNavigation(push.navigation, push.i, 'push-notification'))) {
    const isUnseen = getReduxState((state: State) => selectors.getIsNotificationUnseen(state, push.i));
    if (isUnseen) dispatch(actions.markAsAcknowledged(push.i));
    return;
  }
  await notificationsScreen.open();
}

export const getPushNotificationLoggingProps = ({ i, name }: PushNotification): Record<string, unknown> => ({ id: i, name });
