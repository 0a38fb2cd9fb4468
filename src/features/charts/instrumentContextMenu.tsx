/*
 * Supplies what instrument menus share: the trade buttons, and the items for a price alert and a
 * watchlist. Each press calls closeMenu first and then opens its target, passing on the caller's
 * source string. The items are descriptions, not elements: their functions named use... call hooks
 * or may do so, and so belong in the render of whatever shows them.
 */
import { useMemo } from 'react';
import { useIsAccountEligibleToTrade } from '@/core/api/interceptors';
import { CoreView, type CoreViewProps } from '@/core/ui/CoreView';
import { Icon } from '@/core/ui/Icon';
import { useInstrument } from '@/features/instruments/instrumentsStore';
import { openTradeTicket } from '@/features/instruments/openTradeTicket';
import { useMayInstrumentBeSold } from '@/features/instruments/viewOnly';
import { priceAlertScreen } from '@/features/price-alerts/priceAlertScreen';
import { openAddToWatchlistFlyout } from '@/features/watchlists/watchlistActions';
import { TradeButtonsSmall } from './context-menu/TradeButtonsSmall';
import type { InstrumentContextMenuItem } from './InstrumentContextMenuListItem';
import { useShouldHideTradingButtonsForInstrument } from './shouldHideTradingButtons';

type ButtonsProps = Pick<CoreViewProps, 'marginTop' | 'marginBottom'> & { ticker: string; sourceUI: string; closeMenu: () => void };

/** At the top of an instrument's menu, where it can be traded. */
export function ContextMenuTradeButtons({ ticker, sourceUI, closeMenu, ...margins }: ButtonsProps) {
  const instrument = useInstrument(ticker);
  const canSell = useMayInstrumentBeSold(instrument);
  // The early return comes after the hooks, so their order is the same in each render.
  if (useShouldHideTradingButtonsForInstrument(instrument)) return null;
  return (
    <CoreView marginHorizontal={20} {...margins}>
      <TradeButtonsSmall
        ticker={ticker}
        canSell={canSell}
        onPress={(direction) => {
          closeMenu();
          return openTradeTicket(direction, ticker, sourceUI);
        }}
      />
    </CoreView>
  );
}

type SourceUIs = { priceAlerts: string; addToWatchlist: string };

/**
 * Defined outside the hook, so a rebuilt list keeps the same component and React doesn't remount
 * the icon.
 */
const PriceAlertIcon = () => <Icon name="price-alerts" size={25} containerSize={32} color="icon" />;
const WatchlistIcon = () => <Icon name="home-add-fill-outline" size={25} containerSize={32} color="icon" />;

/** What every instrument's menu offers under its buttons. */
export function useInstrumentContextMenuPrimaryItems(
  closeMenu: () => void,
  { priceAlerts, addToWatchlist }: SourceUIs,
): readonly InstrumentContextMenuItem[] {
  // A closeMenu that is new at each render rebuilds the list each time. The sources object may be
  // new, as only its two strings are compared.
  return useMemo(
    () => [
      {
        LeftColumnComponent: PriceAlertIcon,
        getTitle: (translate) => translate('instrument.more.price-alert') ?? '',
        getTestId: () => 'create-price-alert-item-context-menu',
        useIsVisible(ticker) {
          const isTradable = !!useInstrument(ticker)?.tradable;
          // The hook stands first in the && so that it runs whatever isTradable is. Swapped, the
          // number of hooks would vary with the instrument.
          return useIsAccountEligibleToTrade() && isTradable;
        },
        // The outer function runs during render, the inner one at the press.
        useOnItemPress: (ticker) => () => {
          closeMenu();
          void priceAlertScreen.open({ mode: 'create', ticker, sourceUI: priceAlerts });
        },
      },
      {
        LeftColumnComponent: WatchlistIcon,
        getTitle: (translate) => translate('instrument.more.watchlist') ?? '',
        getTestId: () => 'add-to-watchlist-item-context-menu',
        useIsVisible: () => true,
        useOnItemPress: (ticker) => () => {
          closeMenu();
          void openAddToWatchlistFlyout({ ticker, sourceUI: addToWatchlist, shouldAvoidKeyboard: false });
        },
      },
    ],
    [closeMenu, priceAlerts, addToWatchlist],
  );
}
