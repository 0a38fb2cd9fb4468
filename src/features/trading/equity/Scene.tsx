/*
 * Builds one tab of the ticket and connects it to the store. The order type picks the market tab
 * or the one with prices, and both get the same handler, which stores an amount as money or as a
 * number of shares. The market tab also gets the opener of a list in which the customer chooses
 * between the two.
 */
import { useCallback, useState } from 'react';
import { getReduxState, useReduxAction } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { selectableList } from '@/core/ui/components/selectableListFlyout';
import { extractInstrumentQuantityType, getQuantityTypeLabelLocalizationKeyByQuantityType } from '@/features/instruments/instrumentFacts';
import { getEquityTradeOrderDirection, getIsEquityTradingValueOrderSelectedFromDropdown } from '../equityTradeSelectors';
import { type EquityTradeRoot, equityTradeSlice } from '../equityTradeSlice';
import type { EquityOrderType } from './equityTicket';
import { useEquityTradeInstrument } from './equityTicketHooks';
import { EquityTradeMarket } from './EquityTradeMarket';
import { EquityTradeStopLimit } from './EquityTradeStopLimit';

/**
 * Both ends of the portal use this name: the tab that makes room for the footer and the footer
 * that is sent there. For a market order it is `equity-trade-footer-MARKET`. With one name for all
 * tabs their footers would meet in one place.
 */
export const getFooterPortalName = (tabKey: EquityOrderType): string => `equity-trade-footer-${tabKey}`;

const { setIsValueOrderSelectedFromDropdown, setQuantity, setValue } = equityTradeSlice.actions;

/** By money or by number. */
function useInvestByList() {
  const translate = useTranslate();
  const instrument = useEquityTradeInstrument();
  // Taken at the first render and then kept. If the instrument wasn't known at that time, the list
  // shows the general label for quantity and no description for it.
  const [quantityType] = useState(() => instrument && extractInstrumentQuantityType(instrument));
  const choose = useReduxAction(setIsValueOrderSelectedFromDropdown);
  return selectableList.useOpen(() => {
    // Read inside the callback and not through hooks, so a change of direction or measure doesn't
    // redraw the scene. Without a direction the texts are those of a buy.
    const direction = getReduxState(getEquityTradeOrderDirection) ?? 'buy';
    const isByValue = getReduxState(getIsEquityTradingValueOrderSelectedFromDropdown);
    return {
      initialSelectedItemId: isByValue ? 'value' : 'quantity',
      insertInitialSelectedItemAtTop: false,
      items: [
        {
          id: 'value',
          title: translate('UIControls.value'),
          description: translate(`InvestBy.value.${direction}.description`),
          testID: 'invest-by-value',
        },
        {
          id: 'quantity',
          title: translate(quantityType ? getQuantityTypeLabelLocalizationKeyByQuantityType(quantityType) : 'UIControls.quantityNoColon'),
          description: quantityType && translate(`InvestBy.quantity.${direction}.description.${quantityType}s`),
          testID: 'invest-by-quantity',
        },
      ],
      onItemSelect: (id) => {
        // Choosing what is already in force does nothing. With `isByValue` false, "quantity"
        // compares false with false and stops, while "value" compares true with false and stores
        // true.
        if ((id === 'value') !== isByValue) choose(id === 'value');
      },
    };
  });
}

/** One tab of the ticket. */
export function Scene({ route: { key } }: { route: { key: EquityOrderType } }) {
  const investBy = useInvestByList();
  const changeValue = useReduxAction(setValue);
  const changeQuantity = useReduxAction(setQuantity);
  const onAmountChange = useCallback(
    (amount: number) => {
      // A field reports its last change when another tab is already on display.
      const isByValue = getReduxState((state: EquityTradeRoot) => getIsEquityTradingValueOrderSelectedFromDropdown(state, key));
      // The same 20 is an amount of money in a tab that goes by value and twenty shares in one
      // that goes by quantity, so the choice must be that of the tab which reports it.
      (isByValue ? changeValue : changeQuantity)(amount);
    },
    [key, changeValue, changeQuantity],
  );
  const footerPortalName = getFooterPortalName(key);
  return key === 'MARKET' ? (
    <EquityTradeMarket onIsValueOrderChange={investBy} onAmountChange={onAmountChange} footerPortalName={footerPortalName} />
  ) : (
    <EquityTradeStopLimit orderType={key} onAmountChange={onAmountChange} footerPortalName={footerPortalName} />
  );
}
