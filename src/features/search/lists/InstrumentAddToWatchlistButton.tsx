import { memo } from 'react';
import { Keyboard } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CheckRoundedButton, PlusRoundedButton } from '@/core/ui/components/RoundedButtons';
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
  const translate = useTranslate();
  const Button = useIsTickerAddedToEditableWatchlist(ticker) ? CheckRoundedButton : PlusRoundedButton;
  return (
    <Button
      size={size}
      testID={testID}
      aria-label={translate('search.add-to-watchlist')}
      onPress={() => {
        Keyboard.dismiss();
        return openAddToWatchlistFlyout({ shouldAvoidKeyboard: false, ticker, sourceUI, onWatchlistPress });
      }}
    />
  );
});
