import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { ListItem } from '@/core/ui/ListItem';
import { getEquityTradeTimeValidity } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { getLocalizedKeyForEquityOrderTimeValidity } from '../review-order/orderTexts';
import { useTimeValidityOpener } from './useTimeValidityOpener';

/** How long the order waits. */
export function EquityOrderTimeValidityControl() {
  const translate = useTranslate();
  const validity = useReduxState(getEquityTradeTimeValidity);
  const change = useReduxAction(equityTradeSlice.actions.setTimeValidity);
  const opener = useTimeValidityOpener(validity, change);
  if (!validity) return null;
  return (
    <ListItem.Master
      title={translate('UIControls.expiration')}
      leftIcon="search-history"
      leftIconSize={25}
      rightText={translate(getLocalizedKeyForEquityOrderTimeValidity(validity))}
      rightTextColor="brand"
      rightIcon="direction-down"
      rightIconSize={14}
      rightIconColor="brand"
      topSeparatorWider
      bottomSeparatorWider
      onPress={opener}
      testID="order-time-validity"
    />
  );
}
