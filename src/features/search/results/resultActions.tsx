import { memo, useContext } from 'react';
import { Keyboard } from 'react-native';
import { useReduxAction, useReduxState } from '@/core/centralStore/centralStore';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useOptionalScreenProps } from '@/core/layout/screenProps';
import { RoundedListButton } from '@/core/ui/components/RoundedButtons';
import { useInstrumentActionLabel } from '@/features/instruments/useInstrumentActionLabel';
import { getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer } from '@/features/instruments/viewOnly';
import { useCustomerState } from '@/store/customer/customer';
import { InstrumentAddToWatchlistButton } from '../instrument-lists/InstrumentAddToWatchlistButton';
import type { SearchMode, SearchScreenParams } from '../searchParams';
import { type SearchRoot, selectPieTickers, searchSlice } from '../searchSlice';
import { useIsInstrumentTransferred } from '../transferredInstruments';
import { type SearchResultInstrument, SearchResultsContext } from './foundInstruments';

type Props = { instrument: SearchResultInstrument };

const { tryToAddPieTicker, removePieTicker } = searchSlice.actions.global;

/** Turns into a tick once the pie has taken the instrument. */
export const SearchInstrumentAddToPieRightAction = memo(function SearchInstrumentAddToPieRightAction({ instrument }: Props) {
  const translate = useTranslate();
  const { ticker } = instrument;
  const isAdded = useReduxState((state: SearchRoot) => selectPieTickers(state).includes(ticker));
  const change = useReduxAction(isAdded ? removePieTicker : tryToAddPieTicker);
  const label = useInstrumentActionLabel(translate(isAdded ? 'AutoInvest.removeFromPie' : 'AutoInvest.addToPie'), ticker);
  const events = useContext(SearchResultsContext)?.searchTrackingEvents;
  return (
    <RoundedListButton
      isListed={isAdded}
      aria-label={label}
      onPress={() => {
        Keyboard.dismiss();
        events?.instrumentAddedToPie(instrument);
        change({ ticker, sourceUI: 'search' });
      }}
    />
  );
});

/** The row itself takes the press. */
export const SearchInstrumentAddToPortfolioTransferRightAction = memo(function SearchInstrumentAddToPortfolioTransferRightAction({
  instrument,
}: Props) {
  return <RoundedListButton isListed={useIsInstrumentTransferred(instrument.ticker)} />;
});

export const SearchInstrumentAddToWatchlistButton = memo(function SearchInstrumentAddToWatchlistButton({
  instrument,
  ...props
}: Props & { size?: number; testID?: string }) {
  const events = useContext(SearchResultsContext)?.searchTrackingEvents;
  return (
    <InstrumentAddToWatchlistButton
      {...props}
      ticker={instrument.ticker}
      sourceUI="search"
      onWatchlistPress={() => events?.instrumentAddedToWatchlist(instrument)}
    />
  );
});

/** What the search is for: that of the screen, unless a list names the one that it was opened from. */
export function SearchResultAction({ instrument, searchMode }: Props & { searchMode?: SearchMode }) {
  const { mode = searchMode } = useOptionalScreenProps<Partial<SearchScreenParams>>() ?? {};
  const canBeInPie = useCustomerState(
    ({ currentAccount, dealer, countryOfResidence }) =>
      !!currentAccount &&
      !getIsSearchResultInstrumentViewOnlyForTradingTypeAndDealer(instrument, currentAccount.tradingType, dealer, countryOfResidence),
  );
  if (mode === 'add-to-watchlist') return <SearchInstrumentAddToWatchlistButton instrument={instrument} testID="add-to-watchlist-button" />;
  if (mode === 'add-to-pie') return canBeInPie && <SearchInstrumentAddToPieRightAction instrument={instrument} />;
  if (mode === 'add-to-portfolio-transfer') return <SearchInstrumentAddToPortfolioTransferRightAction instrument={instrument} />;
  return null;
}
