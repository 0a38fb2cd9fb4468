import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { InstrumentsListTable } from '../InstrumentsListTable';
import { InstrumentsListHeaderBase, InstrumentsListTransparentHeaderBase } from '../lists/InstrumentsListHeader';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { RecentlyViewedEmoji } from '../SearchListsColumnRecents';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';

const open = (ticker: string) =>
  instrumentScreen.open({ ticker, sourceUI: 'recently-viewed', mode: 'trading', shouldShowEnjoyingTheApp: true });

export function InstrumentsRecentsScreenContent() {
  const colors = useColors();
  const translate = useTranslate();
  const isWide = useIsWideSearchHeaderAvailable();
  const Header = isWide ? InstrumentsListTransparentHeaderBase : InstrumentsListHeaderBase;
  const tickers = useRecentlyViewedInstruments().map(({ ticker }) => ticker);
  return (
    <CoreView flex={1} backgroundColor={isWide ? undefined : colors.brandBackground}>
      <Header title={translate('search.recents')} emoji={RecentlyViewedEmoji} />
      <CoreView flex={1} backgroundColor={colors.mainBackground}>
        <InstrumentsListTable rows={tickers} onInstrumentPress={open} />
      </CoreView>
    </CoreView>
  );
}
