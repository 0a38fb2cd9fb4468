import { CoreView } from '@/core/ui/CoreView';
import { useAdvancedHomeTicker, useOpenInAdvancedHome } from '@/features/charts/useOpenInAdvancedHome';
import { MarkedInstrumentContext } from '@/features/watchlists/markedInstrument';
import { HomeTabView } from '../tabs/HomeTabView';

/** The left column of the workplace. */
export const AdvancedHomeWatchlists = () => (
  <MarkedInstrumentContext value={useAdvancedHomeTicker()}>
    <CoreView flex={1}>
      <HomeTabView onInstrumentPress={useOpenInAdvancedHome()} />
    </CoreView>
  </MarkedInstrumentContext>
);
