import { CoreView } from '@/core/ui/CoreView';
import { MarkedInstrumentContext } from '@/features/watchlists/markedInstrument';
import { HomeTabView } from '../tabs/HomeTabView';
import { useAdvancedHomeTicker, useOpenInAdvancedHome } from './useOpenInAdvancedHome';

/** The left column of the workplace. */
export const AdvancedHomeWatchlists = () => (
  <MarkedInstrumentContext value={useAdvancedHomeTicker()}>
    <CoreView flex={1}>
      <HomeTabView onInstrumentPress={useOpenInAdvancedHome()} />
    </CoreView>
  </MarkedInstrumentContext>
);
