/*
 * Builds the sheet of further actions for an instrument and runs the chosen one. Each entry keeps
 * its title beside its own function, and the sheet gets only the titles, so a choice comes back as
 * an index into the same array. The entries lead on to the price alert, the watchlists, sharing
 * and the reordering of sections.
 */
import { translate } from '@/core/l10n/translate';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import type { Instrument } from '@/features/instruments/instrument';
import { priceAlertScreen } from '@/features/price-alerts/priceAlertScreen';
import { openAddToWatchlistFlyout } from '@/features/watchlists/watchlistActions';
import type { InstrumentScreenParams } from '../instrumentScreen';
import { handleOnInstrumentSharePress } from '../shareInstrument';
import { reorderInstrumentSectionsScreen } from './reorderInstrumentSectionsScreen';

/** What else can be done with an instrument. */
export function handleOnInstrumentScreenMoreActionsPress(
  instrument: Instrument,
  sourceUI: string,
  searchTrackingEvents: InstrumentScreenParams['searchTrackingEvents'],
  shouldShowAddPriceAlertAction: boolean,
  onOrderUpdate: () => void,
): void {
  const { ticker } = instrument;
  // The price alert may be false here. It is filtered out before titles and indexes are taken, so
  // both count the same entries.
  const actions = [
    shouldShowAddPriceAlertAction && {
      title: translate('instrument.more.price-alert'),
      run: () => priceAlertScreen.open({ mode: 'create', ticker, sourceUI: 'instrument-screen' }),
    },
    {
      title: translate('instrument.more.watchlist'),
      run: () =>
        openAddToWatchlistFlyout({
          ticker,
          sourceUI: 'instrument-screen',
          shouldAvoidKeyboard: false,
          onWatchlistPress: () => searchTrackingEvents?.instrumentAddedToWatchlist?.(ticker),
        }),
    },
    { title: translate('instrument.more.share'), run: () => handleOnInstrumentSharePress(instrument, sourceUI) },
    { title: translate('UIControls.reorderScreen'), run: () => reorderInstrumentSectionsScreen.open({ instrument, onOrderUpdate }) },
  ].filter((action) => action !== false);
  // Cancel comes last, so its index is the number of actions: 4 with the price alert, 3 without.
  openActionSheet({
    options: { options: [...actions.map(({ title }) => title), translate('UIControls.cancel')], cancelButtonIndex: actions.length },
    // The index of cancel has no action behind it, and the optional chaining lets it pass without
    // effect.
    callback: (index) => actions[index]?.run(),
  });
}
