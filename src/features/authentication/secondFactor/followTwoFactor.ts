import { checkFor2FATrustedDeviceConfirmation } from '../checkFor2FATrustedDeviceConfirmation';
import { onCustomerDeviceInfoEvent } from '../trustedDeviceEvents';
import { startFollowingDevices } from '../trustedDevices';
import { startFollowingTwoFactorPreference } from '../twoFactorPreference';
import '../twoFactorSettingsScreens';
import { startFollowingTwoFactorStatus } from '../twoFactorStatus';

/** Called once, with the first log-in. */
export function startFollowingTwoFactor(): void {
  startFollowingDevices();
  startFollowingTwoFactorStatus();
  startFollowingTwoFactorPreference();
  onCustomerDeviceInfoEvent(({ shouldFetchTrustedDeviceConfirmationStatus }) => {
    if (shouldFetchTrustedDeviceConfirmationStatus) void checkFor2FATrustedDeviceConfirmation();
  });
}
