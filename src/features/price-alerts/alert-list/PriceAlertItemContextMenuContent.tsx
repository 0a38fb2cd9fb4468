/*
 * Fills the context menu of a price alert, or of an instrument with its alerts. Trade buttons come
 * first, then the instrument's usual items, then the entries for editing and removing. The id
 * decides between the two uses: with one, the menu edits or removes that alert; without one, the
 * edit entry is gone and removal covers the alerts of the ticker. The flyout passes in close,
 * which the entries call before they act.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { CoreView } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { ListItem } from '@/core/ui/ListItem';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import { ContextMenuTradeButtons, useInstrumentContextMenuPrimaryItems } from '@/features/charts/instrumentContextMenu';
import { InstrumentContextMenuListItem } from '@/features/charts/InstrumentContextMenuListItem';
import { priceAlertScreen } from '../priceAlertScreen';
import type { PriceAlertItemContextMenuProps } from './priceAlertItemContextMenu';
import { confirmDeletePriceAlertsForTicker, showCancelPriceAlertConfirmation } from './removePriceAlerts';

/**
 * Both icons live outside the component, so their type stays the same between renders and React
 * doesn't mount them anew.
 */
const EditIcon = () => <Icon name="edit-size-default" size={22} containerSize={32} color="icon" />;
const DeleteIcon = () => <Icon name="delete-trash" size={22} containerSize={32} color="negative" />;

export function PriceAlertItemContextMenuContent({ ticker, id, sourceUIs, close }: FlyoutContentProps<PriceAlertItemContextMenuProps>) {
  const translate = useTranslate();
  const { mainBackground } = useColors();
  // Wrapped so that the trade buttons and the instrument items share one callback, which calls
  // close without passing on any arguments.
  const closeMenu = useEventCallback(() => close());
  const items = useInstrumentContextMenuPrimaryItems(closeMenu, sourceUIs);
  // Builds a press handler that closes the menu first and then runs the action, so the edit screen
  // or the question about removal is asked for after the menu was told to go.
  const then = (run: () => unknown) => () => {
    close();
    run();
  };
  // Look shared by the edit and remove entries, which keeps them alike.
  const row = { small: true, leftColumn: true, backgroundColor: mainBackground } as const;
  return (
    <CoreView paddingVertical={10}>
      <ContextMenuTradeButtons ticker={ticker} sourceUI={sourceUIs.trading} closeMenu={closeMenu} marginTop={10} marginBottom={10} />
      {items.map((item) => (
        <InstrumentContextMenuListItem key={item.getTestId()} item={item} ticker={ticker} />
      ))}
      {id !== undefined && (
        <ListItem.Master
          {...row}
          title={translate('price-alert.edit')}
          LeftColumnContentComponent={EditIcon}
          onPress={then(() => priceAlertScreen.open({ mode: 'edit', id }))}
          testID="edit-price-alert-item-context-menu"
        />
      )}
      <ListItem.Master
        {...row}
        title={translate(id === undefined ? 'price-alert.remove-all' : 'price-alert.remove')}
        titleColor="negative"
        LeftColumnContentComponent={DeleteIcon}
        onPress={then(() => (id === undefined ? confirmDeletePriceAlertsForTicker(ticker) : showCancelPriceAlertConfirmation(id, ticker)))}
        testID="remove-price-alert-item-context-menu"
      />
    </CoreView>
  );
}
