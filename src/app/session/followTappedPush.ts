import { getReduxState } from '@/core/centralStore/centralStore';
import { createWorkflow } from '@/core/centralStore/createWorkflow';
import type { PushNotification } from '@/core/schemas/notifications';
import { keepTrying } from '@/core/util/keepTrying';
import { spawnSafe } from '@/core/util/spawnSafe';
import { appSlice, selectNativeConfig, waitUntilAppIsInitialized } from '@/store/customer/appSlice';
import { customerStateArch, getCustomerIsLoggedIn } from '@/store/customer/customer';
import { waitForCustomer } from '../links/waitForCustomer';

const getTappedPush = () => getReduxState(selectNativeConfig).launchPushNotification;

let followed: PushNotification | undefined;

/** Once for each tap, however the app was started: when a customer is logged in, the app is there and the passcode was given. */
async function followTappedPush(): Promise<void> {
  const push = getTappedPush();
  if (!push || push === followed || !getCustomerIsLoggedIn()) return;
  followed = push;
  await waitUntilAppIsInitialized();
  await waitForCustomer();
  // Another one was tapped meanwhile, or the customer has left.
  if (getTappedPush() !== push) return;
  const { executePushNotificationNavigation } = await keepTrying(
    'Tapped push',
    () => import('@/features/notifications/executePushNotificationNavigation'),
  );
  await executePushNotificationNavigation(push);
}

export const tappedPushWorkflow = createWorkflow({
  on: [appSlice.actions.initialize, appSlice.actions.setLaunchPushNotification],
  policy: 'every',
  load: async () => followTappedPush,
  scope: 'app',
});

/** A tap may wait for the log-in. Called once at start-up. */
export function startFollowingTappedPushes(): void {
  customerStateArch.on('loggedIn', () => spawnSafe('Tapped push', followTappedPush));
}
