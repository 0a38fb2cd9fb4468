import type { FlashListRef } from '@shopify/flash-list';
import { useRef } from 'react';
import { useScrollToTop } from '@/core/layout/useScrollToTop';
import { useScreenInitialLoadingAndRetry } from '@/core/ui/components/useScreenInitialLoadingAndRetry';
import { CoreAnimations } from '@/core/ui/CoreAnimations';
import { CoreFlatList } from '@/core/ui/CoreFlatList';
import { CoreView } from '@/core/ui/CoreView';
import { Retry } from '@/core/ui/Retry';
import { AccountHeader } from '@/features/accounts/AccountHeader';
import { AccountValue } from '@/features/accounts/AccountValue';
import type { Instrument } from '@/features/instruments/instrument';
import { useGetInstrumentsByTickers } from '@/features/instruments/instrumentEndpoints';
import { HomeListRow, HomeListSkeleton } from './HomeListRow';

// Until the home has its own lists.
const tickers = 'ALDR BRKL CDNC DUNE ESKR FLNT GRNB HLCN IVRY WRLD GILT'.split(' ').map((name) => `${name}_EQ`);

const headerButtons = [AccountValue];
const getTicker = ({ ticker }: Instrument) => ticker;
const renderInstrument = ({ item }: { item: Instrument }) => <HomeListRow instrument={item} />;

export function HomeScreen() {
  const { data: instruments, isLoading, refresh } = useGetInstrumentsByTickers({ body: tickers });
  const { shouldShowRetry } = useScreenInitialLoadingAndRetry({ screenData: instruments, isLoading });
  const list = useRef<FlashListRef<Instrument>>(null);
  useScrollToTop(list);
  return (
    <CoreView flex={1}>
      <AccountHeader rightButtons={headerButtons} />
      {shouldShowRetry ? (
        <Retry isLoading={isLoading} onRetry={refresh} />
      ) : (
        <CoreAnimations.FadeInOut flex={1} condition={instruments !== null} FalseComponent={HomeListSkeleton}>
          <CoreFlatList ref={list} data={instruments} keyExtractor={getTicker} renderItem={renderInstrument} />
        </CoreAnimations.FadeInOut>
      )}
    </CoreView>
  );
}
