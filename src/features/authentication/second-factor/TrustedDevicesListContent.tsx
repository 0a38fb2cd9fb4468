import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { getFooterBottomOffset } from '@/core/ui/getFooterBottomOffset';
import { DeviceItem } from '../DeviceItem';

export function TrustedDevicesListFlyoutContent({ devices }: FlyoutContentProps<{ devices: readonly Device[] }>) {
  const translate = useTranslate();
  return (
    <CoreView paddingBottom={getFooterBottomOffset(useContainerSafeAreaInsets())}>
      <CoreText.ContentLight lineHeight="compact" marginHorizontal={20} marginBottom={10}>
        {translate('TFA.trustedDevice.list.description')}
      </CoreText.ContentLight>
      {devices.map((device, index) => (
        <DeviceItem key={device.id} device={device} topSeparatorWider={index > 0} />
      ))}
    </CoreView>
  );
}
