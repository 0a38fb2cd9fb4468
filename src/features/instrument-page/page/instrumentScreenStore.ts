import { useScreenContext } from '@/core/layout/screenProps';
import { createAppStore, createReader } from '@/core/util/stores';

type Screens = Readonly<Record<string, { showMarketStatusInHeader: boolean }>>;

/** By the instance of the screen: two of them may be on display. */
export const useInstrumentScreenStore = createAppStore<{ screens: Screens }>(
  'What is scrolled away says nothing about the customer',
  () => ({
    screens: {},
  }),
);
const read = createReader(useInstrumentScreenStore);

export const useInstrumentScreenId = (): string => useScreenContext()[0].id;

/** The name has scrolled away, and takes the market's status with it. */
export const setShowMarketStatusInInstrumentScreenHeader = (screenId: string, showMarketStatusInHeader: boolean): void =>
  useInstrumentScreenStore.setState(({ screens }) => ({ screens: { ...screens, [screenId]: { showMarketStatusInHeader } } }));

export const [, useInstrumentScreenShouldShowMarketStatusInHeader] = read(
  ({ screens }, screenId: string) => screens[screenId]?.showMarketStatusInHeader ?? false,
);
