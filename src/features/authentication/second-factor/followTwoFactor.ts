import { socketLayerEvents } from '@/core/socket/connection';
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
  // Nobody could tell this device of a log-in elsewhere while it had no connection.
  socketLayerEvents.on('settled', () => void checkFor2FATrustedDeviceConfirmation({ comesAgain: false }));
}
