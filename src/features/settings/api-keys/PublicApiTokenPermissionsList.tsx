import { useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { writeOutCode } from '@/core/util/text';
import { getIsExtendedMarketHoursTradingConsentAccepted } from '@/features/trading/extendedHoursTrading';
import { OrderExecutePermission, type PublicApiTokenPermissions } from '../publicApiEndpoints';

type Props = {
  permissions: PublicApiTokenPermissions;
  /** Lets the customer choose; without it, only what the key may do is shown. */
  onPress?: (name: string) => unknown;
};

/** What a key may do. The right to trade is the only one with a warning. */
export function PublicApiTokenPermissionsList({ permissions, onPress }: Props) {
  const translate = useTranslate();
  const tradesOutsideHours = useReduxState(getIsExtendedMarketHoursTradingConsentAccepted);
  const warning = translate(!onPress && tradesOutsideHours ? 'public-api.trades-outside-hours' : 'public-api.spends-money');
  const names = Object.keys(permissions).filter((name) => onPress || permissions[name]);
  return names.map((name, index) => (
    <ListItem.Master
      key={name}
      title={translate(`public-api.permission.${name}`) ?? writeOutCode(name.replaceAll(':', ' '))}
      description={name === OrderExecutePermission ? warning : undefined}
      descriptionColor="warning"
      bottomSeparator={index < names.length - 1}
      testID={`permission-${name}`}
      {...(onPress
        ? { checkbox: true, selected: permissions[name], onPress: () => onPress(name) }
        : { rightIcon: 'check-size-default', rightIconSize: 24, rightIconColor: 'positive' })}
    />
  ));
}
