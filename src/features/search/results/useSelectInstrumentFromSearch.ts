import { useContext } from 'react';
import { Keyboard } from 'react-native';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { useEventCallback } from '@/core/util/hooks';
import { followPress } from '@/core/util/unansweredPresses';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { fetchInstrumentsByTickers } from '@/features/instruments/fetchInstrumentsByTickers';
import { getInstrument } from '@/features/instruments/instrumentsStore';
import { incomingPortfolioTransferInstrumentDetailsScreen } from '@/features/portfolio-transfers/incomingPortfolioTransferInstrumentDetailsScreen';
import { handleError } from '@/store/customer/handleError';
import { SearchCommonValidateInstrumentFn } from '../instrumentValidations';
import type { SearchScreenParams } from '../searchParams';
import { type SearchResultInstrument, SearchResultsContext } from './foundInstruments';

type SelectInstrument = (ticker: string, _none?: undefined, searchResult?: SearchResultInstrument) => Promise<void>;

/** Does with a pressed instrument what the surrounding search is for: opens its page, or hands it to who asked for one. */
export function useSelectInstrumentFromSearch(sourceUI: string, ownResult?: SearchResultInstrument): SelectInstrument {
  const {
    mode,
    instrumentValidations = [],
    onInstrumentPress,
    disableSelectViewOnlyInstrument,
  } = useOptionalScreenProps<Partial<SearchScreenParams>>() ?? {};
  const events = useContext(SearchResultsContext)?.searchTrackingEvents;
  return useEventCallback(async (ticker, _none, searchResult = ownResult) => {
    Keyboard.dismiss();
    // The hosted search may know it before the catalogue does.
    if (!getInstrument(ticker)) {
      const found = await followPress(() => fetchInstrumentsByTickers([ticker]));
      if (!found) return;
      // An instrument's own page offers another try. Nobody else can do anything with one that didn't come.
      if (!found.ok && (mode === 'add-to-portfolio-transfer' || mode === 'select-instrument')) return handleError(found.error);
    }
    if (mode === 'add-to-portfolio-transfer') {
      await incomingPortfolioTransferInstrumentDetailsScreen.open({ ticker });
    } else if (mode === 'select-instrument') {
      const validations = disableSelectViewOnlyInstrument
        ? [SearchCommonValidateInstrumentFn.isInstrumentViewOnly, ...instrumentValidations]
        : instrumentValidations;
      for (const validate of validations) {
        const explain = validate(ticker);
        if (explain) return explain();
      }
      onInstrumentPress?.(ticker);
    } else {
      await instrumentScreen.open({
        ticker,
        mode: mode === 'add-to-pie' ? 'view-in-pie' : 'trading',
        sourceUI,
        searchTrackingEvents: searchResult &&
          events && {
            instrumentAddedToPie: () => events.instrumentAddedToPie(searchResult),
            instrumentAddedToWatchlist: () => events.instrumentAddedToWatchlist(searchResult),
          },
      });
    }
  });
}
