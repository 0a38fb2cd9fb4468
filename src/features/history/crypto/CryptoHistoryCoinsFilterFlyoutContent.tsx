/*
 * Lets the user choose coins by ticker. The coins go to a multiselect that shows each by name and
 * avatar, and a confirmed choice is handed to `onSelect` before the flyout closes.
 */
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { ListItem } from '@/core/ui/ListItem';
import { InstrumentAvatar } from '@/features/instruments/InstrumentAvatar';
import { MultiselectFilter } from '../filters/MultiselectFilter';
import type { CryptoHistoryCoinsFilterProps } from './cryptoHistoryScreens';

export function CryptoHistoryCoinsFilterFlyoutContent({
  coins,
  selected,
  onSelect,
  close,
}: FlyoutContentProps<CryptoHistoryCoinsFilterProps>) {
  // Keyed by ticker, so a ticker that comes twice gives a single option, in its first place but
  // with its last name.
  const names = new Map(coins.map(({ ticker, prettyName }) => [ticker, prettyName]));
  return (
    <MultiselectFilter
      values={[...names.keys()]}
      selected={selected}
      renderOption={(ticker, row) => (
        <ListItem.Master
          key={ticker}
          title={names.get(ticker) ?? ticker}
          LeftColumnContentComponent={() => <InstrumentAvatar ticker={ticker} size={32} />}
          checkbox
          {...row}
        />
      )}
      onConfirm={(tickers) => {
        onSelect(tickers);
        close();
      }}
    />
  );
}
