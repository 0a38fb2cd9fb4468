import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { InstrumentsListHeaderBase, InstrumentsListTransparentHeaderBase } from '../lists/InstrumentsListHeader';
import { InstrumentsListTable } from '../lists/InstrumentsListTable';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';
import { RecentlyViewedEmoji } from './SearchListsColumnRecents';

const open = (ticker: string) =>
  instrumentScreen.open({ ticker, sourceUI: 'recently-viewed', mode: 'trading', shouldShowEnjoyingTheApp: true });

export function InstrumentsRecentsScreenContent() {
  const translate = useTranslate();
  const isWide = useIsWideSearchHeaderAvailable();
  const Header = isWide ? InstrumentsListTransparentHeaderBase : InstrumentsListHeaderBase;
  const tickers = useRecentlyViewedInstruments().map(({ ticker }) => ticker);
  return (
    <CoreView flex={1} backgroundColor={isWide ? undefined : 'brandBackground'}>
      <Header title={translate('search.recents')} emoji={RecentlyViewedEmoji} />
      <CoreView flex={1} backgroundColor="mainBackground">
        <InstrumentsListTable rows={tickers} onInstrumentPress={open} />
      </CoreView>
    </CoreView>
  );
}
