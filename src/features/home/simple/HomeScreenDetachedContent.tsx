import { useBoundScreenOpener } from '@/core/layout/layoutContexts';
import { instrumentScreen } from '@/features/instrument-page/instrumentScreen';
import { setStandardModeLastOpenedInstrument } from '@/store/customer/homeLayouts';
import { HomeScreenList } from './HomeScreenList';

const getParams = (ticker: string) => ({ ticker, mode: 'trading', sourceUI: 'home', shouldShowEnjoyingTheApp: true }) as const;

/** Home as a column of its own: instruments open beside it. */
export function HomeScreenDetachedContent() {
  const open = useBoundScreenOpener(instrumentScreen.open);
  return (
    <HomeScreenList
      onInstrumentPress={(ticker) => {
        setStandardModeLastOpenedInstrument(ticker);
        void open(getParams(ticker), { behaviour: 'reset' });
      }}
    />
  );
}

const openInstrument = (ticker: string) => void instrumentScreen.open(getParams(ticker));
export const HomeScreenWebMobileList = () => <HomeScreenList onInstrumentPress={openInstrument} />;
