import { setCrashReportUser } from '@/core/analytics/crashReporter';
import { MobileLogger } from '@/core/analytics/mobileLogger';
import { dispatch } from '@/core/centralStore/centralStore';
import { LocalAuthentication } from '@/features/authentication/localAuthentication';
import { AppNativeModule } from '@/platform/shell';
import { appSlice } from '@/store/customer/appSlice';
import { onLogOut } from '@/store/session/logOut';

/** A phone keeps every picture that it has fetched, also those of the customer's chats. */
async function forgetPictures(): Promise<void> {
  const { Image } = await import('expo-image');
  await Promise.all([Image.clearMemoryCache(), Image.clearDiskCache()]);
}

/** What follows a log-out, side by side. The stores of the customer have emptied themselves by now. Called once at start-up. */
export function startCleaningUpAfterLogOut(): void {
  onLogOut(() => {
    MobileLogger.clearSession();
    setCrashReportUser(null);
  });
  onLogOut(() => LocalAuthentication.reset());
  onLogOut(() => dispatch(appSlice.actions.removeLaunchPushNotification()));
  onLogOut(AppNativeModule.loggedOut);
  onLogOut(forgetPictures);
}
