/*
 * Shows the chosen lifetime of an order as a list row and opens a list to change it. The value is
 * read from the store and a choice is dispatched back to it, so the row keeps no state of its own
 * and redraws when the store changes.
 */
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { EquityOrderTimeValiditySchema } from '@/core/schemas/pendingOrders';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { ListItem } from '@/core/ui/ListItem';
import { useColors } from '@/core/ui/theme';
import { getEquityTradeTimeValidity } from '../equityTradeSelectors';
import { equityTradeSlice } from '../equityTradeSlice';
import { getLocalizedKeyForEquityOrderTimeValidity } from '../orderTexts';

/** How long the order waits. */
export function EquityOrderTimeValidityControl() {
  const translate = useTranslate();
  const { brand } = useColors();
  const validity = useReduxState(getEquityTradeTimeValidity);
  const change = useReduxAction(equityTradeSlice.actions.setTimeValidity);
  // The list offers two choices in a fixed order, and the chosen one isn't moved to the top.
  const opener = selectableList.useOpen(
    () => ({
      title: translate('UIControls.expiration'),
      items: (['GOOD_TILL_CANCEL', 'DAY'] as const).map((id) => ({ id, title: translate(getLocalizedKeyForEquityOrderTimeValidity(id)) })),
      initialSelectedItemId: validity,
      insertInitialSelectedItemAtTop: false,
      // The list hands back the id of the item; `parse` checks it against the schema and throws on
      // one it doesn't know, so that none reaches the store.
      onItemSelect: (id) => change(EquityOrderTimeValiditySchema.parse(id)),
    }),
    { preferredAlignment: 'end' },
  );
  // Without a validity there is nothing to choose and the row is left out. The check stands after
  // the hooks, which must run on every render.
  if (!validity) return null;
  return (
    <ListItem.Master
      title={translate('UIControls.expiration')}
      leftIcon="search-history"
      leftIconSize={25}
      rightText={translate(getLocalizedKeyForEquityOrderTimeValidity(validity))}
      rightTextColor={brand}
      rightIcon="direction-down"
      rightIconColor={brand}
      topSeparatorWider
      bottomSeparatorWider
      onPress={opener}
      testID="order-time-validity"
    />
  );
}
