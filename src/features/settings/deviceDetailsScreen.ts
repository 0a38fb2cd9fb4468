import { LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { registerScreen } from '@/core/layout/registerScreen';
import type { Device } from '@/core/schemas/twoFactorAuth';

/** One of the devices from which the customer has logged in. */
export const deviceDetailsScreen = registerScreen<{ device: Device }>({
  id: 'deviceDetails',
  header: { getTitle: (translate, { device }) => device.model || translate('devices.device.unknown-model') },
  layouts: LayoutPresets.ShortModal(),
  content: lazy(() => import('./devices/DeviceDetailsScreenContent').then((module) => module.DeviceDetailsScreenContent)),
});
