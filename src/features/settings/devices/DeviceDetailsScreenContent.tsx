import { useEffect } from 'react';
import { useDateFormatter } from '@/core/l10n/formatterHooks';
import { useTranslate } from '@/core/l10n/useTranslate';
import type { ScreenProps } from '@/core/layout/screenProps';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { KeyValueItem } from '@/core/ui/KeyValueItem';
import { isCurrentDevice } from '@/features/authentication/DeviceItem';
import { isDeviceGone, useGetDevices, useUntrustDevice } from '@/features/authentication/trustedDevices';
import { logoutDeviceConfirmationFlyout } from '@/features/authentication/trustedDeviceScreens';

export function DeviceDetailsScreenContent({ device: given, navigation }: ScreenProps<{ device: Device }>) {
  const translate = useTranslate();
  const formatDate = useDateFormatter('1 Jan 1970, 00:00');
  const untrust = useUntrustDevice();
  const { data: devices, hasNextPage } = useGetDevices({});
  const { id } = given;
  const known = devices?.find((each) => each.id === id);
  const device = known ?? given;
  // Also when the answer to its log-out was lost.
  const isMissing = devices !== null && !known;
  useEffect(() => {
    if (!isMissing) return;
    let isHere = true;
    const close = () => {
      logoutDeviceConfirmationFlyout.closeAll();
      navigation?.goBack();
    };
    // It may have moved to a page that isn't loaded.
    if (hasNextPage) void isDeviceGone(id).then((isGone) => isGone && isHere && close());
    else close();
    return () => void (isHere = false);
  }, [isMissing, hasNextPage, id, navigation]);
  const { date, location, ip } = device.lastLoginEvent;
  const rows = {
    'devices.device.last-login': formatDate(date),
    'devices.device.location': location ?? '–',
    'devices.device.ip': ip,
    'devices.device.trusted': translate(device.trusted ? 'UIControls.Yes' : 'UIControls.No'),
  };
  const logOut = logoutDeviceConfirmationFlyout.useOpen(() => ({ device }));
  const removeTrust = async () => {
    const result = await untrust.execute({ path: { id: device.id } });
    if (!result.ok) result.error.handle();
  };
  return (
    <CoreScrollView
      contentContainerStyle={{ paddingHorizontal: 20 }}
      bottomActionsProps={{
        // Whoever leaves this one logs out.
        primaryButton: isCurrentDevice(device) ? undefined : { text: translate('devices.logout'), onPress: logOut },
        secondaryButton: device.trusted
          ? { text: translate('devices.untrust'), loading: untrust.isLoading, onPress: removeTrust }
          : undefined,
      }}
    >
      {Object.entries(rows).map(([name, value]) => (
        <KeyValueItem.HorizontalV2 key={name} keyText={translate(name)} valueText={value} />
      ))}
    </CoreScrollView>
  );
}
