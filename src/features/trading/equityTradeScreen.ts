/*
 * Registers the modal in which an equity order is entered, with its title, content and opening log
 * each in a module imported on demand. The header label is read straight from the store, so the
 * ticket has to be open there for a title to come out. The title component is awaited before the
 * screen opens; the log is written only afterwards.
 */
import { getReduxState } from '@/core/centralStore/centralStore';
import { DefaultModalPresentationOptions, LayoutPresets } from '@/core/layout/layoutModel';
import { lazy } from '@/core/layout/lazy';
import { loadContent } from '@/core/layout/loadContent';
import { registerScreen } from '@/core/layout/registerScreen';
import { getTradeTitleLocalizationKey } from '@/core/util/tradingDirection';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import type { EquityOrderType } from './equity/equityTicket';
import type { EquityTradeRoot } from './equityTradeSlice';

const HeaderTitle = lazy(() => import('./equity/EquityTradeScreenHeaderTitle').then((module) => module.EquityTradeScreenHeaderTitle));

/** The ticket of Invest, ISA and pension accounts. Opened by its workflow, which prepares the ticket first. */
export const equityTradeScreen = registerScreen<{ initialTab?: EquityOrderType }>({
  id: 'equityTrade',
  header: {
    TitleComponent: HeaderTitle,
    getLabel(translate) {
      const ticket = getReduxState(({ equityTrade }: EquityTradeRoot) => equityTrade);
      // A closed ticket has no ticker, so `open` is checked first. Closed ticket, unknown
      // instrument or empty name all end in no label.
      const name = ticket.open && getInstrument(ticket.ticker)?.fullName;
      return name ? translate(getTradeTitleLocalizationKey(ticket.direction), { name }) : undefined;
    },
  },
  // With room for a price as well.
  layouts: LayoutPresets.SingleColumn([], [], { ...DefaultModalPresentationOptions, then: { type: 'modal', maxHeight: 880 } }),
  content: lazy(() => import('./equity/EquityTradeScreenContent').then((module) => module.EquityTradeScreenContent)),
  onWillOpen: async () => ({ continue: await loadContent(HeaderTitle) }),
  // Not awaited, so loading the log module holds nothing up. Without a given tab, 'MARKET' is
  // logged.
  onDidOpen: ({ initialTab = 'MARKET' }) =>
    void import('./equity/logTradeScreenOpened').then((module) => module.logTradeScreenOpened(initialTab)),
});
