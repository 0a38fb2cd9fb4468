import { getReduxState } from '@/core/centralStore/centralStore';
import { DateFormatters } from '@/core/l10n/dateFormatters';
import { type Translate, toPlainText } from '@/core/l10n/translate';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useTranslationLanguageCode } from '@/core/l10n/useTranslationLanguageCode';
import type { Device } from '@/core/schemas/twoFactorAuth';
import { ListItem } from '@/core/ui/ListItem';
import { useColors } from '@/core/ui/theme';
import { deviceDetailsScreen } from '@/features/settings/deviceDetailsScreen';
import { selectNativeConfig } from '@/store/customer/appSlice';

export const isCurrentDevice = ({ id }: Device): boolean => id === getReduxState(selectNativeConfig).deviceId;

export const getDeviceName = ({ model }: Device, translate: Translate): string => model || translate('devices.device.unknown-model');

/** With markup. */
export function getDeviceDescription(device: Device, translate: Translate, languageCode: string): string {
  const { trusted, lastLoginEvent } = device;
  const formatDate = DateFormatters.localised['1 Jan 1970, 00:00'](languageCode);
  const lastLogin = [lastLoginEvent.location && toPlainText(lastLoginEvent.location), formatDate(lastLoginEvent.date)];
  const lines = [isCurrentDevice(device) ? translate('devices.device.current') : lastLogin.filter(Boolean).join(' - ')];
  if (trusted) lines.push(`<ab>${translate('TFA.trustedDevice')}</ab>`);
  return lines.join('\n');
}

type Props = {
  device: Device;
  /** Leads to the device's own screen. */
  canViewDetails?: boolean;
  topSeparatorWider?: boolean;
};

export function DeviceItem({ device, canViewDetails = false, topSeparatorWider }: Props) {
  const translate = useTranslate();
  const { brand } = useColors();
  const details = deviceDetailsScreen.useOpen({ device });
  const Row = canViewDetails ? ListItem.RightArrow : ListItem.Master;
  return (
    <Row
      markup
      title={toPlainText(getDeviceName(device, translate))}
      description={getDeviceDescription(device, translate, useTranslationLanguageCode())}
      descriptionColor={isCurrentDevice(device) && !device.trusted ? brand : undefined}
      leftIcon={`small-devices-os-${device.type}`}
      leftIconSize={32}
      onPress={canViewDetails ? details : undefined}
      topSeparatorWider={topSeparatorWider}
    />
  );
}
