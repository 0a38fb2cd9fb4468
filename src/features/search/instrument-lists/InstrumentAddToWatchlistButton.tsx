import { memo } from 'react';
import { Keyboard } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { RoundedListButton } from '@/core/ui/components/RoundedButtons';
import { useInstrumentActionLabel } from '@/features/instruments/useInstrumentActionLabel';
import { openAddToWatchlistFlyout } from '@/features/watchlists/watchlistActions';
import { useIsTickerAddedToEditableWatchlist } from '@/features/watchlists/watchlistsStore';

type Props = {
  ticker: string;
  sourceUI: string;
  size?: number;
  /** Called for each list that the customer puts it on or takes it from. */
  onWatchlistPress?: () => void;
  testID?: string;
};

/** Opens the customer's watchlists, and says whether the instrument is on one. */
export const InstrumentAddToWatchlistButton = memo(function InstrumentAddToWatchlistButton({
  ticker,
  sourceUI,
  size,
  onWatchlistPress,
  testID,
}: Props) {
  const label = useInstrumentActionLabel(useTranslate()('search.add-to-watchlist'), ticker);
  return (
    <RoundedListButton
      isListed={useIsTickerAddedToEditableWatchlist(ticker)}
      size={size}
      testID={testID}
      aria-label={label}
      onPress={() => {
        Keyboard.dismiss();
        return openAddToWatchlistFlyout({ shouldAvoidKeyboard: false, ticker, sourceUI, onWatchlistPress });
      }}
    />
  );
});
