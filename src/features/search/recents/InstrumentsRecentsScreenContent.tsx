/*
 * Draws the instruments looked at last as a table under a header with title and emoji. In a wide
 * window the header is the transparent one and no colour is set behind it. Otherwise the brand
 * colour lies behind, and the header is padded by the height of the screen's own.
 */
import { useTranslate } from '@/core/l10n/useTranslate';
import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { CoreView } from '@/core/ui/CoreView';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { InstrumentsListHeaderBase, InstrumentsListTransparentHeaderBase } from '../instrument-lists/InstrumentsListHeader';
import { InstrumentsListTable } from '../instrument-lists/InstrumentsListTable';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';
import { RecentlyViewedEmoji } from './SearchListsColumnRecents';

/**
 * Needs nothing from the component and so stands outside it: the table gets the same function on
 * every render.
 */
const open = (ticker: string) =>
  instrumentScreen.open({ ticker, sourceUI: 'recently-viewed', mode: 'trading', shouldShowEnjoyingTheApp: true });

export function InstrumentsRecentsScreenContent() {
  const translate = useTranslate();
  const isWide = useIsWideSearchHeaderAvailable();
  const headerHeight = useScreenHeaderHeight();
  const header = { title: translate('search.recents'), emoji: RecentlyViewedEmoji };
  // The table takes bare tickers. This array is a new one on each render, even when the list
  // behind it is the same.
  const tickers = useRecentlyViewedInstruments().map(({ ticker }) => ticker);
  return (
    <CoreView flex={1} backgroundColor={isWide ? undefined : 'brandBackground'}>
      {isWide ? <InstrumentsListTransparentHeaderBase {...header} /> : <InstrumentsListHeaderBase {...header} paddingTop={headerHeight} />}
      <CoreView flex={1} backgroundColor="mainBackground">
        <InstrumentsListTable rows={tickers} onInstrumentPress={open} />
      </CoreView>
    </CoreView>
  );
}
