import { useEffect } from 'react';
import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { appLocalStorage } from '@/core/storage/appLocalStorage';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { instrumentScreen } from '@/features/instruments/instrumentScreen';
import { useHasInstruments, useInstrument } from '@/features/instruments/instrumentsStore';
import { useActiveWatchlistId, useWatchlistInstruments } from '@/features/watchlists/watchlistsStore';
import { useAccountTradingType } from '@/store/customer/customer';

/** Opens the instrument that the customer last looked at, or the first of their list. */
export function HomeInstrumentScreenContent() {
  const open = useBoundScreenOpener(instrumentScreen.open);
  const tradingType = useAccountTradingType();
  const last = tradingType && appLocalStorage.get('homeStandardModeLastOpenedInstrumentByTradingType')[tradingType];
  const [first] = useWatchlistInstruments(useActiveWatchlistId()) ?? [];
  const hasCatalogue = useHasInstruments();
  const hasLast = useInstrument(last ?? '') !== undefined;
  const ticker = hasLast ? last : first;
  useEffect(() => {
    if (hasCatalogue && ticker) void open({ ticker, mode: 'trading', sourceUI: 'home' }, { behaviour: 'reset', disableAnimation: true });
  }, [hasCatalogue, ticker, open]);
  return (
    <CoreView flex={1}>
      <Loader />
    </CoreView>
  );
}
