import { dispatch, getReduxState } from '@/core/centralStore/centralStore';
import { translate } from '@/core/l10n/translate';
import type { PushNotification } from '@/core/schemas/notifications';
import { closeAllAlerts } from '@/core/ui/components/alerts';
import { showToast } from '@/core/ui/components/showToast';
import { abandonPresses, asPress } from '@/core/util/unansweredPresses';
import { waitUntilAppIsInitialized } from '@/store/customer/appSlice';
import { getCustomerIsLoggedIn } from '@/store/customer/customer';
import { getUnseenNotificationsIds, notificationsSlice } from '@/store/customer/notificationsSlice';
import { getSwitchAccountConfigFromPushNotification, maybeSwitchAccountIfComingFromPushNotification } from '@/store/session/switchAccount';
import { openNotificationTarget } from './navigation/executeNotificationNavigation';
import { notificationsScreen } from './notificationsScreen';

/** Leads to what the push is about, in the account that it belongs to; if that can't be, to the messages, among which it stands. */
export async function executePushNotificationNavigation(push: PushNotification, skipAccountSwitch = false): Promise<void> {
  // Whatever they had pressed in the app before would open over it.
  asPress(abandonPresses);
  // Most speak of the page that they leave.
  closeAllAlerts({ leavesUnread: true });
  if (!skipAccountSwitch) await maybeSwitchAccountIfComingFromPushNotification(push);
  await waitUntilAppIsInitialized();
  if (!getCustomerIsLoggedIn()) return;
  const missed = skipAccountSwitch ? undefined : getSwitchAccountConfigFromPushNotification(push);
  // A kind of account that the customer lacks has been introduced to them instead.
  if (missed?.type === 'by-trading-type') return;
  const problem = missed
    ? translate('notifications.navigation.other-account')
    : push.navigation && (await openNotificationTarget(push.navigation, push.i, 'push-notification'));
  if (!problem && push.navigation) {
    if (getReduxState(getUnseenNotificationsIds).includes(push.i)) dispatch(notificationsSlice.actions.markAsAcknowledged(push.i));
    return;
  }
  await notificationsScreen.open();
  // Not beneath it.
  if (problem) showToast(problem);
}

export const getPushNotificationLoggingProps = ({ i, name }: PushNotification): Record<string, unknown> => ({ id: i, name });
