/*
 * Shows the instruments looked at last as a horizontal row of tags, with a title above and a line
 * below if the caller wants them. Pressing a tag passes its ticker to the selection hook, which
 * was told that the source is `recently-viewed`.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { GroupHeader } from '@/core/ui/GroupHeader';
import { HorizontalSeparator } from '@/core/ui/separators';
import { InstrumentTagVerticalMargin, InstrumentsTagsHorizontalList } from '@/features/instruments/InstrumentsTagsHorizontalList';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { useSelectInstrumentFromSearch } from '../results/useSelectInstrumentFromSearch';

type Props = { hasTitle?: boolean; hasBottomSeparator?: boolean };

export function RecentlyViewedInstrumentsBar({ hasTitle = false, hasBottomSeparator = false }: Props) {
  const translate = useTranslate();
  const select = useSelectInstrumentFromSearch('recently-viewed');
  const tickers = useRecentlyViewedInstruments().map(({ ticker }) => ticker);
  // Has to stay below the hooks, which must run on every render. Without tickers the title and the
  // separator go too.
  if (tickers.length === 0) return null;
  return (
    <>
      {hasTitle && <GroupHeader title={translate('search.recents')} marginBottom={-InstrumentTagVerticalMargin} />}
      <InstrumentsTagsHorizontalList
        tickers={tickers}
        onInstrumentPress={({ ticker }) => select(ticker)}
        maxTextWidth={200}
        style={{ flexGrow: 0 }}
        testID="recently-viewed-instruments-bar"
      />
      {hasBottomSeparator && <HorizontalSeparator marginTop={10} />}
    </>
  );
}
