/*
 * Asks before a device is logged out, and words the question by whether a second factor is set.
 * Confirming also takes the device off the trusted ones. The flyout closes when the log-out
 * succeeds or the device turns out to be gone; otherwise it stays open and the error is handled.
 */
import { isOutcomeUnknown } from '@/core/api/endpointErrors';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { useLogoutDeviceById } from '@/store/session/useLogoutDeviceById';
import { isDeviceGone } from '../trustedDevices';
import { useGet2FASelectedMethod } from '../twoFactorStatus';

/** A device that somebody else has, or that was sold, isn't trusted any more either. */
export function LogoutDeviceConfirmationContent({ device, close }: FlyoutContentProps<{ device: Device }>) {
  const translate = useTranslate();
  const insets = useContainerSafeAreaInsets();
  const { data } = useGet2FASelectedMethod({});
  // Without data, as before the first answer, this is false, so the plain description shows until
  // the method is known.
  const hasSecondFactor = data != null && data.method !== 'none';
  const { execute, isLoading } = useLogoutDeviceById();
  const logOut = async () => {
    const result = await execute({ path: { id: device.id }, query: { removeTrusted: true } });
    // A lost answer or a 404 can still mean that the device is gone, so the check is made for
    // these two and skipped for other errors. For example, if the log-out worked but its answer
    // got lost, isDeviceGone gives true and the flyout closes as after a success. If the device is
    // still there, the error is handled.
    if (result.ok || ((isOutcomeUnknown(result.error) || result.error.statusCode === 404) && (await isDeviceGone(device.id)))) close();
    else result.error.handle();
  };
  return (
    <CoreView paddingHorizontal={20} paddingTop={10} paddingBottom={getFooterBottomOffset(insets)}>
      <CoreText.Heading role="heading" lineHeight="compact" textAlign="center">
        {translate('devices.logout.title')}
      </CoreText.Heading>
      <CoreText.ContentLight lineHeight="compact" textAlign="center" color="text2" marginTop={5} marginBottom={20}>
        {translate(hasSecondFactor ? 'devices.logout.description.second-factor' : 'devices.logout.description')}
      </CoreText.ContentLight>
      <CoreView gap={10}>
        <CoreButton.Primary text={translate('devices.logout')} backgroundColor="negative" loading={isLoading} onPress={logOut} />
        <CoreButton.Secondary text={translate('UIControls.cancel')} onPress={() => close()} />
      </CoreView>
    </CoreView>
  );
}
