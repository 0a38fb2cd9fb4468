import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { instrumentScreen } from '@/features/instruments/instrumentScreen';
import { InstrumentsListTable } from '../InstrumentsListTable';
import { useRecentlyViewedInstruments } from '../recentlyViewedInstruments';
import { useIsWideSearchHeaderAvailable } from '../wideSearch';

const open = (ticker: string) =>
  instrumentScreen.open({ ticker, sourceUI: 'recently-viewed', mode: 'trading', shouldShowEnjoyingTheApp: true });

export function InstrumentsRecentsScreenContent() {
  const colors = useColors();
  const translate = useTranslate();
  const isWide = useIsWideSearchHeaderAvailable();
  const tickers = useRecentlyViewedInstruments().map(({ ticker }) => ticker);
  return (
    <CoreView flex={1} backgroundColor={isWide ? undefined : colors.brandBackground}>
      {translate('search.recents')}
      <CoreView flex={1} backgroundColor={colors.mainBackground}>
        <InstrumentsListTable rows={tickers} onInstrumentPress={open} />
      </CoreView>
    </CoreView>
  );
}
