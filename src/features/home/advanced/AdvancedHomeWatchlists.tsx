import { CoreView } from '@/core/ui/CoreView';
import { HomeTabView } from '../tabs/HomeTabView';
import { useOpenInAdvancedHome } from './useOpenInAdvancedHome';

/** The left column of the workplace. */
export const AdvancedHomeWatchlists = () => (
  <CoreView flex={1}>
    <HomeTabView onInstrumentPress={useOpenInAdvancedHome()} />
  </CoreView>
);
